// What analytics learn about a battle.
#pragma once

#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class RobotContainer;
enum class BattleEndResult : std::int32_t;

struct BattleFinishedFacts {
    BattleEndResult battleEndResult{};
    int duration = 0; // milliseconds
    float speed = 1;
    int waveIndex = 0;       // waves that were won
    int aliveRobotCount = 0; // of the winner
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
    std::optional<float> finalAiWeight = {}; // these only if the robot has chosen by itself
    std::optional<int> aiSkillPriority = {};
    std::optional<float> aiRecalculatedPower = {};
    float effectValue = 0;
    bool isCritical = false;
    bool isTargetAffected = false;
    ElementType ownerElement{}, targetElement{};
};

class BattleTracker {
public:
    virtual ~BattleTracker() = default;

    virtual void HandleBattleStart() = 0;
    virtual void TrackRobotSetup(const RobotContainer& robot, int robotIndex) = 0; // counted from 1
    virtual void TrackBattleSkillUsed(const SkillUsedFacts& skill) = 0;
    virtual void TrackBattleFinished(const BattleFinishedFacts& battle) = 0;
};

} // namespace vettle
