#include "SharedCode/BossFight/BossFightBattleActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

static bool IsRunning(const BossFightEventModel* event) { // false if it is null
    return event && event->IsInActivePhase() && event->EventContent();
}

BossFightActiveBattle::BossFightActiveBattle(const PlayerModel& player, ModelGuid eventId) : eventId(eventId) {
    battleModeConfig = player.Config().battleModesConfig.Find(LevelModes::BossFight);
}

bool BossFightActiveBattle::IsStartPossible(const PlayerModel& player, ModelGuid eventId) {
    const auto* event = player.FindEvent<BossFightEventModel>(eventId);
    const int cost = IsRunning(event) ? event->EventContent()->entryTicketCost : 0;
    return cost >= 1 && event->ticketState->currentAmount >= cost;
}

bool BossFightActiveBattle::IsSkipPossible(const PlayerModel& player, ModelGuid eventId) {
    const auto* event = player.FindEvent<BossFightEventModel>(eventId);
    return IsRunning(event) && FindSkippableMode(player, LevelModes::BossFight) &&
           event->completedBattlesCount >= event->EventContent()->completedBattlesToEnableSkip;
}

bool BossFightActiveBattle::CanStillEarn(const PlayerModel& player, ModelGuid eventId) {
    const auto* event = player.FindEvent<BossFightEventModel>(eventId);
    return IsRunning(event) && (!event->IsTooLateToBegin(player.Now()) || IsSkipPossible(player, eventId));
}

bool BossFightActiveBattle::TryConsumeStartPrice(PlayerModel& player) const {
    auto* event = player.FindEvent<BossFightEventModel>(eventId);
    return IsRunning(event) && event->TryConsumeTickets(player, {.source = "battle_enter", .extraInfo = "boss_fight"},
                                                        event->EventContent()->entryTicketCost);
}

