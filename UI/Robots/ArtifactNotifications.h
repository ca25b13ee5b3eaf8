// What an artifact slot of a robot offers, and what the player could do right now for it.
#pragma once

#include "Platform/Values/Enum.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"

namespace vettle {

struct ArtifactItem;
struct ArtifactSlotConfig;
struct PlayerModel;
struct RobotSaveData;

// Empty: the player has no artifact for it. Available: he has one, be it on another robot.
VETTLE_ENUM(ArtifactSlotState, Locked = 0, Empty, Available, Occupied);

ArtifactSlotState GetSlotState(PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot);

bool IsInstallAvailable(PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot);
bool IsLevelUpAvailable(PlayerModel& player, const RobotSaveData& robot, ArtifactSlotType slot);
bool IsNotificationNeededForSlot(PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot);
bool IsNotificationNeededForArtifacts(PlayerModel& player, const RobotSaveData& robot); // and they are unlocked

// Spare parts that filling up quickly would take: boxes first, then artifacts, the common ones first.
int GetQuickFillSpareParts(PlayerModel& player, int needed);

} // namespace vettle
