#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactActions.h"
#include "SharedCode/Artifacts/ArtifactCheats.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/SquadActions.h"
#include "SharedCode/Towers/TowerActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"

namespace vettle {

ClassesOfFeature ItemClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<CreateModuleAction>(),
        Coded<DeleteModulesAction>(),
        Coded<LevelUpModuleAction>(),
        Coded<RankUpModuleAction>(),
        Coded<DeleteModulesCheatAction>(),
        Coded<SetAllModuleLevelsCheatAction>(),

        Coded<AttachModuleAction>(),
        Coded<DetachModuleAction>(),
        Coded<SetRobotModulesAction>(),
        Coded<CreateRobotAction>(),
        Coded<ChangeRobotSkeletonAction>(),
        Coded<RemoveRobotAction>(),
        Coded<RemoveAllRobotsAction>(),
        Coded<RenameRobotCheatAction>(),
        Coded<AddSquadAction>(),
        Coded<AddRobotToSquadAction>(),
        Coded<RemoveRobotFromSquadAction>(),
        Coded<RefreshBestHistoricalSquadPowerAction>(),

        Coded<AttachArtifactAction>(),
        Coded<DetachArtifactAction>(),
        Coded<LevelUpArtifactAction>(),
        Coded<GrantArtifactCheatAction>(),
        Coded<GrantArtifactBoxCheatAction>(),
        Coded<GrantSparePartBoxCheatAction>(),
        Coded<RemoveArtifactCheatAction>(),
        Coded<RemoveAllArtifactsCheatAction>(),
        Coded<SetArtifactLevelCheatAction>(),
        Coded<SetAllArtifactsLevelCheatAction>(),
        Coded<UpgradeArtifactSecondaryCharacteristicCheatAction>(),
        Coded<ResetArtifactsUnlockCheatAction>(),
        Coded<ArtifactReward>(),
        Coded<ArtifactBoxReward>(),
        Coded<RolledArtifactSet>(),
        Coded<SpecifiedArtifactSet>(),
        Coded<RolledArtifactSlot>(),
        Coded<SpecifiedArtifactSlot>(),

        Coded<AssignCurrentMapLevelAction>(),
        Coded<AssignCurrentMapSectorAction>(),
        Coded<AssignHardestUsedDifficultyAction>(),
        Coded<AssignLocationDifficultyAction>(),
        Coded<CompletePveLevelAction>(),
        Coded<CompleteNarrativeAction>(),
        Coded<ClaimMapProgressRewardAction>(),

        Coded<ConsumeTrophyRoadItemRewardsAction>(),
        Coded<ConsumeLevelRewardsCheatsAction>(),
        Coded<SetTowerHowToPlayPopupShownAction>(),
        Coded<ClaimTowerUnlockRewardAction>(),
        Coded<CompleteTowerRoomsCheatAction>(),
    };
    return kClasses;
}

} // namespace vettle
