// How a simulated player spends resources on robots, modules and artifacts.
#include "SharedCode/Artifacts/ArtifactActions.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactUpgrade.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Currencies/ResourceConversion.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/RobotModules.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadActions.h"
#include "Simulation/SimulatedPlayer.h"

namespace vettle {

static int VettleFor(const ModuleSaveData& module) {
    return module.sharedData->GetLevelUpPrice(module.level).front().amount;
}

static int VettleForParts(const ArtifactItem& artifact, int spareParts) {
    return PreviewSparePartsAdded(artifact, spareParts, *GameContent::Get().config).vettleCost;
}

RobotContainers SimulatedPlayer::Squad() const {
    RobotContainers squad;
    for (const Owned<RobotSaveData>& robot : Robots().robots) {
        std::vector<ModuleSaveData> modules;
        for (const ModuleSaveData* module : RobotModuleEquipUtils::GetCurrentModules(*this, *robot))
            modules.push_back(*module);
        squad.push_back(CreateRobot(modules, Config()));
        squad.back()->UpdateSubmodel(Owned<RobotSaveData>(robot)); // with its current artifacts
    }
    return AsSquad(std::move(squad));
}

int SimulatedPlayer::TotalPower() const { return GetSquadPower(Squad()); }

// Builds a robot from each of the first three skeletons. Later, a better skeleton replaces the worst one.
void SimulatedPlayer::BuildRobots() {
    for (const Owned<ModuleSaveData>& module : Inventory().modules) {
        const ModuleTemplateId& skeleton = module->TemplateId();
        if (module->Type() != ModuleType::Skeleton || Robots().TryGetRobotBySkeleton(skeleton)) continue;
        if (Robots().robots.Size() < GameConfig::MaxRobotsPerSquad) {
            const Text id = skeleton.AsText();
            Do(CreateRobotAction(id, id, skeleton));
            Do(AddRobotToSquadAction(id, Robots().robots.Size() - 1, GameConfig::DefaultSquadIndex));
            continue;
        }
        const auto powerOf = [&](const Owned<RobotSaveData>& robot) {
            return PowerOf({*Inventory().FindModule(robot->skeletonModuleId)});
        };
        const Owned<RobotSaveData>& worst = *std::ranges::min_element(Robots().robots, {}, powerOf);
        if (PowerOf({*module}) > powerOf(worst))
            Try(ChangeRobotSkeletonAction(worst->id, skeleton), ActionResult::InvalidEnergy);
    }
}

int SimulatedPlayer::PowerOf(const std::vector<ModuleSaveData>& modules) const {
    return CreateRobot(modules, Config())->GetTotalPower();
}

// Equips the module that makes the robot strongest. Returns false if none makes it stronger. Other robots keep their
// modules.
bool SimulatedPlayer::EquipOnce(const RobotSaveData& robot) {
    const ModuleSet current = RobotModuleEquipUtils::GetCurrentModules(*this, robot);
    const auto powerWith = [&](const ModuleSaveData* added) {
        std::vector<ModuleSaveData> modules{*added};
        for (const ModuleSaveData* module : current)
            if (module->Type() != added->Type()) modules.push_back(*module);
        return PowerOf(modules);
    };
    const std::vector<const ModuleSaveData*> equipped = FindEquippedModules();
    std::vector<const ModuleSaveData*> choices{current.front()}; // the robot's own skeleton, which changes nothing
    for (const Owned<ModuleSaveData>& module : Inventory().modules)
        if (!HasItem(equipped, &*module) &&
            AttachModuleAction(robot.id, module->TemplateId()).Execute(*this, false) == ActionResult::Success)
            choices.push_back(&*module);
    const ModuleSaveData* const best = std::ranges::max(choices, {}, powerWith);
    if (best == current.front()) return false;
    Do(AttachModuleAction(robot.id, best->TemplateId()));
    return true;
}

void SimulatedPlayer::Equip() {
    BuildRobots();
    for (const Owned<RobotSaveData>& robot : Robots().robots)
        while (EquipOnce(*robot)) {
        }
}

std::vector<const ModuleSaveData*> SimulatedPlayer::FindEquippedModules() {
    std::vector<const ModuleSaveData*> worn;
    for (const Owned<RobotSaveData>& robot : Robots().robots)
        for (const ModuleSaveData* module : RobotModuleEquipUtils::GetCurrentModules(*this, *robot))
            worn.push_back(module);
    return worn;
}

// Returns the equipped modules, and rarer ones that will soon replace them.
std::vector<const ModuleSaveData*> SimulatedPlayer::FindModulesToUpgrade() {
    std::vector<const ModuleSaveData*> modules = FindEquippedModules();
    std::map<ModuleType, Rarity> worst;
    for (const ModuleSaveData* module : modules) {
        const auto [rarity, isFirst] = worst.try_emplace(module->Type(), module->sharedData->rarity);
        if (!isFirst) rarity->second = std::min(rarity->second, module->sharedData->rarity);
    }
    for (const Owned<ModuleSaveData>& module : Inventory().modules)
        if (!HasItem(modules, &*module) && worst.contains(module->Type()) &&
            module->sharedData->rarity > worst[module->Type()])
            modules.push_back(&*module);
    return modules;
}

bool SimulatedPlayer::TryProvide(const Poly<MetaResourceBase>& resource, int amount) {
    if (resource->GetOwned(*this) >= amount) return true;
    const auto conversion = ResolveConversion(resource, amount, *this);
    if (IsIgnored(OptionalFeature::Vuvo) || !conversion || conversion->spend->GetOwned(*this) < conversion->spendAmount)
        return false;
    Do(ResourceConversionAction(resource, amount));
    return true;
}

// Buys the cheapest level first. Also buys missing Didivar, and skips a module whose price the player can't pay.
bool SimulatedPlayer::LevelUpOnce() {
    std::vector<const ModuleSaveData*> modules = FindModulesToUpgrade();
    std::erase_if(modules, [&](const ModuleSaveData* module) {
        const auto* const rank = Config().ranksRarity.Find({module->sharedData->rarity, module->rank});
        return !module->sharedData->HasLevelUpPrice(module->level) || (rank && module->level >= rank->levelLimit);
    });
    std::ranges::sort(modules, {}, [](const auto* module) { return VettleFor(*module); });
    for (const ModuleSaveData* module : modules) {
        if (!Currencies().IsEnough(CurrenciesType::Vettle, VettleFor(*module))) return false;
        if (!std::ranges::all_of(module->sharedData->GetLevelUpPrice(module->level),
                                 [&](const auto& price) { return TryProvide(price.resource, price.amount); }))
            continue;
        Do(LevelUpModuleAction(module->TemplateId()));
        ++playerTotals.levelUps;
        return true;
    }
    return false;
}

// Returns the largest stack that fits the condition. Null: the player has no suitable blueprints.
BlueprintSaveData* SimulatedPlayer::FindBlueprintForRecipe(const ModuleSaveData& module,
                                                           const RecipeCondition& condition,
                                                           std::map<std::string, int>& given) {
    BlueprintSaveData* largest = nullptr;
    const auto left = [&](const BlueprintSaveData& stack) { return stack.count - given[stack.templateId.String()]; };
    for (Owned<BlueprintSaveData>& blueprint : Inventory().blueprints) {
        const bool isOwn = blueprint->templateId == module.TemplateId().AsText();
        if (left(*blueprint) < condition.amount || isOwn != (condition.type == RecipeConditionType::SameModule))
            continue;
        const ModuleSharedData& other = Config().modulesConfig[ModuleTemplateId(blueprint->templateId)];
        const bool fits =
            isOwn ||
            (other.rarity == condition.rarity && other.type == module.Type() &&
             (condition.type == RecipeConditionType::RarityType || other.element == module.sharedData->element));
        if (fits && (!largest || left(*blueprint) > left(*largest))) largest = &*blueprint;
    }
    if (largest) given[largest->templateId.String()] += condition.amount;
    return largest;
}

bool SimulatedPlayer::RankUpOnce() {
    for (const ModuleSaveData* module : FindModulesToUpgrade()) {
        const auto* const rank = Config().ranksRarity.Find({module->sharedData->rarity, module->rank});
        if (!rank || rank->recipeCondition.IsEmpty()) continue;
        std::map<std::string, int> given;
        if (!std::ranges::all_of(rank->recipeCondition, [&](const Owned<RecipeCondition>& condition) {
                return FindBlueprintForRecipe(*module, *condition, given);
            }))
            continue;
        List<Owned<BlueprintSaveData>> blueprints;
        for (const auto& [id, count] : given)
            if (count > 0) blueprints.Add(BlueprintSaveData{Text(id), count});
        Do(RankUpModuleAction(module->TemplateId(), blueprints));
        ++playerTotals.ranks;
        return true;
    }
    return false;
}

// Returns the cost of their levels to the player.
void SimulatedPlayer::ResetUnusedModules() {
    if (!ProcessingPlant().isUnlocked) return;
    const std::vector<const ModuleSaveData*> used = FindModulesToUpgrade();
    List<ModuleTemplateId> unused = Empty;
    for (const Owned<ModuleSaveData>& module : Inventory().modules)
        if (module->level > 0 && !HasItem(used, &*module)) unused.Add(module->TemplateId());
    if (!unused.IsEmpty()) Do(ResetModuleLevelsAction(unused));
}

// Equips the best artifact of each type on the first robot that has a slot for it.
void SimulatedPlayer::EquipArtifacts() {
    if (!Artifacts().isUnlocked || IsIgnored(OptionalFeature::Artifacts)) return;
    const auto worth = [](const ArtifactItem* artifact) {
        return artifact ? artifact->GetMainCharacteristicValue() * (1 + artifact->rarityConfig->maxLevel) : Fix64();
    };
    for (const Owned<RobotSaveData>& robot : Robots().robots)
        for (const ArtifactSlotType slot : RobotSaveData::AllArtifactSlotTypes) {
            const ArtifactItem* best = robot->TryGetEquippedArtifact(slot);
            for (const auto& [artifact, group] : Artifacts().ArtifactsGroups())
                if (artifact->SlotType() == slot && worth(&*artifact) > worth(best) &&
                    artifact->slotConfig->unlockRequirement->IsMet(Config(), *robot))
                    best = &*artifact;
            if (best && best != robot->TryGetEquippedArtifact(slot))
                Do(AttachArtifactAction(robot->skeletonModuleId, *best));
        }
    while (UpgradeArtifactOnce()) {
    }
}

// Upgrades the equipped artifact with the lowest level. Uses spare artifacts and parts one by one, as long as the
// player can pay the Vettle.
bool SimulatedPlayer::UpgradeArtifactOnce() {
    struct Worn {
        const RobotSaveData* robot;
        ArtifactSlotType slot;
        const ArtifactItem* artifact;
    };
    std::optional<Worn> lowest;
    std::set<ArtifactSlotType> empty;
    for (const Owned<RobotSaveData>& robot : Robots().robots)
        for (const ArtifactSlotType slot : RobotSaveData::AllArtifactSlotTypes) {
            const ArtifactItem* const worn = robot->TryGetEquippedArtifact(slot);
            if (!worn) empty.insert(slot);
            if (worn && !worn->IsMaxLevel() && (!lowest || worn->level < lowest->artifact->level))
                lowest = {&*robot, slot, worn};
        }
    if (!lowest) return false;
    ArtifactCounts artifacts = Empty;
    SparePartBoxCounts boxes = Empty;
    const int needed = lowest->artifact->GetSparePartsCostToNextLevel(Config());
    int parts = 0;
    const auto take = [&](int value, int owned) {
        int taken = 0;
        for (; taken < owned && parts < needed; ++taken, parts += value)
            if (!Currencies().IsEnough(CurrenciesType::Vettle, VettleForParts(*lowest->artifact, parts + value))) break;
        return taken;
    };
    for (const SparePartBoxConfig& box : Config().sparePartBoxesConfig)
        if (const int count = take(box.sparePartsValue, SparePartBoxes().GetSparePartBoxCount(box.boxId)))
            boxes.Add(box.boxId, count);
    for (const auto& [artifact, group] : Artifacts().ArtifactsGroups())
        if (!empty.contains(artifact->SlotType()))
            if (const int count = take(artifact->GetFuseSparePartsValue(Config()), group->count))
                artifacts.Add(artifact, count);
    if (parts == 0) return false;
    const int before = lowest->artifact->level;
    Do(LevelUpArtifactAction(lowest->robot->skeletonModuleId, lowest->slot, artifacts, boxes));
    playerTotals.artifactLevels += lowest->robot->TryGetEquippedArtifact(lowest->slot)->level > before;
    return true;
}

void SimulatedPlayer::Improve() {
    OpenMails();
    if (habits.playsWell) ResetUnusedModules();
    while (RankUpOnce()) {
    }
    EquipArtifacts(); // before the modules use up the Vettle
    while (LevelUpOnce()) {
    }
    Equip();
}

} // namespace vettle
