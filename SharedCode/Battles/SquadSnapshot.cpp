#include "SharedCode/Battles/SquadSnapshot.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Power/PowerCalculators.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"

namespace vettle {

FullModuleData::FullModuleData(const ModuleSharedData& module, int level, int rank, bool isDefault)
    : sharedData(&module), level(level), rank(rank), isDefault(isDefault),
      characteristics(GetForLevel(module.characteristics->levelCharacteristics, level)) {}

ModulePowerData FullModuleData::PowerData() const {
    ModulePowerData data = ModulePowerData::FromSharedData(*sharedData, level, rank, isDefault);
    data.characteristics = characteristics; // as they were when the snapshot was made
    return data;
}

static Owned<FullModuleData> FullRobotData::* SlotOf(ModuleType type) {
    switch (type) {
    case ModuleType::Skeleton: return &FullRobotData::skeletonModule;
    case ModuleType::Torso: return &FullRobotData::torsoModule;
    case ModuleType::Head: return &FullRobotData::headModule;
    case ModuleType::Legs: return &FullRobotData::legsModule;
    case ModuleType::LeftHand: return &FullRobotData::leftHandModule;
    case ModuleType::RightHand: return &FullRobotData::rightHandModule;
    default: return nullptr;
    }
}

FullRobotData::FullRobotData(std::vector<FullModuleData> modules, List<Owned<ArtifactItem>> artifacts,
                             const PowerConstants& constants)
    : artifactsList(std::move(artifacts)) {
    for (FullModuleData& module : modules) {
        const auto slot = SlotOf(module.sharedData->type);
        const bool isSecondSkeleton = slot == &FullRobotData::skeletonModule && skeletonModule;
        if (slot && !isSecondSkeleton) this->*slot = std::move(module);
    }
    const CharacteristicsData modulesAlone = GetCharacteristics();
    RobotPowerData robot = PowerData();
    artifactsCharacteristics =
        RobotPowerData::Of(std::move(robot.modules), std::move(robot.artifacts), 0, constants).characteristics -
        modulesAlone;
    characteristics = GetCharacteristics();
}

std::vector<const FullModuleData*> FullRobotData::AllModules() const {
    std::vector<const FullModuleData*> modules;
    for (const ModuleType type : RobotSaveData::AllModuleSlotTypes)
        if (const Owned<FullModuleData>& module = this->*SlotOf(type)) modules.push_back(&*module);
    return modules;
}

CharacteristicsData FullRobotData::GetCharacteristics() const {
    CharacteristicsData total;
    for (const FullModuleData* module : AllModules()) total += module->characteristics;
    total += artifactsCharacteristics;
    total.ApplyTeamBonus(squadElementBonus);
    return total;
}

void FullRobotData::UpdateSquadElementBonus(Fix64 bonus) {
    squadElementBonus = bonus;
    characteristics = GetCharacteristics();
}

// True if the player owns the module in each filled slot.
static bool HasEquippedModules(const FullRobotData& robot) {
    return std::ranges::none_of(robot.AllModules(), [](const FullModuleData* module) {
        return module->isDefault && module->sharedData->type != ModuleType::Skeleton;
    });
}

RobotPowerData FullRobotData::PowerData() const {
    RobotPowerData robot{.characteristics = characteristics,
                         .squadElementBonus = squadElementBonus,
                         .hasEquippedModules = HasEquippedModules(*this)};
    for (const FullModuleData* module : AllModules()) robot.modules.push_back(module->PowerData());
    for (const Owned<ArtifactItem>& artifact : artifactsList) robot.artifacts.push_back(&*artifact);
    return robot;
}

// If the player does not own the module, the robot has a default one of level 0.
static FullModuleData MakeModuleSnapshot(const PlayerModel& player, const ModuleTemplateId& id) {
    const ModuleSaveData* owned = player.Inventory().FindModule(id);
    if (owned) return {*owned->sharedData, owned->level, owned->rank, false};
    return {player.Config().modulesConfig[id], 0, 0, true};
}

FullRobotData CreateSnapshot(const PlayerModel& player, const RobotSaveData& robot) {
    std::vector<FullModuleData> modules;
    for (const ModuleType type : RobotSaveData::AllModuleSlotTypes)
        if (const ModuleTemplateId* id = robot.TryGetAttachedModuleId(type))
            modules.push_back(MakeModuleSnapshot(player, *id));
    List<Owned<ArtifactItem>> artifacts = Empty;
    for (const ArtifactItem* artifact : robot.EquippedArtifacts()) artifacts.Add(*artifact);
    return {std::move(modules), std::move(artifacts), *player.Config().powerConstants};
}

Squad CreateSquad(const PlayerModel& player, const List<ModuleTemplateId>& skeletons) {
    Squad squad = Empty;
    for (const Owned<RobotSaveData>& robot : player.Robots().robots)
        if (skeletons.Contains(robot->skeletonModuleId)) squad.Add(CreateSnapshot(player, *robot));
    return squad;
}

void ApplySquadBonus(Squad& squad, const PowerConstants& constants) {
    std::vector<ElementType> elements;
    for (const Owned<FullRobotData>& robot : squad)
        if (robot)
            for (const FullModuleData* module : robot->AllModules()) elements.push_back(module->sharedData->element);
    const Fix64 bonus = GetSquadBonus(elements, constants);
    for (Owned<FullRobotData>& robot : squad)
        if (robot) robot->UpdateSquadElementBonus(bonus);
}

Fix64 GetSquadPower(Squad& squad, const PowerConstants& constants) {
    ApplySquadBonus(squad, constants);
    Fix64 power;
    for (const Owned<FullRobotData>& robot : squad)
        if (robot) power += GetTotalRobotPower(robot->PowerData(), constants);
    return power;
}

void FullModuleData::Describe(Record<FullModuleData>& record) {
    record.Member(1, "SharedData", &FullModuleData::sharedData);
    record.Member(2, "Level", &FullModuleData::level);
    record.Member(3, "Rank", &FullModuleData::rank);
    record.Member(4, "IsDefault", &FullModuleData::isDefault);
    record.Member(5, "Characteristics", &FullModuleData::characteristics);
}

void FullRobotData::Describe(Record<FullRobotData>& record) {
    record.Member(1, "SkeletonModule", &FullRobotData::skeletonModule);
    record.Member(2, "TorsoModule", &FullRobotData::torsoModule);
    record.Member(3, "HeadModule", &FullRobotData::headModule);
    record.Member(4, "LegsModule", &FullRobotData::legsModule);
    record.Member(5, "LeftHandModule", &FullRobotData::leftHandModule);
    record.Member(6, "RightHandModule", &FullRobotData::rightHandModule);
    record.Member(7, "SquadElementBonus", &FullRobotData::squadElementBonus);
    record.Member(8, "Characteristics", &FullRobotData::characteristics);
    record.Member(9, "ArtifactsCharacteristics", &FullRobotData::artifactsCharacteristics);
    record.Member(10, "ArtifactsList", &FullRobotData::artifactsList);
}

} // namespace vettle
