// The state of a robot's artifact slots, and what the player can do for them now.
#pragma once

#include "Platform/Values/Enum.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"

namespace vettle {

struct ArtifactSlotConfig;
struct PlayerModel;
struct RobotSaveData;

// Empty: the player has no artifact for the slot. Available: the player has one, perhaps on another robot.
VETTLE_ENUM(ArtifactSlotState, Locked = 0, Empty, Available, Occupied);

ArtifactSlotState GetSlotState(const PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot);

bool IsInstallAvailable(const PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot);
bool IsLevelUpAvailable(const PlayerModel& player, const RobotSaveData& robot, ArtifactSlotType slot);
bool IsNotificationNeededForSlot(const PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot);
// false until the artifacts are unlocked
bool IsNotificationNeededForArtifacts(const PlayerModel& player, const RobotSaveData& robot);

// The spare parts that the quick fill would use for `needed`: from boxes first, then from artifacts, the most common
// ones first.
int GetQuickFillSpareParts(const PlayerModel& player, int needed);

} // namespace vettle
