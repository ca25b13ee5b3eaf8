#include "Features/LiveEvents/BossFight/BossFightRun.h"

#include "Features/LiveEvents/BossFight/BossFightWindow.h"
#include "Features/LiveEvents/EventWatch.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Gameplay/Battles/BossFightBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/EventService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/ExecuteAndCatch.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightMessages.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {

void WatchBossFight(Node& screen) {
    const auto isOn = [] {
        const BossFightEventController* const event = BossFights().GetCurrentEvent();
        return event && event->Model().IsInActivePhase();
    };
    screen.Attach<EventWatch>(isOn, LeaveEndedBossFight);
}

bool IsTooLateToFight() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    return event && event->Model().IsTooLateToFight(Services().backend.Player().Now());
}
bool IsTooLateToBegin() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    return event && event->Model().IsTooLateToBegin(Services().backend.Player().Now());
}

Subject SubjectOfBossRewards() {
    const auto canEarn = [] {
        const BossFightEventController* const event = BossFights().GetCurrentEvent();
        return !event || !event->Model().IsInActivePhase() || // other screens report the event's end
               BossFightActiveBattle::CanStillEarn(Services().backend.Player(), event->id);
    };
    return {canEarn, "boss_fight_no_time_left"};
}

bool ShowErrorIfTooLateToEarn() {
    const Subject earning = SubjectOfBossRewards();
    if (earning.isThere()) return false;
    ShowAnswerPopup(Translate("question_over_title"), Translate(earning.endMessage));
    return true;
}

void LeaveBossFight() {
    BossFights().ClearCurrentSelection();
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
}

void LeaveEndedBossFight() {
    if (!BossFights().GetCurrentEventId()) return;
    LeaveBossFight();
    ShowEventNotAvailableError();
}

List<Poly<PlayerReward>> ClaimBossFightRewards(const BossFightEventController& event) {
    const auto claimed =
        ExecuteAndCatch<BossFightRewardsClaimedMessage>(ClaimBossFightCompletedRewardsAction(event.id));
    List<Poly<PlayerReward>> all = Empty;
    if (!claimed) return all;
    for (const auto* const part : {&claimed->freeRewards, &claimed->premiumRewards, &claimed->endlessChestRewards})
        for (const Poly<PlayerReward>& reward : *part) all.Add(reward);
    return all;
}

void AnnounceBossFightBattle() {
    const auto& battle = Services().gameFactory.CurrentBattle();
    if (battle) Services().events.Raise(EventType::OnInitializeHUD{battle, false});
}

static Task<> OpenBossFightMenuAsync(std::string previousScreen) {
    try {
        co_await NextFrame(); // lets the other window close first
        const auto window = co_await Services().ui.OpenWindowWithLoadingScreenAsync<BossFightWindow>(
            {.parameter = BossFightWindowParameters{std::move(previousScreen)}});
        if (window) co_return AnnounceBossFightBattle();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "opening the menu of a boss");
    }
    LeaveEndedBossFight();
}

void ReturnToBossFightMenu(std::string previousScreen) {
    const auto& battle = Services().gameFactory.CurrentBattle();
    if (const auto boss = std::dynamic_pointer_cast<BossFightBattle>(battle)) boss->CleanupSession();
    if (const auto& transition = BossFights().transition)
        transition->Show(1, TransitionBackgroundVisualType::Battle, TransitionBackgroundIconType::Boss);
    OpenBossFightMenuAsync(std::move(previousScreen));
}

} // namespace vettle
