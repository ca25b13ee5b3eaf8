#include "ContentCheck/Rules/RobotMistakes.h"

#include "ContentCheck/Mistakes.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/SuggestNames.h"
#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/LookData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/StaticData/SkinData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Robots/CharacteristicsData.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {
namespace {

template <class Kind> std::vector<std::string> NamesOfAll(StaticDataFiles& data) {
    std::vector<std::string> names;
    for (const auto& [name, record] : data.All<Kind>()) names.push_back(name.String());
    return names;
}

void CheckLevelLimitsOfRanks(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const RankRarityConfig& rank : config.ranksRarity) {
        const RankRarityId id = rank.rankRarityId;
        const RankRarityConfig* const before = config.ranksRarity.Find({id.rarity, id.rank - 1});
        if (!before && id.rank > 0)
            mistakes.Add("RanksRarity", Text(ToText(id)),
                         Format("the line {0}, {1} is missing, so players could not level up modules of that rank",
                                id.rarity, id.rank - 1));
        if (before && rank.levelLimit < before->levelLimit)
            mistakes.Add("RanksRarity", Text(ToText(id)),
                         Format("modules of this rank end at level {0}, but those of the rank below at {1}",
                                rank.levelLimit, before->levelLimit));
    }
}

void CheckRaritiesOfArtifacts(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const ArtifactRarityConfig& artifact : config.artifactRaritiesConfig)
        for (const ArtifactRarityConfig& other : config.artifactRaritiesConfig)
            if (other.rarity < artifact.rarity &&
                other.maxSecondaryCharacteristicsCount > artifact.maxSecondaryCharacteristicsCount)
                mistakes.Add("ArtifactRaritiesConfig", Text(ToName(artifact.rarity)),
                             Format("{0} has more characteristics than this higher rarity", other.rarity),
                             "MaxSecondaryCharacteristicsCount");
}

// Levels without a row get values between those of the two nearest rows, so the rows must be in order.
template <class Levels>
void CheckLevelsRise(const char* table, const Text& row, const Levels& levels, Mistakes& mistakes) {
    for (int i = 1; i < levels.Size(); ++i)
        if (levels[i]->level <= levels[i - 1]->level)
            mistakes.Add(table, row,
                         Format("level {0} stands after level {1}", levels[i]->level, levels[i - 1]->level));
}

// Checks the prices and milestones up to the highest level.
void CheckLevelUps(const ModuleSharedData& module, Mistakes& mistakes) {
    const Text id = module.templateId.AsText();
    if (!module.characteristics.IsResolved() || !module.levelUpPrice.IsResolved() || !module.milestones.IsResolved())
        return; // reported elsewhere
    const auto& levels = module.characteristics->levelCharacteristics;
    const int prices = module.levelUpPrice->price.Size(), highest = levels.IsEmpty() ? 0 : levels.Last()->level;
    if (prices != highest) mistakes.Add("ModulePrices", id, Format("{0} prices for {1} levels", prices, highest));
    const auto& milestones = module.milestones->milestoneData;
    CheckLevelsRise("ModuleMilestones", id, milestones, mistakes);
    if (!milestones.IsEmpty() && (milestones.First()->level < 1 || milestones.Last()->level > highest))
        mistakes.Add("ModuleMilestones", id, Format("the levels must be from 1 to {0}", highest));
}

// The ability of a module needs a line for each rank of the module.
void CheckRanks(const ModuleSharedData& module, Mistakes& mistakes) {
    const AbilityConfig* const ability = module.initialAbility.Get();
    if (!ability || !ability->abilityLevels.IsResolved() || !module.ranks.IsResolved()) return;
    const int ranks = module.ranks->rankData.Size(), lines = ability->abilityLevels->abilityLevelData.Size();
    if (lines < ranks)
        mistakes.Add("AbilitiesLevels", ability->abilityId.AsText(),
                     Format("the ability has {0} lines, but {1} has {2} ranks", lines, module.templateId, ranks));
}

// Reports a module if it is the only one of its type without an ability. If several modules have none, the type has
// abilities only at higher rarities.
void CheckAbilitiesOfModules(const SharedGameConfig& config, Mistakes& mistakes) {
    std::map<ModuleType, std::vector<const ModuleSharedData*>> without;
    std::set<ModuleType> with;
    for (const ModuleSharedData& module : config.modulesConfig)
        if (module.initialAbility.IsResolved())
            with.insert(module.type);
        else if (module.GetMaxLevel() > 0) // default modules need no ability
            without[module.type].push_back(&module);
    for (const auto& [type, modules] : without)
        if (modules.size() == 1 && with.contains(type))
            mistakes.Add("ModulesConfig", modules[0]->templateId.AsText(),
                         Format("the module has no ability, but every other {0} has one", type), "InitialAbility");
}

