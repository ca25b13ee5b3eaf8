#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"
#include "SharedCode/Map/Narratives.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class AssignCurrentMapLevelAction : public PlayerAction {
public:
    AssignCurrentMapLevelAction() = default;
    explicit AssignCurrentMapLevelAction(int levelIndex) : _levelIndex(levelIndex) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AssignCurrentMapLevelAction>& record);

private:
    int _levelIndex = 0;
};

class AssignCurrentMapSectorAction : public PlayerAction {
public:
    AssignCurrentMapSectorAction() = default;
    explicit AssignCurrentMapSectorAction(MapSectorType mapSectorType) : _mapSectorType(mapSectorType) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AssignCurrentMapSectorAction>& record);

private:
    MapSectorType _mapSectorType{};
};

// Lowers the difficulty only with `forceWrite`.
class AssignHardestUsedDifficultyAction : public PlayerAction {
public:
    AssignHardestUsedDifficultyAction() = default;
    AssignHardestUsedDifficultyAction(MapSectorType mapSectorType, LevelDifficulty difficulty, bool forceWrite = false)
        : _mapSectorType(mapSectorType), _difficulty(difficulty), _forceWrite(forceWrite) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AssignHardestUsedDifficultyAction>& record);

private:
    MapSectorType _mapSectorType{};
    LevelDifficulty _difficulty{};
    bool _forceWrite = false;
};

class AssignLocationDifficultyAction : public PlayerAction {
public:
    AssignLocationDifficultyAction() = default;
    AssignLocationDifficultyAction(MapSectorType mapSectorType, LevelDifficulty difficulty)
        : _mapSectorType(mapSectorType), _difficulty(difficulty) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AssignLocationDifficultyAction>& record);

private:
    MapSectorType _mapSectorType{};
    LevelDifficulty _difficulty{};
};

// Records a victory in the campaign. `progress` is the number of stars.
class CompletePveLevelAction : public PlayerAction {
public:
    static constexpr int PERFECT_COMPLETION_TRESHOLD = 3;

    CompletePveLevelAction() = default;
    CompletePveLevelAction(MapSectorType sectorType, int levelIndex, LevelDifficulty difficulty, int progress,
                           OrderedMap<CurrenciesType, int> rewards)
        : _sectorType(sectorType), _levelIndex(levelIndex), _difficulty(difficulty), _progress(progress),
          _rewards(std::move(rewards)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<CompletePveLevelAction>& record);

private:
    MapSectorType _sectorType{};
    int _levelIndex = 0;
    LevelDifficulty _difficulty{};
    int _progress = 0;
    OrderedMap<CurrenciesType, int> _rewards;
};

class CompleteNarrativeAction : public PlayerAction {
public:
    CompleteNarrativeAction() = default;
    CompleteNarrativeAction(MapSectorType sectorType, LevelDifficulty difficulty, int level,
                            MapDialogueType dialogueType)
        : _difficulty(difficulty), _sectorType(sectorType), _level(level), _dialogueType(dialogueType) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<CompleteNarrativeAction>& record);

private:
    LevelDifficulty _difficulty{};
    MapSectorType _sectorType{};
    int _level = 0;
    MapDialogueType _dialogueType{};
};

// The caller chooses the rewards. Therefore the action reports the granted currencies to the server, which watches
// them.
class ClaimMapProgressRewardAction : public PlayerAction {
public:
    ClaimMapProgressRewardAction() = default;
    ClaimMapProgressRewardAction(List<Poly<PlayerReward>> rewards, RewardSource analyticsSource)
        : _rewards(std::move(rewards)), _analyticsSource(std::move(analyticsSource)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimMapProgressRewardAction>& record);

private:
    List<Poly<PlayerReward>> _rewards;
    Owned<RewardSource> _analyticsSource;
};

} // namespace vettle
