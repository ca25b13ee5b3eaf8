// Nodes around rewards: show them, or end a lesson whose reward is already claimed.
#include "Features/Tutorial/TutorialNodes.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "UI/Rewards/RewardScreens.h"

namespace vettle {

struct ShowInitialArtifactsRewardNode : NoParameters { // the player received them when artifacts were unlocked
    static constexpr bool leavesInputOff = true;
};
static Task<> Run(TutorialNode& node, ShowInitialArtifactsRewardNode) {
    node.isCompleted = false;
    const List<Poly<PlayerReward>> artifacts =
        Services().backend.Player().Config().artifactsConstants->initialArtifacts;
    if (artifacts.IsEmpty()) {
        LogError("[ShowInitialArtifactsRewardNode] InitialArtifacts is empty, reward screen will be skipped");
        co_return node.Complete();
    }
    RewardScreensSettings settings;
    settings.onOpened = [] { Services().input.UpdateInputState(true); };
    co_await ShowRewardScreensAsync(artifacts, std::move(settings)).Try();
    Services().input.UpdateInputState(false);
    node.Complete();
}

struct SkipPhaseIfTrophyRoadRewardClaimedNode : NoParameters {};
static void Run(TutorialNode& node, const SkipPhaseIfTrophyRoadRewardClaimedNode&) {
    node.isCompleted = false;
    const PlayerModel& player = Services().backend.Player();
    const TrophyRoadLevelConfig* const first = player.Config().trophyRoadLevels.Find(1);
    if (!first || !player.TrophyRoad().GetIsClaimedReward(*first, player)) return node.Complete();
    ITutorialService& tutorial = Services().tutorial;
    const TutorialType lesson = tutorial.GetCurrentTutorialType();
    tutorial.CompleteTutorial(lesson);
    if (!tutorial.IsTutorialCompleted(lesson)) return; // not saved: the next session restarts the lesson
    tutorial.TerminateTutorial();
}

struct ResetTrophyRoadRewardNode : NoParameters {}; // never completes, so its branch ends here
static void Run(TutorialNode& node, const ResetTrophyRoadRewardNode&) { node.isCompleted = false; }

struct HideWorkshopNode : NoParameters {}; // opens the window of the robot in the workshop
static Task<> Run(TutorialNode& node, HideWorkshopNode) {
    node.isCompleted = false;
    auto* const workshop = Stage::Current().FindFirst<WorkshopHUD>();
    if (!workshop || !workshop->IsActive()) co_return;
    workshop->OnRobotOverlayButtonClick();
    co_await Delay(Seconds(1), Clock::Real);
    node.Complete();
}

NodeClasses RewardNodes() {
    return {NodeClass::Of<ShowInitialArtifactsRewardNode>(), NodeClass::Of<SkipPhaseIfTrophyRoadRewardClaimedNode>(),
            NodeClass::Of<ResetTrophyRoadRewardNode>(), NodeClass::Of<HideWorkshopNode>()};
}

} // namespace vettle