// Checks the rows and files that the game needs when a player opens a module's page or equips the module.
void CheckModules(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    const std::vector<std::string> looks = NamesOfAll<ModuleStaticData>(data),
                                   frames = NamesOfAll<SkeletonStaticData>(data);
    const SkinsData& skins = data.Get<SkinsData>();
    for (const ModuleSharedData& module : config.modulesConfig) {
        const Text id = module.templateId.AsText();
        const auto require = [&](const auto& reference, const char* column) {
            if (!reference.IsResolved()) mistakes.Add("ModulesConfig", id, Format("{0} is empty", column));
        };
        require(module.characteristics, "Characteristics");
        require(module.milestones, "Milestones");
        require(module.levelUpPrice, "LevelUpPrice");
        require(module.ranks, "Ranks");
        if (module.characteristics.IsResolved() && module.characteristics->levelCharacteristics.IsEmpty())
            mistakes.Add("ModuleCharacteristics", id, "there is no level");
        if (module.ranks.IsResolved() && module.ranks->rankData.IsEmpty())
            mistakes.Add("ModuleRanks", id, "there is no rank");
        if (module.ranks.IsResolved() && module.ranks->rankData.Size() > 1 && module.ranks.Key() != id)
            mistakes.Add("ModulesConfig", id,
                         Format("the value must be {0}, because modules can't share their ranks", id), "Ranks");
        const bool isSkeleton = module.type == ModuleType::Skeleton;
        mistakes.RequireKnown("ModulesConfig", id,
                              isSkeleton ? "row in Data/SkeletonStaticData.json for the frame"
                                         : "row in Data/ModuleStaticData.json for the module",
                              id, isSkeleton ? frames : looks);
        const ModuleStaticData* const look = isSkeleton ? nullptr : data.Find<ModuleStaticData>(id);
        if (look && !look->skin.IsEmpty() && !skins.FindDrawing(ToRobotModule(module.type), look->skin))
            mistakes.AddIn<ModuleStaticData>(id.String() + "/skin",
                                             FindFirst(skins.skins, &SkinData::skinName, look->skin)
                                                 ? Format("the skin {0} has no {1}", look->skin, module.type)
                                                 : Format("there is no skin {0}", look->skin));
        CheckLevelUps(module, mistakes);
        CheckRanks(module, mistakes);
    }
}

// An artifact slot can't require more modules than a robot has: six, including the skeleton.
void CheckArtifactSlots(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const ArtifactSlotConfig& slot : config.artifactSlotsConfig)
        if (constexpr int kParts = RobotSaveData::AllModuleSlotTypes.size();
            slot.unlockRequirement && slot.unlockRequirement->requiredModulesCount > kParts)
            mistakes.Add("ArtifactSlotsConfig", slot.slotId.AsText(),
                         Format("the slot needs {0} modules, but a robot has {1}",
                                slot.unlockRequirement->requiredModulesCount, kParts),
                         "RequiredModulesCount");
}

void CheckOpponents(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const BotSquadConfig& squad : config.botSquadConfigs)
        for (const auto& robot : squad.robots)
            for (const auto& equipped : robot->modules) {
                const ModuleSharedData* const module = config.modulesConfig.Find(equipped->templateId);
                if (!module || !module->ranks.IsResolved()) continue; // reported elsewhere
                const int ranks = module->ranks->rankData.Size();
                if (equipped->level > module->GetMaxLevel() || equipped->rank >= ranks)
                    mistakes.Add("BotRobotSquads", squad.squadId.AsText(),
                                 Format("{0} has levels up to {1} and ranks up to {2}", equipped->templateId,
                                        module->GetMaxLevel(), ranks - 1));
            }
}

// A fighter without health would be defeated before the fight.
void CheckEnemies(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const ModuleCharacteristicsConfig& module : config.moduleCharacteristics)
        CheckLevelsRise("ModuleCharacteristics", module.templateId.AsText(), module.levelCharacteristics, mistakes);
    for (const BossFightEnvironmentConfig& hall : config.bossFightEnvironments)
        if (hall.addressablePath.IsEmpty())
            mistakes.Add("BossFightEnvironments", hall.configId.AsText(), "the hall has no scenery", "AddressablePath");
    for (const NPCCharacteristics& enemy : config.npcs) {
        const Text id = enemy.templateId.AsText();
        if (enemy.levelCharacteristics.IsEmpty()) mistakes.Add("NPCs", id, "there is no level");
        CheckLevelsRise("NPCs", id, enemy.levelCharacteristics, mistakes);
        for (const auto& row : enemy.levelCharacteristics)
            for (const auto& [name, value] :
                 {std::pair("health", row->characteristics.health), std::pair("attack", row->characteristics.attack)})
                if (value < 1)
                    mistakes.Add("NPCs", id, Format("at level {0} the enemy has no {1}", row->level, name), name);
    }
}

std::vector<std::string> NamesOfCharacteristics() {
    std::vector<std::string> names;
    for (const NamedCharacteristic& each : CharacteristicsData().GetAllCharacteristics()) names.emplace_back(each.name);
    return names;
}

