#include "Features/LiveEvents/BossFight/BossFightScreens.h"

#include "Features/LiveEvents/BossFight/BossFightRun.h"
#include "Features/LiveEvents/EventWatch.h"
#include "Gameplay/Battles/BossFightBattle.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/PopUps/Refusal.h"
#include "UI/Windows/HubRedirectWorkaround.h"

namespace vettle {
namespace {

// The action was refused, so the player has spent nothing.
Task<> ShowErrorAndReturnToMenuAsync(ActionOutcome outcome) {
    co_await ShowRefusal(outcome).AwaitClosed();
    ReturnToBossFightMenu("");
}

Task<> StartBossFightAsync() {
    const auto id = BossFights().GetCurrentEventId();
    if (!id || !BossFights().GetCurrentEvent()) co_return LeaveEndedBossFight();
    const StartBossFightBattleAction start(*id, Services().robots.GetSelectedRobotSkeletonIds());
    const ActionOutcome outcome = Services().backend.ExecuteAction(start);
    if (outcome != ActionResult::Success) {
        ShowErrorAndReturnToMenuAsync(outcome);
        co_return;
    }
    for (const auto& robot : Services().robots.selectedRobots) robot->ResetSkillsCooldown();
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<BossFightBattleHudWindow>();
    Services().events.Raise(EventType::OnStartBattle{});
}

// A skipped fight is a victory if it finishes the current wave.
Task<> SkipBossFightAsync(std::shared_ptr<Battle> battle) {
    const List<ModuleTemplateId> robots = Services().robots.GetSelectedRobotSkeletonIds();
    const BossFightSkipResult estimate = co_await BossFights().CalculateSkipResultAsync(robots);
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event) co_return LeaveEndedBossFight();
    const PlayerModel& player = Services().backend.Player();
    const BossFightEventModel& boss = event->Model();
    BossFightBattleResultData result{.previousTotalDamage = boss.totalDealtDamage,
                                     .previousTrophyRoadLevel = player.TrophyRoad().playerLevel,
                                     .previousEndlessChestProgress = boss.endlessChestProgress};
    const std::int64_t left =
        event->Content().GetCurrentWaveRemainingHealth(player.Config(), result.previousTotalDamage);
    const SkipBossFightBattleAction skip(event->id, robots, estimate.reachedWave, estimate.lastWaveDamage);
    const ActionOutcome outcome = battle ? Services().backend.ExecuteAction(skip) : ActionResult::UnknownError;
    if (outcome != ActionResult::Success) {
        ShowErrorAndReturnToMenuAsync(outcome);
        co_return;
    }
    result.battleDamage = std::max<std::int64_t>(0, event->Model().totalDealtDamage - result.previousTotalDamage);
    BossFights().SetLastBattleResult(result);
    Services().events.Raise(EventType::OnStartBattle{.isSkipped = true});
    battle->Skip(result.battleDamage >= std::max<std::int64_t>(left, 1), {});
}

} // namespace

void BossFightSelectionRobotWindow::OnStateOpening() {
    SelectionRobotWindowBase::OnStateOpening();
    WatchBossFight(*this);
    Services().audio.PlayMusicAsync(GameSound::BossFightBattleMusics);
    Services().audio.PlayAmbienceAsync(GameSound::BattleAmbience);
    _arenaEffect->Show(BossFightEventContent::FirstWave);
    SetSkipHint({});
    Listen(Services().events.On<EventType::OnUnitsUpdated>(),
           [this](const auto&) { _showingSkipDamage.Start([this] { return ShowSkipDamageAsync(); }); });
}

Task<> BossFightSelectionRobotWindow::ShowSkipDamageAsync() {
    const BossFightSkipResult estimate =
        co_await BossFights().CalculateSkipResultAsync(Services().robots.GetSelectedRobotSkeletonIds());
    const std::int64_t damage = estimate.baseBattleDamage;
    SetSkipHint(damage > 0 ? Translate("boss_fight_text_skip_damage", FormatBossDamage(damage)) : "");
}

void BossFightSelectionRobotWindow::AutoSetUpUnits() {
    Services().robots.selectedRobots.clear();
    SelectionRobotWindowBase::AutoSetUpUnits();
}

std::string BossFightSelectionRobotWindow::FindStartObstacle() const {
    if (!IsTooLateToBegin()) return {};
    return Translate(IsSkipBattlePossible() ? "boss_fight_only_skip_left" : "boss_fight_no_time_left");
}

Task<> BossFightSelectionRobotWindow::ConfirmSelectionAsync() { return StartBossFightAsync(); }

bool BossFightSelectionRobotWindow::IsSkipBattlePossible() const {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    return event && BossFightActiveBattle::IsSkipPossible(Services().backend.Player(), event->id);
}

Task<> BossFightSelectionRobotWindow::SkipBattleAsync() { return SkipBossFightAsync(GetBattle()); }

void BossFightSelectionRobotWindow::OnBackButtonClicked() {
    const Handle<BossFightSelectionRobotWindow> window(*this);
    AskToGiveUp("boss_fight_leave_question", [window] {
        if (window) window->Close();
        ReturnToBossFightMenu("");
    });
}

void BossFightSelectionRobotWindow::OnHomeButton() {
    AskToGiveUp("boss_fight_home_question", [] {
        Services().hubRedirect.SetActive(false);
        LeaveBossFight();
    });
}

void BossFightSelectionRobotWindow::AskToGiveUp(const char* question, std::function<void()> onLeave) {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event || !Services().input.GetInputState()) return;
    ButtonClick();
    const std::string ticket =
        Translate("feature_boss_fight_name_ticket_brackets", Translate(event->Content().eventNameLocalized));
    Services().popups.EnqueueLast<LeaveBattlePopUp>(
        {.onLeave = std::move(onLeave),
         .question = question,
         .refund = Format("<sprite name={0}> {1}", event->GetRewardStaticData().sprite, ticket)});
}

// The battle

// Ends the battle as a defeat. The damage dealt so far still counts.
static void EndFight(const std::shared_ptr<Battle>& battle) {
    if (battle) battle->FinishStartedBattle(BattleEndResult::Defeat);
}

void BossFightBattleHudWindow::OnStateOpening() {
    SagaBattleHudWindow::OnStateOpening();
    WatchBossFight(*this);
    // The server accepts no result after the event's end.
    const auto canContinue = [this] { return !GetBattle() || !GetBattle()->IsBattleStarted() || !IsTooLateToFight(); };
    Attach<EventWatch>(canContinue, [this] {
        EndFight(GetBattle());
        if (auto& result = BossFights().lastResult) result->isEndedEarly = true;
    });
    _arenaEffect->Show(BossFightEventContent::FirstWave);
    EventService& events = Services().events;
    Listen(events.On<EventType::OnNextWave>(), [this](const auto& event) { _arenaEffect->Show(event.wave); });
}

LeaveBattlePayload BossFightBattleHudWindow::CreateLeaveBattlePayload() const {
    return {.battle = GetBattle(),
            .onLeave = [battle = GetBattle()] { EndFight(battle); },
            .question = "boss_fight_leave_battle_question"};
}

std::string BossFightBattleHudWindow::FormatWaveText(int wave, int) const { return BossWaveText(wave); }

} // namespace vettle
