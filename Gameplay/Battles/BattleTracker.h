// Sends the analytics events of battles.
#pragma once

#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class AnalyticsSender;
class RobotContainer;
class WallClock;
enum class BattleEndResult : std::int32_t;

struct BattleOccasion { // the place of the battle and the opponent
    std::string mode;
    std::string extraInfo = {}, difficulty = {};
    std::optional<int> level = {};
    std::string enemy = "npc";
    std::optional<int> divisionUserId = {}, divisionNumber = {}, seasonNumber = {};
    bool isEndless = false; // has no final victory
};

struct BattleFinishedFacts {
    BattleOccasion occasion;
    BattleEndResult battleEndResult{};
    int duration = 0; // in milliseconds
    float speed = 1;
    int waveIndex = 0;       // number of won waves
    int aliveRobotCount = 0; // of the winning side
    float remainedHp = 0;
    int power = 0, enemyPower = 0;
    bool autoplayIsUsedAtLeastOnce = false;
    bool isSkipped = false;
};

struct SkillUsedFacts {
    int waveNumber = 0;
    std::string ownerName;
    int moveIndex = 0;
    SkillType skillType{};
    AbilityId skillName;
    std::string targetName;
    std::optional<float> finalAiWeight = {}; // these three are set only if the AI chose the skill
    std::optional<int> aiSkillPriority = {};
    std::optional<float> aiRecalculatedPower = {};
    float effectValue = 0;
    bool isCritical = false;
    bool isTargetAffected = false;
    ElementType ownerElement{}, targetElement{};
};

// Each battle has a number, which all its events contain from the start to the result.
class BattleTracker {
public:
    BattleTracker(AnalyticsSender& provider, const WallClock& clock) : _provider(provider), _clock(clock) {}

    void HandleBattleStart();
    void TrackRobotSetup(const RobotContainer& robot, int robotIndex); // starts at 1
    void TrackBattleSkillUsed(const SkillUsedFacts& skill);
    void TrackBattleFinished(const BattleFinishedFacts& battle);

private:
    std::int64_t GetBattleId();

    AnalyticsSender& _provider;
    const WallClock& _clock;
    std::optional<std::int64_t> _currentBattleId;
};

} // namespace vettle