void CheckCharacteristics(StaticDataFiles& data, Mistakes& mistakes) {
    const std::vector<std::string> characteristics = NamesOfCharacteristics();
    const auto& icons = data.Get<CharacteristicsStaticData>().icons;
    for (int i = 0; i < icons.Size(); ++i)
        if (!HasItem(characteristics, icons[i].name.String()))
            mistakes.AddIn<CharacteristicsStaticData>(Format("icons/{0}/name", i),
                                                      "there is no such characteristic" +
                                                          SuggestNames(icons[i].name.View(), characteristics));
}

void CheckAbilities(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    const std::vector<std::string> looks = NamesOfAll<AbilityStaticData>(data),
                                   characteristics = NamesOfCharacteristics();
    for (const AbilityConfig& ability : config.abilitiesConfig) {
        const Text id = ability.abilityId.AsText();
        mistakes.RequireKnown("Abilities", id, "row in Data/AbilityStaticData.json for the ability", id, looks);
        if (ability.abilityLevels.Key() != id)
            mistakes.Add("Abilities", id,
                         Format("the value must be {0}, because abilities can't share their levels", id),
                         "AbilityLevels");
        for (const Text& parameter : {ability.baseParam, ability.targetBaseParam})
            if (!parameter.IsEmpty())
                mistakes.RequireKnown("Abilities", id, "characteristic", parameter, characteristics);
    }
    for (const AbilityLevelsConfig& levels : config.abilityLevels)
        for (const auto& level : levels.abilityLevelData) {
            const AbilityConfig* const ability = config.abilitiesConfig.Find(levels.abilityId);
            if (ability && level->effectLevel.Size() != ability->effects.Size())
                mistakes.Add("AbilitiesLevels", levels.abilityId.AsText(),
                             Format("the ability has {0} effects, but one of the levels has {1}",
                                    ability->effects.Size(), level->effectLevel.Size()));
            for (const int effectLevel : level->effectLevel)
                if (effectLevel < 0)
                    mistakes.Add("AbilitiesLevels", levels.abilityId.AsText(), "an effect has a level below 0");
        }
}

void CheckEffects(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    const std::vector<std::string> looks = NamesOfAll<SkillEffectStaticData>(data);
    for (const EffectConfig& effect : config.effects) {
        const Text id = effect.effectId.AsText();
        mistakes.RequireKnown("Effects", id, "row in Data/SkillEffectStaticData.json for the effect", id, looks);
        const auto isDeadly = [&](Fix32 share) { return IsDotEffect(effect.effectName) && share > Fix32::FromInt(1); };
        const auto deadly = std::ranges::find_if(effect.levelValue, isDeadly);
        if (deadly != effect.levelValue.end())
            mistakes.Add("Effects", id, Format("each turn takes {0} times a robot's health; 0.05 means 5 %", *deadly),
                         "LevelValue");
    }
}

void CheckBosses(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                 Mistakes& mistakes) {
    const std::vector<std::string> enemies = NamesOfAll<EnemyStaticData>(data), npcs = KeysOf(config.npcs),
                                   rewards = KeysOf(config.bossFightRewardsConfigs),
                                   halls = KeysOf(config.bossFightEnvironments);
    for (const auto& event : events.bossFightTemplates) {
        const Text id = event.templateId.AsText();
        const BossFightEventContent& fight = *event.content;
        mistakes.RequireKnown("BossFightTemplates", id, "enemy", fight.bossNpcTemplateId.AsText(), npcs);
        mistakes.RequireKnown("BossFightTemplates", id, "row in Data/EnemyStaticData.json for the enemy",
                              fight.bossNpcTemplateId.AsText(), enemies);
        mistakes.RequireKnown("BossFightTemplates", id, "row of rewards", fight.rewardsConfig.AsText(), rewards);
        mistakes.RequireKnown("BossFightTemplates", id, "hall", fight.environmentId.AsText(), halls);
        if (config.npcs.ContainsKey(fight.bossNpcTemplateId) && !fight.HasBoss(config))
            mistakes.Add("BossFightTemplates", id, Format("the enemy has no level {0}", fight.baseBossLevel),
                         "BaseBossLevel");
        const BossTicketFreeTicketRules& free = *fight.freeTicketRules;
        if (const int maxTickets = std::max(free.initialTicketAmount, free.regenedFreeTicketAmount);
            fight.entryTicketCost > maxTickets)
            mistakes.Add("BossFightTemplates", id,
                         Format("a fight costs {0} tickets, but players get at most {1} at once", fight.entryTicketCost,
                                maxTickets),
                         "EntryTicketCost");
    }
}

} // namespace

void FindRobotMistakes(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                       Mistakes& mistakes) {
    CheckLevelLimitsOfRanks(config, mistakes);
    CheckModules(config, data, mistakes);
    CheckAbilitiesOfModules(config, mistakes);
    CheckCharacteristics(data, mistakes);
    CheckAbilities(config, data, mistakes);
    CheckEffects(config, data, mistakes);
    CheckRaritiesOfArtifacts(config, mistakes);
    CheckArtifactSlots(config, mistakes);
    CheckOpponents(config, mistakes);
    CheckEnemies(config, mistakes);
    CheckBosses(config, events, data, mistakes);
}

} // namespace vettle
