#include "Features/Workshop/WorkshopEnvironmentView.h"

#include "Architecture/Backend/BackendClient.h"
#include "Architecture/Backend/ICustomAppStateManager.h"
#include "Architecture/Events/ProgressionEventHub.h"
#include "Architecture/GameServices.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotMessages.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"

namespace vettle {
namespace {

const char* ColorOf(ElementType element) {
    switch (element) {
    case ElementType::Fire: return "fire";
    case ElementType::Water: return "water";
    case ElementType::Earth: return "earth";
    default: return "steel";
    }
}

void ShowRobot(RobotFigure& figure, const RobotSaveData& robot, const PlayerModel& player) {
    const ModuleSharedData* const skeleton = player.Config().modulesConfig.Find(robot.skeletonModuleId);
    figure.SetElement(ColorOf(skeleton ? skeleton->element : ElementType::None));
    figure.SetSkin(RobotModule::Torso, robot.torsoModuleId.View());
    figure.SetSkin(RobotModule::Head, robot.headModuleId.View());
    figure.SetSkin(RobotModule::Legs, robot.legsModuleId.View());
    figure.SetSkin(RobotModule::LeftHand, robot.leftHandModuleId.View());
    figure.SetSkin(RobotModule::RightHand, robot.rightHandModuleId.View());
}

} // namespace

void WorkshopEnvironmentView::OnCreated() {
    Attach<Canvas>().layer = SortingLayer::Background;
    ProgressionEventHub& hub = Services().hub;
    Listen<RobotCreatedMessage, &WorkshopEnvironmentView::Refresh>(hub);
    Listen<UpdateSquadMessage, &WorkshopEnvironmentView::Refresh>(hub);
    Listen<&WorkshopEnvironmentView::Refresh>(Services().appState.onSessionStarted);
    Refresh();
}

void WorkshopEnvironmentView::Refresh() {
    PlayerModel& player = Services().backend.Player();
    std::vector<const RobotSaveData*> robots;
    if (const SquadSaveData* const squad = player.Squads().TryGetSquad(GameConfig::DefaultSquadIndex))
        for (const Text& id : squad->robots)
            if (const RobotSaveData* const robot = player.Robots().TryGetRobot(id)) robots.push_back(robot);

    _hologramRobotObject->SetActive(robots.empty());
    for (int i = 0; i < _unitViewHandlers.Count(); ++i) {
        const bool isThere = i < static_cast<int>(robots.size());
        _unitViewHandlers[i].SetActive(isThere);
        if (isThere) ShowRobot(_unitViewHandlers[i], *robots[i], player);
    }
}

} // namespace vettle
