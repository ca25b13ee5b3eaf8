#include "App/ConfigMistakes.h"

#include "Platform/Values/Format.h"
#include "Platform/Values/NearestNames.h"
#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/StaticData/SkinData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/CharacteristicsData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {
namespace {

class Mistakes {
public:
    std::vector<std::string> all;

    void Add(std::string_view table, const Text& row, std::string what) {
        all.push_back(Format("{0}, {1}: {2}", table, row, what));
    }
    void RequireKnown(std::string_view table, const Text& row, std::string_view what, const Text& name,
                      const std::vector<std::string>& known) {
        if (std::ranges::find(known, name.String()) == known.end())
            Add(table, row, Format("there is no {0} {1}", what, name) + NearestNames(name.View(), known));
    }
};

template <class Rows> std::vector<std::string> KeysOf(const Rows& rows) {
    std::vector<std::string> keys;
    for (const auto& key : rows.Keys()) keys.push_back(key.AsText().String());
    return keys;
}
template <class Kind> std::vector<std::string> NamesOfAll(StaticDataFiles& data) {
    std::vector<std::string> names;
    for (const auto& [name, record] : data.All<Kind>()) names.push_back(name.String());
    return names;
}

void CheckTables(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const ConfigEntry& entry : SharedGameConfig::AllEntries()) {
        const ConfigLibraryBase* const table =
            entry.library ? entry.library(const_cast<SharedGameConfig&>(config)) : nullptr;
        if (table && table->Count() == 0) mistakes.Add(entry.name, "0 rows", "the table is empty");
    }
    if (config.powerConstants.baseCrit < 1)
        mistakes.Add("PowerConstantsConfig", "BaseCrit", "a critical hit is weaker than a plain one");
    mistakes.RequireKnown("GachaChests", "GachaChestTutorialRewardDropX1", "module",
                          config.gachaChestsConfig.gachaChestTutorialRewardDropX1.AsText(),
                          KeysOf(config.modulesConfig));
}

void CheckShop(const SharedGameConfig& config, Mistakes& mistakes) {
    std::vector<std::string> placements;
    for (const ShopOfferGroupInfo& group : config.offerGroups) placements.push_back(group.placement.AsText().String());
    for (const ShopSectionData& section : config.shopSections)
        for (const auto& tab : section.tabs)
            for (const OfferPlacementId& placement : tab->placementIds)
                mistakes.RequireKnown("ShopSections", section.section.AsText(), "group of offers at",
                                      placement.AsText(), placements);
}

// Whoever wears a module, or opens its page, follows each of these.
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
            mistakes.Add("ModuleCharacteristics", id, "it has no level");
        if (module.ranks.IsResolved() && module.ranks->rankData.IsEmpty())
            mistakes.Add("ModuleRanks", id, "it has no rank");
        const bool isSkeleton = module.type == ModuleType::Skeleton;
        mistakes.RequireKnown("ModulesConfig", id, "look for the module", id, isSkeleton ? frames : looks);
        const ModuleStaticData* const look = isSkeleton ? nullptr : data.Find<ModuleStaticData>(id);
        if (look && !look->skin.IsEmpty() && !skins.FindDrawing(ToRobotModule(module.type), look->skin))
            mistakes.Add("ModuleStaticData", id, Format("there is no skin {0}", look->skin));
    }
}

void CheckAbilities(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    std::vector<std::string> characteristics;
    for (const NamedCharacteristic& each : CharacteristicsData().GetAllCharacteristics())
        characteristics.emplace_back(each.name);
    const std::vector<std::string> looks = NamesOfAll<AbilityStaticData>(data);
    for (const AbilityConfig& ability : config.abilitiesConfig) {
        const Text id = ability.abilityId.AsText();
        mistakes.RequireKnown("Abilities", id, "look for the ability", id, looks);
        for (const Text& parameter : {ability.baseParam, ability.targetBaseParam})
            if (!parameter.IsEmpty())
                mistakes.RequireKnown("Abilities", id, "characteristic", parameter, characteristics);
    }
    for (const AbilityLevelsConfig& levels : config.abilityLevels)
        for (const auto& level : levels.abilityLevelData)
            for (const int effectLevel : level->effectLevel)
                if (effectLevel < 0)
                    mistakes.Add("AbilitiesLevels", levels.abilityId.AsText(), "an effect has a level below 0");
}

void CheckBosses(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                 Mistakes& mistakes) {
    const std::vector<std::string> enemies = NamesOfAll<EnemyStaticData>(data), npcs = KeysOf(config.npcs),
                                   rewards = KeysOf(config.bossFightRewardsConfigs);
    for (const auto& event : events.bossFightTemplates) {
        const Text id = event.templateId.AsText();
        const BossFightEventContent& fight = *event.content;
        mistakes.RequireKnown("BossFightTemplates", id, "enemy", fight.bossNpcTemplateId.AsText(), npcs);
        mistakes.RequireKnown("BossFightTemplates", id, "look for the enemy", fight.bossNpcTemplateId.AsText(),
                              enemies);
        mistakes.RequireKnown("BossFightTemplates", id, "row of rewards", fight.rewardsConfig.AsText(), rewards);
    }
}

void CheckLevels(StaticDataFiles& data, Mistakes& mistakes) {
    const std::vector<std::string> levels = NamesOfAll<LevelStaticData>(data);
    for (const MapSectorStaticData& sector : data.Get<MapStaticData>().sectors)
        for (int level = 1; level <= sector.maxLevels; ++level)
            mistakes.RequireKnown("MapStaticData", ToName(sector.mapSectorType), "level",
                                  Text(Format("{0}_{1}", sector.mapSectorType, level)), levels);
    for (const auto& [name, level] : data.All<LevelStaticData>())
        for (const LevelDifficultyStaticData* const fight :
             {&level.easyLevelData, &level.normalLevelData, &level.hardLevelData})
            for (const LevelWaveStaticData& wave : fight->waves)
                for (const UnitLevelData& enemy : wave.entities)
                    if (enemy.level < 0) mistakes.Add("LevelStaticData", name, "an enemy has a level below 0");
}

} // namespace

std::vector<std::string> FindConfigMistakes(const SharedGameConfig& config, const ServerGameConfig& events,
                                            StaticDataFiles& data) {
    Mistakes mistakes;
    CheckTables(config, mistakes);
    CheckShop(config, mistakes);
    CheckModules(config, data, mistakes);
    CheckAbilities(config, data, mistakes);
    CheckBosses(config, events, data, mistakes);
    CheckLevels(data, mistakes);
    return std::move(mistakes.all);
}

} // namespace vettle
