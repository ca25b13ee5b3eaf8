#include "UI/Rewards/MailService.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/PlatformActions.h"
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

const OfferPlacementId kMailPlacement = "mail";

Task<> TellOfMailAsync(News kept) { co_await ShowRewardScreensAsync(kept.granted); }

void Require(const ActionOutcome& outcome, const char* what) {
    if (outcome != PlatformResult::Success) throw std::runtime_error(std::string("the mail could not be ") + what);
}

} // namespace

void EnterMails(NewsService& news) { news.EnterPresents(kMailPlacement, TellOfMailAsync); }

bool MailService::TryShowUnreadMails() {
    if (IsShowing() || !OpenNext()) return false;
    _showing = Running(ShowMailsAsync());
    return true;
}

bool MailService::OpenNext() {
    if (!_tutorials.IsTutorialCompleted(TutorialType::Tutorial_Phase_7)) return false;
    PlayerModel& player = _backend.Player();
    if (_open && _open->player == player.PlayerId()) return true;
    const List<Poly<PlayerMailItem>>& inbox = player.mailInbox;
    const auto next = std::ranges::find_if(inbox, [&](const Poly<PlayerMailItem>& item) { // the others wait
        return CanBeGranted(AsPlayerRewards(item->contents->ConsumableRewards()), player);
    });
    if (next == inbox.end() || _backend.ConnectionHealth() == ConnectionHealthType::NotConnected) return false;
    const Poly<BackendInGameMail> mail = (*next)->contents;
    List<Poly<PlayerReward>> rewards =
        WithNewModules(GetResolvedRewardsToView(mail->ConsumableRewards(), player)); // as long as they are new
    List<Poly<PlayerReward>> granted = ApplyMail(*mail);
    _open = OpenMail{player.PlayerId(), mail, std::move(rewards),
                     HasRewardScreen(granted) ? Services().news.KeepPresent(kMailPlacement, std::move(granted))
                                              : News{.granted = {std::move(granted)}}};
    return true;
}

Task<> MailService::ShowMailsAsync() {
    const auto quiet = Services().notices.Hold();
    do {
        const OpenMail open = *_open;
        const List<Poly<PlayerReward>>& granted = open.kept.granted.rewards;
        HeldCurrencies held(granted);
        std::vector<CurrencyFlight> flights = co_await ShowPopupAsync(open.mail, open.rewards);
        _open.reset();
        if (WantsRewardScreen(*open.mail) && !granted.IsEmpty())
            co_await ShowRewardScreensAsync(open.kept.granted, {.held = std::move(held)});
        else
            co_await CollectAsync(std::move(held), std::move(flights));
        Services().news.NoteSeen(open.kept);
    } while (OpenNext());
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
    if (mail.MustBeConsumed()) Require(_backend.ExecuteAction(consume), "consumed");
    Require(_backend.ExecuteAction(remove), "deleted");
    return granted;
}

template <class TView> Task<std::vector<CurrencyFlight>> MailService::OpenAsync(typename TView::PayloadType payload) {
    const auto closed = co_await _popups.EnqueueLast<TView>(std::move(payload)).AwaitClosed();
    co_return closed.output;
}

Task<std::vector<CurrencyFlight>> MailService::ShowPopupAsync(Poly<BackendInGameMail> mail,
                                                              List<Poly<PlayerReward>> rewards) {
    if (const auto* const common = mail.As<CommonMail>())
        co_return co_await OpenAsync<MailPopupView>({common->title, common->body, rewards});
    if (const auto* const simple = mail.As<SimplePlayerMail>())
        co_return co_await OpenAsync<MailPopupView>({simple->title, simple->body, rewards});
    if (const auto* const gift = mail.As<MailDailyGift>())
        co_return co_await OpenAsync<MailDailyGiftPopUpView>({static_cast<int>(gift->day), rewards});
    LogError("Unknown mail type error!");
    co_return std::vector<CurrencyFlight>();
}

} // namespace vettle
