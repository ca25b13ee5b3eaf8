// A simulated player who plays the campaign and spends all rewards. From the second sector on, the player repeats
// levels to earn more.
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "Services/StaticData/ShopData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Battles/SquadSnapshot.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModules.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Shop/ShopSections.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/Tutorial/TutorialActions.h"

#include <gtest/gtest.h>

namespace vettle {

struct ThriftyPlayer : PlayerModel {
    explicit ThriftyPlayer(std::shared_ptr<const SharedGameConfig> config) {
        constexpr EpochTime start{1'700'000'000'000};
        SetActiveConfig(std::move(config));
        StartClock(start);
        GameInitializeNewPlayerModel(start, {.value = 1, .kind = 1}, "Rusty");
        GameOnInitialLogin();
        for (int phase = 1; phase <= 7; ++phase) {
            const auto step = static_cast<MainTutorialPhase>(phase);
            Do(SyncTutorialStepStateAction(step, phase == 1 ? "" : "robot", "Rusty"));
            Do(AddCompletedTutorialAction(ToName(step)));
        }
    }

    bool Do(const PlayerAction& action) { return action.Execute(*this, true) == ActionResult::Success; }

    void Earn(const List<LevelReward>& rewards, bool isFirstTime = true) {
        for (const LevelReward& reward : rewards) {
            if (reward.firstCompletionReward != isFirstTime) continue;
            if (reward.type == CurrenciesType::XP)
                PlayerExperienceReward(reward.amount).Consume(*this, {});
            else
                CurrencyReward(reward.type, reward.amount).Consume(*this, {});
        }
    }

    void Spend() {
        for (int level = 1; level <= TrophyRoad().playerLevel; ++level)
            Do(ConsumeTrophyRoadItemRewardsAction(level, {}));
        StartClock(Now() + ModelDuration(std::chrono::hours(6)));
        Do(GachaChestBluePrintRewardsFreeAction());
        while (Do(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX1))) StartClock(Now() + ModelDuration(1));
        for (const auto& module : Inventory().modules)
            if (module->Type() == ModuleType::Skeleton)
                Do(CreateRobotAction(module->TemplateId().AsText(), "", module->TemplateId()));
        for (auto& robot : Robots().robots) EquipBest(*robot);
        for (bool hasImproved = true; hasImproved;) hasImproved = RankUpOne() || LevelUpCheapest();
    }

    std::vector<const ModuleSaveData*> Worn() {
        std::vector<const ModuleSaveData*> worn;
        for (auto& robot : Robots().robots)
            for (const ModuleSaveData* module : RobotModuleEquipUtils::GetCurrentModules(*this, *robot))
                worn.push_back(module);
        return worn;
    }
    const RankRarityConfig* FindRank(const ModuleSaveData& module) const {
        return Config().ranksRarity.Find({module.sharedData->rarity, module.rank});
    }

    // Modules of earlier robots are not available.
    void EquipBest(RobotSaveData& robot) {
        ModuleSet modules{Inventory().FindModule(robot.skeletonModuleId)};
        for (const ModuleType type : RobotSaveData::AllModuleSlotTypes) {
            if (type == ModuleType::Skeleton) continue;
            ModuleSet fitting;
            for (const auto& module : Inventory().modules) {
                const RobotSaveData* owner = OwnerOf(module->TemplateId());
                if (module->Type() == type && (!owner || owner == &robot)) fitting.push_back(&*module);
            }
            std::ranges::sort(fitting, std::greater(), [](const ModuleSaveData* module) {
                return std::pair(module->sharedData->rarity, module->level);
            });
            for (const ModuleSaveData* module : fitting) {
                modules.push_back(module);
                if (RobotModuleEquipUtils::Validate(modules) == ActionResult::Success) break;
                modules.pop_back();
            }
        }
        RobotModuleEquipUtils::Apply(*this, robot, modules);
    }
    const RobotSaveData* OwnerOf(const ModuleTemplateId& id) {
        for (auto& robot : Robots().robots)
            if (robot->IsModuleAttached(id)) return &*robot;
        return nullptr;
    }

    bool RankUpOne() {
        for (const ModuleSaveData* module : Worn()) {
            const RankRarityConfig* rank = FindRank(*module);
            if (module->level < rank->levelLimit || rank->recipeCondition.Size() != 1) continue;
            const BlueprintSaveData own{module->TemplateId().AsText(), rank->recipeCondition[0]->amount};
            if (Do(RankUpModuleAction(module->TemplateId(), {own}))) return true;
        }
        return false;
    }
    bool LevelUpCheapest() {
        const ModuleSaveData* cheapest = nullptr;
        for (const ModuleSaveData* module : Worn()) {
            if (module->level >= FindRank(*module)->levelLimit || !module->sharedData->HasLevelUpPrice(module->level))
                continue;
            const auto price = [](const ModuleSaveData* of) {
                return of->sharedData->GetLevelUpPrice(of->level)[0].amount;
            };
            if (!cheapest || price(module) < price(cheapest)) cheapest = module;
        }
        return cheapest && Do(LevelUpModuleAction(cheapest->TemplateId()));
    }

