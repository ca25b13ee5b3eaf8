#include "Gameplay/Battles/RobotMaking.h"

#include "Platform/Engine/Core/Loop.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Utils/Chance.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleDescription>& modules,
                                            const SharedGameConfig& config, const AbilityService* abilities) {
    std::shared_ptr<const ModuleContainer> skeleton;
    ModuleContainers body;
    AbilityContainers skills;
    for (const ModuleDescription& description : modules) {
        const ModuleSharedData& row = config.modulesConfig[description.id];
        const Owned<ModuleSaveData> saved =
            ModuleSaveData{.level = description.level, .rank = description.rank, .sharedData = &row};
        auto module = std::make_shared<ModuleContainer>(saved, config, description.staticData);
        if (const AbilityConfig* const ability = row.initialAbility.Get())
            skills.push_back(abilities ? abilities->GetAbilityContainerById(ability->abilityId, description.rank)
                                       : std::make_shared<AbilityContainer>(*ability, nullptr, description.rank));
        if (row.type == ModuleType::Skeleton)
            skeleton = std::move(module);
        else
            body.push_back(std::move(module));
    }
    Owned<RobotSaveData> saved = New;
    saved->id = GetRandomString(GameConfig::IDLength);
    auto robot = std::make_shared<RobotContainer>(std::move(skeleton), saved);
    robot->modules = std::move(body);
    robot->UpdateSkills(std::move(skills));
    return robot;
}

} // namespace vettle
