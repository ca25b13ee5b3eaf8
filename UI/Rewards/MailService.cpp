#include "UI/Rewards/MailService.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Records/Bytes.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Rewards/RewardConversions.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MailPopups.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardScreens.h"

namespace vettle {
namespace {

bool WantsRewardScreen(const BackendInGameMail& mail) {
    if (const auto* const common = dynamic_cast<const CommonMail*>(&mail)) return common->showRewardScreen;
    const auto* const gift = dynamic_cast<const MailDailyGift*>(&mail);
    return gift && gift->showRewardScreen;
}

const Text kMailFeature = "mail";

// The content of a mail's pop-up. The player already owns the rewards.
struct Letter {
    Poly<BackendInGameMail> mail;
    List<Poly<PlayerReward>> rewards = Empty; // with the modules that were new to the player when the mail arrived

    static void Describe(Record<Letter>& record) {
        record.Member(1, "Mail", &Letter::mail);
        record.Member(2, "Rewards", &Letter::rewards);
    }
};

// Returns the currencies that fly to the bar. The list is empty if the player has not claimed the rewards.
template <class TView> Task<std::vector<CurrencyFlight>> OpenAsync(ByWaiter, typename TView::PayloadType payload) {
    const auto closed = co_await Services().popups.EnqueueLast<TView>(std::move(payload)).AwaitClosed();
    co_return closed.output;
}

Task<std::vector<CurrencyFlight>> OpenAsync(ByWaiter waiter, Letter letter) {
    if (const auto* const common = letter.mail.As<CommonMail>())
        co_return co_await OpenAsync<MailPopupView>(waiter, {common->title, common->body, letter.rewards});
    if (const auto* const simple = letter.mail.As<SimplePlayerMail>())
        co_return co_await OpenAsync<MailPopupView>(waiter, {simple->title, simple->body, letter.rewards});
    if (const auto* const gift = letter.mail.As<MailDailyGift>())
        co_return co_await OpenAsync<MailDailyGiftPopUpView>(waiter, {static_cast<int>(gift->day), letter.rewards});
    LogError("Unknown mail type error!");
    co_return std::vector<CurrencyFlight>();
}

Task<> ShowMailAsync(News news) {
    if (news.note.IsNull()) { // saved before 94df482f (25 Dec 2026), without the text of the mail
        co_await ShowRewardScreensAsync(std::move(news.granted));
        co_return;
    }
    HeldCurrencies held(news.granted);
    auto letter = FromBytes<Letter>(news.note.View(), ContentPass(Services().backend.Player()));
    if (news.granted.isLate) letter.rewards = WithoutExpiredRewards(std::move(letter.rewards));
    const bool wantsRewardScreen = WantsRewardScreen(*letter.mail) && !news.granted.rewards.IsEmpty();
    std::vector<CurrencyFlight> flights = co_await OpenAsync({}, std::move(letter));
    if (wantsRewardScreen)
        co_await ShowRewardScreensAsync(std::move(news.granted), {.held = std::move(held)});
    else
        co_await CollectAsync(std::move(held), std::move(flights));
}

void ThrowIfRefused(const ActionOutcome& outcome, const char* what) {
    if (outcome != PlatformResult::Success) throw std::runtime_error(std::string("the mail could not be ") + what);
}

} // namespace

void RegisterMailPresenter(NewsService& news) { news.featurePresenters[kMailFeature] = ShowMailAsync; }

bool MailService::TryShowUnreadMails() {
    if (IsShowing()) return false;
    std::optional<News> first = TakeNextMail();
    if (!first) return false;
    _showing = Running(ShowMailsAsync(*std::move(first)));
    return true;
}

std::optional<News> MailService::TakeNextMail() {
    if (!_tutorials.IsTutorialCompleted(TutorialType::Tutorial_Phase_7)) return {};
    const PlayerModel& player = _backend.Player();
    const List<Poly<PlayerMailItem>>& inbox = player.mailInbox;
    // mails whose rewards cannot be granted now stay in the inbox
    const auto next = std::ranges::find_if(inbox, [&](const Poly<PlayerMailItem>& item) {
        return CanBeGranted(AsPlayerRewards(item->contents->ConsumableRewards()), player);
    });
    if (next == inbox.end() || _backend.ConnectionHealth() == ConnectionHealthType::NotConnected) return {};
    Letter letter{(*next)->contents};
    letter.rewards = ReplaceNewBlueprints(GetResolvedRewardsToView(letter.mail->ConsumableRewards(), player));
    List<Poly<PlayerReward>> granted = ApplyMail(*letter.mail);
    return Services().news.AddGift(kMailFeature, std::move(granted), {ToBytes(letter, ContentPass(player))});
}

Task<> MailService::ShowMailsAsync(News first) {
    const auto quiet = Services().notices.Hold();
    for (std::optional letter(std::move(first)); letter; letter = TakeNextMail()) {
        co_await ShowMailAsync(*letter);
        Services().news.MarkSeen(*letter);
    }
}

List<Poly<PlayerReward>> MailService::ApplyMail(const BackendInGameMail& mail) {
    List<Poly<PlayerReward>> granted = Empty;
    const Subscription consumed =
        _hub.Listen<MailRewardsConsumedMessage>([&](const MailRewardsConsumedMessage& message) {
            if (message.mailId == mail.id) granted = message.rewards;
        });
    ConsumeMailAction consume;
    DeleteMailAction remove;
    consume.mailId = remove.mailId = mail.id;
    if (mail.MustBeConsumed()) ThrowIfRefused(_backend.ExecuteAction(consume), "consumed");
    ThrowIfRefused(_backend.ExecuteAction(remove), "deleted");
    return granted;
}

} // namespace vettle
