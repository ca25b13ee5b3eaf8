#pragma once

#include "SharedCode/Artifacts/ArtifactConfigs.h"

namespace vettle {

class RobotContainer;

VETTLE_ENUM(ArtifactSetBonusChangeType, Deactivated, Downgraded, Activated, Upgraded);

struct ArtifactSetBonusChange {
    const ArtifactSetConfig* set = nullptr;
    int countBefore = 0, countAfter = 0; // equipped artifacts of the set
    int levelBefore = 0, levelAfter = 0; // level of the set's bonus

    ArtifactSetBonusChangeType Type() const;
};

// Remembers a robot's state, and compares it with the state after a change of artifacts.
class ArtifactChangeTracker {
public:
    void RememberState(const RobotContainer& robot);
    int GetPowerDifference(const RobotContainer& robot) const;
    // the first set whose bonus has changed; no value if there is none
    std::optional<ArtifactSetBonusChange> TryGetShownSetBonusChange(const RobotContainer& robot) const;

private:
    struct SetState {
        int count = 0, level = 0;
    };
    static SetState StateOf(const RobotContainer& robot, const ArtifactSetConfig& set);

    std::map<std::string, SetState, std::less<>> _setsBefore;
    int _powerBefore = 0;
};

} // namespace vettle
