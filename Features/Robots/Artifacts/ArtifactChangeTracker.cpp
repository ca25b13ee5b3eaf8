#include "Features/Robots/Artifacts/ArtifactChangeTracker.h"

#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

ArtifactSetBonusChangeType ArtifactSetBonusChange::Type() const {
    if (levelAfter == 0) return ArtifactSetBonusChangeType::Deactivated;
    if (levelBefore == 0) return ArtifactSetBonusChangeType::Activated;
    return levelAfter < levelBefore ? ArtifactSetBonusChangeType::Downgraded : ArtifactSetBonusChangeType::Upgraded;
}

static const auto& SetsOf(const RobotContainer& robot) { return robot.skeletonModule->Config().artifactSetsConfig; }

ArtifactChangeTracker::SetState ArtifactChangeTracker::StateOf(const RobotContainer& robot,
                                                               const ArtifactSetConfig& set) {
    return {robot.Data().CountEquippedFromSet(set.setId), set.GetBonusMechanicLevel(robot.Data())};
}

void ArtifactChangeTracker::RememberState(const RobotContainer& robot) {
    _powerBefore = robot.GetTotalPower();
    _setsBefore.clear();
    for (const ArtifactSetConfig& set : SetsOf(robot)) _setsBefore[set.setId.String()] = StateOf(robot, set);
}

int ArtifactChangeTracker::GetPowerDifference(const RobotContainer& robot) const {
    return robot.GetTotalPower() - _powerBefore;
}

std::optional<ArtifactSetBonusChange>
ArtifactChangeTracker::TryGetShownSetBonusChange(const RobotContainer& robot) const {
    for (const ArtifactSetConfig& set : SetsOf(robot)) {
        const auto found = _setsBefore.find(set.setId.View());
        const SetState before = found == _setsBefore.end() ? SetState() : found->second;
        const SetState now = StateOf(robot, set);
        if (now.level != before.level)
            return ArtifactSetBonusChange{&set, before.count, now.count, before.level, now.level};
    }
    return std::nullopt;
}

} // namespace vettle
