#include "SharedCode/Map/MapActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "SharedCode/Rewards/CurrencyReward.h"

namespace vettle {

ActionOutcome AssignCurrentMapLevelAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.Map().currentLevelIndex = _levelIndex;
    return ActionResult::Success;
}

ActionOutcome AssignCurrentMapSectorAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.Map().currentMapSectorType = _mapSectorType;
    return ActionResult::Success;
}

ActionOutcome AssignHardestUsedDifficultyAction::Execute(PlayerModel& player, bool commit) const {
    SectorProgressData* sector = player.Map().GetSectorProgress(_mapSectorType);
    if (!sector) return PlatformResult::UnknownError;
    if (commit && (_forceWrite || sector->hardestUsedDifficulty < _difficulty))
        sector->hardestUsedDifficulty = _difficulty;
    return ActionResult::Success;
}

ActionOutcome AssignLocationDifficultyAction::Execute(PlayerModel& player, bool commit) const {
    SectorProgressData* sector = player.Map().GetSectorProgress(_mapSectorType);
    if (!sector) return PlatformResult::UnknownError;
    if (commit) sector->currentDifficulty = _difficulty;
    return ActionResult::Success;
}

ActionOutcome CompletePveLevelAction::Execute(PlayerModel& player, bool commit) const {
    if (!commit) return ActionResult::Success;
    const RewardSource source{
        .source = "battle", .extraInfo = Format("{0}_{1}", _sectorType, _difficulty), .extraValue = _levelIndex};
    for (const auto& [currency, amount] : _rewards)
        if (currency != CurrenciesType::XP) player.Currencies().AddCurrency(currency, amount, player, source);
    player.Map().CompleteLevel(_sectorType, _levelIndex, _difficulty, _progress);
    return ActionResult::Success;
}

ActionOutcome CompleteNarrativeAction::Execute(PlayerModel& player, bool commit) const {
    if (commit) player.Map().GetOrAddSectorProgress(_sectorType).CompleteNarrative(_difficulty, _level, _dialogueType);
    return ActionResult::Success;
}

ActionOutcome ClaimMapProgressRewardAction::Execute(PlayerModel& player, bool commit) const {
    if (_rewards.IsEmpty()) return ActionResult::InvalidRewardsProvided;
    if (!commit) return ActionResult::Success;

    const RewardSource source = _analyticsSource ? *_analyticsSource : RewardSource();
    for (const auto& reward : _rewards) {
        if (!reward) continue;
        const auto* currency = reward.As<CurrencyReward>();
        const int before = currency ? player.Currencies().GetAmount(currency->type) : 0;
        reward->Consume(player, source);
        if (!currency) continue;
        const std::int64_t change = std::int64_t{player.Currencies().GetAmount(currency->type)} - before;
        player.ServerListener().OnRiskyCurrencyTransaction(RiskyCurrencyTransactionGroup::SagaMilestones,
                                                           currency->type, change);
    }
    return ActionResult::Success;
}

void AssignCurrentMapLevelAction::Describe(Record<AssignCurrentMapLevelAction>& record) {
    record.Code(129);
    record.Member(1, "_levelIndex", &AssignCurrentMapLevelAction::_levelIndex);
}

void AssignCurrentMapSectorAction::Describe(Record<AssignCurrentMapSectorAction>& record) {
    record.Code(130);
    record.Member(1, "_mapSectorType", &AssignCurrentMapSectorAction::_mapSectorType);
}

void AssignHardestUsedDifficultyAction::Describe(Record<AssignHardestUsedDifficultyAction>& record) {
    record.Code(131);
    record.Member(1, "_mapSectorType", &AssignHardestUsedDifficultyAction::_mapSectorType);
    record.Member(2, "_difficulty", &AssignHardestUsedDifficultyAction::_difficulty);
    record.Member(3, "_forceWrite", &AssignHardestUsedDifficultyAction::_forceWrite);
}

void AssignLocationDifficultyAction::Describe(Record<AssignLocationDifficultyAction>& record) {
    record.Code(132);
    record.Member(1, "_mapSectorType", &AssignLocationDifficultyAction::_mapSectorType);
    record.Member(2, "_difficulty", &AssignLocationDifficultyAction::_difficulty);
}

void CompletePveLevelAction::Describe(Record<CompletePveLevelAction>& record) {
    record.Code(133);
    record.Member(1, "_sectorType", &CompletePveLevelAction::_sectorType);
    record.Member(2, "_levelIndex", &CompletePveLevelAction::_levelIndex);
    record.Member(3, "_difficulty", &CompletePveLevelAction::_difficulty);
    record.Member(4, "_progress", &CompletePveLevelAction::_progress);
    record.Member(5, "_rewards", &CompletePveLevelAction::_rewards);
}

void CompleteNarrativeAction::Describe(Record<CompleteNarrativeAction>& record) {
    record.Code(142);
    record.Member(1, "_difficulty", &CompleteNarrativeAction::_difficulty);
    record.Member(2, "_sectorType", &CompleteNarrativeAction::_sectorType);
    record.Member(3, "_level", &CompleteNarrativeAction::_level);
    record.Member(4, "_dialogueType", &CompleteNarrativeAction::_dialogueType);
}

void ClaimMapProgressRewardAction::Describe(Record<ClaimMapProgressRewardAction>& record) {
    record.Code(189);
    record.Member(1, "_rewards", &ClaimMapProgressRewardAction::_rewards);
    record.Member(2, "_analyticsSource", &ClaimMapProgressRewardAction::_analyticsSource);
}

} // namespace vettle
