#pragma once

#include "SharedCode/Artifacts/ArtifactConfigs.h"

namespace vettle {

class RobotContainer;

VETTLE_ENUM(ArtifactSetBonusChangeType, Deactivated, Downgraded, Activated, Upgraded);

struct ArtifactSetBonusChange {
    const ArtifactSetConfig* set = nullptr;
    int countBefore = 0, countAfter = 0; // artifacts of the set that the robot wears
    int levelBefore = 0, levelAfter = 0; // of its bonus

    ArtifactSetBonusChangeType Type() const;
};

// Remembers a robot, and tells what other artifacts have done to it.
class ArtifactChangeTracker {
public:
    void RememberState(const RobotContainer& robot);
    int GetPowerDifference(const RobotContainer& robot) const;
    std::optional<ArtifactSetBonusChange> TryGetShownSetBonusChange(const RobotContainer& robot) const; // the first

private:
    struct SetState {
        int count = 0, level = 0;
    };
    static SetState StateOf(const RobotContainer& robot, const ArtifactSetConfig& set);

    std::map<std::string, SetState, std::less<>> _setsBefore;
    int _powerBefore = 0;
};

} // namespace vettle