std::int64_t BossFightActiveBattle::CalculateFinalBattleDamage(Fix64 roll, std::int64_t damage, int bonusMaxPercent) {
    if (damage < 1) return 0;
    const int share = (Clamp01(roll) * Fix64(10'000)).FloorToInt();
    if (bonusMaxPercent <= 0) return damage;
    const __int128 bonus = static_cast<__int128>(damage) * bonusMaxPercent * share / 1'000'000;
    constexpr std::int64_t kMaxDamage = std::numeric_limits<std::int64_t>::max();
    return bonus > kMaxDamage - damage ? kMaxDamage : damage + static_cast<std::int64_t>(bonus);
}

ActionOutcome StartBossFightBattleAction::Execute(PlayerModel& player, bool commit) const {
    if (eventId.IsNone() || !IsSquadChoiceValid(userRobotsSkeletons)) return ActionResult::InvalidRobotsProvided;
    if (!BossFightActiveBattle::IsStartPossible(player, eventId)) return ActionResult::StartConditionsValidationFailed;
    if (!commit) return ActionResult::Success;

    BossFightActiveBattle battle(player, eventId);
    if (!battle.TryStart(player, userRobotsSkeletons)) return PlatformResult::UnknownError;
    player.battleData->SetActiveBattle(std::move(battle), player.Log());
    return ActionResult::Success;
}

// The total damage of a battle that ended in that wave. None if that damage is impossible in that wave.
static std::optional<std::int64_t> FindBattleDamage(const PlayerModel& player, const BossFightEventModel& event,
                                                    int wave, std::int64_t damage) {
    const BossFightEventContent& content = *event.EventContent();
    const SharedGameConfig& config = player.Config();
    const bool isValid = content.HasBoss(config) && content.IsValidWaveDamage(config, wave, damage, false);
    return isValid ? std::optional(content.GetBattleDamage(config, wave, damage, false)) : std::nullopt;
}

static bool CanBeReported(int wave, std::int64_t damage) {
    return wave >= BossFightEventContent::FirstWave && wave <= BossFightEventContent::MaxSupportedWave && damage >= 0;
}

ActionOutcome FinishBossFightBattleAction::Execute(PlayerModel& player, bool commit) const {
    auto* battle = player.battleData->activeBattle.As<BossFightActiveBattle>();
    if (!battle) return ActionResult::ActiveBattleTypesMismatch;
    if (!CanBeReported(currentWave, damageDelta)) return ActionResult::InvalidEventState;
    if (!player.Events().Find(battle->eventId)) return PlatformResult::NoSuchEvent;
    auto* event = player.FindEvent<BossFightEventModel>(battle->eventId);
    const BossFightRewardsConfig* rewards = IsRunning(event) ? event->FindRewardsConfig(player) : nullptr;
    if (!rewards || (!isDefeat && damageDelta != 0)) return ActionResult::InvalidEventState;
    const std::optional<std::int64_t> damage = FindBattleDamage(player, *event, currentWave, damageDelta);
    if (!damage) return ActionResult::InvalidEventState;
    if (!commit) return ActionResult::Success;

    const bool hasEndedNow = battle->TryFinish(player, !isDefeat).has_value();
    player.battleData->DeleteCurrentBattle();
    if (hasEndedNow) event->RegisterCompletedBattle(player, *damage, *rewards);
    return ActionResult::Success;
}

ActionOutcome SkipBossFightBattleAction::Execute(PlayerModel& player, bool commit) const {
    if (eventId.IsNone()) return ActionResult::InvalidEventState;
    if (!IsSquadChoiceValid(userRobotsSkeletons)) return ActionResult::InvalidRobotsProvided;
    if (!CanBeReported(reachedWave, lastWaveDamage)) return ActionResult::InvalidEventState;
    if (CreateSquad(player, userRobotsSkeletons).Size() != userRobotsSkeletons.Size())
        return ActionResult::RobotDoesntExist;
    if (!BossFightActiveBattle::IsStartPossible(player, eventId)) return ActionResult::StartConditionsValidationFailed;
    if (!BossFightActiveBattle::IsSkipPossible(player, eventId)) return ActionResult::SkipConditionsValidationFailed;
    BossFightEventModel& event = *player.FindEvent<BossFightEventModel>(eventId);
    const BossFightRewardsConfig* rewards = event.FindRewardsConfig(player);
    const std::optional<std::int64_t> damage = FindBattleDamage(player, event, reachedWave, lastWaveDamage);
    if (!rewards || damage.value_or(0) < 1) return ActionResult::InvalidEventState;
    if (!commit) return ActionResult::Success;

    const BossFightEventContent& content = *event.EventContent();
    event.TryConsumeTickets(player, {.source = "battle_enter", .extraInfo = "boss_fight"}, content.entryTicketCost);
    const std::int64_t withBonus = BossFightActiveBattle::CalculateFinalBattleDamage(
        player.battleData->NextRoll(), *damage, content.skipBonusDamageMaxPercent);
    event.RegisterCompletedBattle(player, withBonus, *rewards);
    return ActionResult::Success;
}

void BossFightActiveBattle::Describe(Record<BossFightActiveBattle>& record) {
    record.Base<ActiveBattleBase>().Code(2);
    record.Member(51, "EventId", &BossFightActiveBattle::eventId);
}

void StartBossFightBattleAction::Describe(Record<StartBossFightBattleAction>& record) {
    record.Code(178);
    record.Member(1, "_eventId", &StartBossFightBattleAction::eventId);
    record.Member(2, "_userRobotsSkeletons", &StartBossFightBattleAction::userRobotsSkeletons);
}

void FinishBossFightBattleAction::Describe(Record<FinishBossFightBattleAction>& record) {
    record.Code(179);
    record.Member(1, "_currentWave", &FinishBossFightBattleAction::currentWave);
    record.Member(2, "_damageDelta", &FinishBossFightBattleAction::damageDelta);
    record.Member(3, "_isDefeat", &FinishBossFightBattleAction::isDefeat);
}

void SkipBossFightBattleAction::Describe(Record<SkipBossFightBattleAction>& record) {
    record.Code(187);
    record.Member(1, "_eventId", &SkipBossFightBattleAction::eventId);
    record.Member(2, "_userRobotsSkeletons", &SkipBossFightBattleAction::userRobotsSkeletons);
    record.Member(3, "_reachedWave", &SkipBossFightBattleAction::reachedWave);
    record.Member(4, "_lastWaveDamage", &SkipBossFightBattleAction::lastWaveDamage);
}

} // namespace vettle
