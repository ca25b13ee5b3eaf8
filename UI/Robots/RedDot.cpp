#include "UI/Robots/RedDot.h"

#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

void RedDot::ShowWhile(std::function<bool()> isNeeded) {
    const bool isNew = !std::exchange(_isNeeded, std::move(isNeeded));
    if (isNew) ListenToChanges();
    Refresh();
}

void RedDot::ShowWhileCurrentRobot(bool (*isNeeded)(const RobotContainer& robot)) {
    ShowWhile([isNeeded] {
        const auto robot = Services().robots.GetCurrentRobotContainer();
        return robot && isNeeded(*robot);
    });
}

void RedDot::ListenToChanges() {
    const auto refresh = [this](const auto&...) { Refresh(); };
    RobotService& robots = Services().robots;
    Listen(robots.onRobotUpdated, refresh);
    Listen(robots.onDefaultRobotChanged, refresh);
    Listen(robots.onRobotCreated, refresh);
    Listen(robots.onRobotRemoved, refresh);
    Listen(Services().squads.onSquadUpdated, refresh);
    Listen(Services().modules.onModuleRankUp, refresh);
    Listen(Services().modules.onModuleLevelUp, refresh);
    Listen<BlueprintUpdateMessage, &RedDot::Refresh>(Services().hub);
    Listen<CurrencyUpdatedMessage, &RedDot::Refresh>(Services().hub);
    Listen<ArtifactInventoryChangedMessage, &RedDot::Refresh>(Services().hub);
    Listen<ArtifactLevelProgressChangedMessage, &RedDot::Refresh>(Services().hub);
    Listen<SparePartBoxesChangedMessage, &RedDot::Refresh>(Services().hub);
    Listen<ArtifactsFeatureUnlockedMessage, &RedDot::Refresh>(Services().hub);
}

void RedDot::Refresh() { SetActive(_isNeeded && _isNeeded()); }

} // namespace vettle
