#include "UI/Mail/MailService.h"

#include "Architecture/Backend/BackendClient.h"
#include "Architecture/Events/ProgressionEventHub.h"
#include "Architecture/Tutorial/ITutorialService.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/PlatformActions.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Mail/MailPopups.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Widgets/RewardCell.h"

namespace vettle {
namespace {

bool WantsRewardScreen(const BackendInGameMail& mail) {
    if (const auto* const common = dynamic_cast<const CommonMail*>(&mail)) return common->showRewardScreen;
    const auto* const gift = dynamic_cast<const MailDailyGift*>(&mail);
    return gift && gift->showRewardScreen;
}

void Require(const ActionOutcome& outcome, const char* what) {
    if (outcome != PlatformResult::Success) throw std::runtime_error(std::string("the mail could not be ") + what);
}

} // namespace

bool MailService::TryShowUnreadMails() {
    if (!_tutorials.IsTutorialCompleted(TutorialType::Tutorial_Phase_7)) return false;
    const List<Poly<PlayerMailItem>>& inbox = _backend.Player().mailInbox;
    if (inbox.IsEmpty()) return false;
    ShowMailAsync(inbox[0]->contents);
    return true;
}

Task<> MailService::ShowMailAsync(Poly<BackendInGameMail> mail) {
    List<Poly<PlayerReward>> rewards = GetResolvedRewardsToView(mail->ConsumableRewards(), _backend.Player());
    List<Poly<PlayerReward>> granted = ApplyMail(*mail);
    co_await ShowPopupAsync(mail, std::move(rewards));
    if (WantsRewardScreen(*mail) && !granted.IsEmpty() && showRewardScreens)
        co_await showRewardScreens(std::move(granted));
    TryShowUnreadMails();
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

Task<> MailService::ShowPopupAsync(Poly<BackendInGameMail> mail, List<Poly<PlayerReward>> rewards) {
    if (const auto* const common = mail.As<CommonMail>())
        co_await _popups.EnqueueLast<MailPopupView>({common->title, common->body, rewards}).AwaitClosed();
    else if (const auto* const simple = mail.As<SimplePlayerMail>())
        co_await _popups.EnqueueLast<MailPopupView>({simple->title, simple->body, rewards}).AwaitClosed();
    else if (const auto* const gift = mail.As<MailDailyGift>())
        co_await _popups.EnqueueLast<MailDailyGiftPopUpView>({static_cast<int>(gift->day)}).AwaitClosed();
    else
        LogError("Unknown mail type error!");
}

} // namespace vettle