    Fix64 BestPower() { // the strongest three robots
        std::vector<std::pair<Fix64, ModuleTemplateId>> robots;
        for (auto& robot : Robots().robots) {
            Squad alone = CreateSquad(*this, {robot->skeletonModuleId});
            robots.emplace_back(GetSquadPower(alone, *Config().powerConstants), robot->skeletonModuleId);
        }
        std::ranges::sort(robots, [](const auto& a, const auto& b) { return a.first > b.first; });
        List<ModuleTemplateId> skeletons;
        for (const auto& robot : robots)
            if (skeletons.Size() < 3) skeletons.Add(robot.second);
        Squad squad = CreateSquad(*this, skeletons);
        return GetSquadPower(squad, *Config().powerConstants);
    }
};

TEST(Campaign, DifficultyGrowsWithThePlayer) {
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(GameFile("Content/Config")), problems);
    Loop loop;
    Catalogue catalogue;
    const auto data = ReadGameData();
    AddGameData(catalogue, data);

    ThriftyPlayer player(configs.shared);
    int number = 0;
    for (const MapSectorStaticData& sector : data->Get<MapStaticData>().sectors) {
        const bool isFirst = number == 0;
        for (int i = 1; i <= sector.maxLevels; ++i) {
            const auto* level = data->Find<LevelStaticData>(Format("{0}_{1}", ToName(sector.mapSectorType), i));
            ASSERT_TRUE(level) << ToName(sector.mapSectorType) << " " << i;
            player.Spend();
            const double share = level->easyLevelData.power / static_cast<double>(player.BestPower().ToFloat());
            // The share differs by up to a tenth, depending on random rewards.
            EXPECT_LE(share, ++number <= 3 ? 0.45 : isFirst ? 1.2 : 1.5) << number;
            if (number == 10) EXPECT_GE(share, 0.4);
            player.Earn(level->rewards.easyLevelData.rewards);
            const int repeats = isFirst ? 0 : 24; // the first sector needs none
            for (int repeat = 0; repeat < repeats; ++repeat) player.Earn(level->rewards.easyLevelData.rewards, false);
        }
    }
}

// Therefore it makes no difference whether a screen counts default modules.
TEST(Campaign, DefaultModulesHaveNoEffectAndCanNotBeObtained) {
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(GameFile("Content/Config")), problems);
    const auto data = ReadGameData();
    for (const ModuleSharedData& skeleton : configs.shared->modulesConfig) {
        if (!skeleton.defaultModules) continue;
        for (const ConfigRef<ModuleSharedData>& module : skeleton.defaultModules->Modules()) {
            SCOPED_TRACE(module->templateId);
            EXPECT_TRUE(data->Find<ModuleStaticData>(module->templateId.AsText())->isDefault);
            EXPECT_EQ(GetForLevel(module->characteristics->levelCharacteristics, 0), CharacteristicsData());
            EXPECT_EQ(module->GetEnergy(0), 0);
            EXPECT_EQ(module->element, ElementType::None);
            EXPECT_FALSE(module->initialAbility);
            EXPECT_EQ(module->chestsClassNumber, 0);
        }
    }
}

// Enemies, modules and abilities are named in the static data and in the configuration.
TEST(Campaign, StaticDataAndConfigurationReferToExistingRows) {
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(GameFile("Content/Config")), problems);
    const SharedGameConfig& config = *configs.shared;
    Loop loop;
    Catalogue catalogue;
    const auto data = ReadGameData();
    AddGameData(catalogue, data);
    for (const auto& [name, enemy] : data->All<EnemyStaticData>())
        EXPECT_TRUE(config.npcs.ContainsKey(enemy.id)) << name;
    for (const auto& [name, ability] : data->All<AbilityStaticData>())
        EXPECT_TRUE(config.abilitiesConfig.ContainsKey(ability.id)) << name;
    for (const NPCCharacteristics& npc : config.npcs)
        EXPECT_TRUE(data->Find<EnemyStaticData>(npc.templateId.AsText())) << npc.templateId;
    for (const AbilityConfig& ability : config.abilitiesConfig)
        EXPECT_TRUE(data->Find<AbilityStaticData>(ability.abilityId.AsText())) << ability.abilityId;
    for (const ModuleSharedData& module : config.modulesConfig) {
        const Text name = module.templateId.AsText();
        EXPECT_TRUE(module.type == ModuleType::Skeleton ? data->Find<SkeletonStaticData>(name) != nullptr
                                                        : data->Find<ModuleStaticData>(name) != nullptr)
            << name;
    }
    const auto exists = [&]<class Data>(const Owned<AssetKeyId>& key, const Data&) {
        EXPECT_TRUE(catalogue.LoadNow<Data>(key->value.String())) << key->value;
    };
    for (const auto& row : config.passiveAbilitiesConfig)
        exists(row.staticDataAddressableKey, PassiveAbilityStaticData());
    for (const auto& row : config.artifactSetsConfig) exists(row.staticDataAddressableKey, ArtifactSetStaticData());
    for (const auto& row : config.artifactSlotsConfig) exists(row.staticDataAddressableKey, ArtifactSlotStaticData());
    for (const auto& row : config.sparePartBoxesConfig) exists(row.staticDataAddressableKey, SparePartBoxStaticData());
    for (const auto& row : config.shopSections) exists(row.staticDataAssetKey, ShopSectionStaticData());
}

} // namespace vettle
