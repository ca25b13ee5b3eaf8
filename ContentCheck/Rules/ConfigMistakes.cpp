#include "ContentCheck/Rules/ConfigMistakes.h"

#include "ContentCheck/Mistakes.h"
#include "ContentCheck/Outliers/DerivedNumbers.h"
#include "ContentCheck/Outliers/PowerOfFights.h"
#include "ContentCheck/Rules/ContentNeeds.h"
#include "ContentCheck/Rules/LeagueMistakes.h"
#include "ContentCheck/Rules/MapMistakes.h"
#include "ContentCheck/Rules/OfferMistakes.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/References.h"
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
#include "SharedCode/Battles/SquadSnapshot.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/OpponentTeam.h"
#include "SharedCode/Modules/CharacteristicsData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {
namespace {

template <class Kind> std::vector<std::string> NamesOfAll(StaticDataFiles& data) {
    std::vector<std::string> names;
    for (const auto& [name, record] : data.All<Kind>()) names.push_back(name.String());
    return names;
}

// Some currencies refill up to a limit. Players could not pay a price above it.
void CheckPricesAboveLimits(const SharedGameConfig& config, Mistakes& mistakes) {
    VisitRows(config, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        WalkRecords(entry.record(), row, [&](const FoundRecord& found) {
            const auto* const price = found.As<MetaResourcePrice>();
            const auto* const paid = price ? price->resource.As<CurrencyMetaResource>() : nullptr;
            const RechargeableConfig* const rechargeable = paid ? config.rechargeableConfigs.Find(paid->type) : nullptr;
            if (rechargeable && price->amount > rechargeable->rechargeLimit)
                mistakes.Add(entry.name, Text(key),
                             Format("the price is {0} {1}, but players can have at most {2}", price->amount, paid->type,
                                    rechargeable->rechargeLimit),
                             "", Format("{0} Currency/{1}", price->amount, paid->type));
        });
    });
}

void CheckTablesHaveRows(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const ConfigEntry& entry : SharedGameConfig::AllEntries()) {
        const ConfigLibraryBase* const table = entry.LibraryOf(config);
        if (table && table->Count() == 0) mistakes.Add(entry.name, "0 rows", "the table is empty");
    }
}

void CheckRecharging(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const RechargeableConfig& rechargeable : config.rechargeableConfigs)
        if (rechargeable.rechargeAmount > rechargeable.rechargeLimit)
            mistakes.Add("RechargeableConfigs", Text(ToName(rechargeable.currency)),
                         Format("{0} at once is more than the RechargeLimit", rechargeable.rechargeAmount),
                         "RechargeAmount");
    for (const RechargeableConfig& rechargeable : config.rechargeableConfigs)
        if (constexpr ModelDuration kDay(std::chrono::days(1)); rechargeable.duration > kDay)
            mistakes.Add("RechargeableConfigs", Text(ToName(rechargeable.currency)),
                         Format("players without any wait {0} days for the next one",
                                rechargeable.duration.milliseconds / kDay.milliseconds),
                         "Duration");
}

void CheckNamesOfLanguages(const SharedGameConfig& config, Mistakes& mistakes) {
    std::set<std::string> languages;
    for (const LanguageInfo& language : config.languages)
        if (language.displayName.IsEmpty())
            mistakes.Add("Languages", language.languageId.AsText(), "the name that players read is empty",
                         "DisplayName");
        else if (!languages.insert(language.displayName.String()).second)
            mistakes.Add("Languages", language.languageId.AsText(), "another language has the same name",
                         "DisplayName");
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

void CheckSingleValues(const SharedGameConfig& config, Mistakes& mistakes) {
    const Owned<MetaResourcePrice>& jar = config.idleIncomeConfig.maxPassivePurchasePrice;
    if (jar && *jar->resource != CurrencyMetaResource(CurrenciesType::Vuvo))
        mistakes.Add("IdleIncome", "MaxPassivePurchasePrice",
                     "the price must be in Vuvo, because the game always shows it in Vuvo");
    if (config.powerConstants.baseCrit < 1)
        mistakes.Add("PowerConstantsConfig", "BaseCrit", "a critical hit is weaker than a normal one");
}

void CheckPrinting(const SharedGameConfig& config, Mistakes& mistakes) {
    const auto canBePrinted = [](const ModuleSharedData& module) {
        return module.chestsClassNumber == 1 && module.chestsWeight > 0;
    };
    if (std::ranges::none_of(config.modulesConfig, canBePrinted))
        mistakes.Add("ModulesConfig", "", "no module of class 1 has a ChestsWeight, so new players can't print");
    mistakes.RequireKnown("GachaChests", "GachaChestTutorialRewardDropX1", "module",
                          config.gachaChestsConfig.gachaChestTutorialRewardDropX1.AsText(),
                          KeysOf(config.modulesConfig));
}

// Towers that unlock each other stay locked.
void CheckTowerCanOpen(const TowerConfig& tower, const SharedGameConfig& config, Mistakes& mistakes) {
    std::set<const TowerConfig*> before;
    for (const TowerConfig* next = &tower; next && before.insert(next).second;) {
        next = next->unlockByTower ? config.towerConfig.Find(next->unlockByTower->towerId) : nullptr;
        if (next == &tower)
            mistakes.Add("TowerConfig", tower.towerId.AsText(),
                         Format("the tower never opens: {0} comes first, but {0} needs this tower",
                                tower.unlockByTower->towerId),
                         "UnlockByTower.TowerId");
    }
}

template <class Rooms> void CheckTowerRooms(const char* table, const Rooms& rooms, Mistakes& mistakes) {
    for (const ITowerRoomConfig& room : rooms) {
        const auto add = [&](const std::string& what) {
            mistakes.Add(table, Text(std::to_string(room.RoomIdValue())), what);
        };
        const auto hasEnemies = [](const Owned<TowerWave>& wave) { return wave && !wave->enemies.IsEmpty(); };
        if (std::ranges::none_of(room.waves, hasEnemies)) add("no enemies, so players can't complete the room");
        int highest = 0;
        for (const auto& wave : room.waves)
            for (const auto& enemy : wave->enemies) highest = std::max(highest, enemy->level);
        for (const auto& wave : room.waves)
            for (const auto& enemy : wave->enemies)
                if (enemy->level < 1)
                    add("an enemy has no level");
                else if (enemy->level * 4 < highest)
                    add(Format("an enemy has level {0}, but another one has level {1}", enemy->level, highest));
    }
}

void CheckTowers(const SharedGameConfig& config, Mistakes& mistakes) {
    CheckTowerRooms("GeneralTowerRooms", config.generalTowerRooms, mistakes);
    CheckTowerRooms("RockTowerRooms", config.rockTowerRooms, mistakes);
    CheckTowerRooms("PaperTowerRooms", config.paperTowerRooms, mistakes);
    CheckTowerRooms("ScissorTowerRooms", config.scissorTowerRooms, mistakes);
    for (const TowerConfig& tower : config.towerConfig) {
        CheckTowerCanOpen(tower, config, mistakes);
        const TowerConfig* const before =
            tower.unlockByTower ? config.towerConfig.Find(tower.unlockByTower->towerId) : nullptr;
        const int rooms = before ? config.TryGetTowerRoomsCount(before->roomsSource).value_or(0) : 0;
        if (before && tower.unlockByTower->level > rooms)
            mistakes.Add("TowerConfig", tower.towerId.AsText(),
                         Format("the tower opens after room {0}, but the other tower has only {1} rooms",
                                tower.unlockByTower->level, rooms));
    }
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

// A robot has one slot for each type of module.
void CheckLessonRobots(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const TutorialStepRewardConfig& step : config.tutorialStepRewards) {
        std::set<ModuleType> equipped;
        for (const ConfigRef<ModuleSharedData>& module : step.robotModules)
            if (module.IsResolved() && !equipped.insert(module->type).second)
                mistakes.Add("TutorialStepRewards", Text(ToName(step.phase)),
                             Format("the robot would have two modules of the type {0}", module->type), "RobotModules[]",
                             module->templateId.String());
    }
}

// The league chooses opponents by this power and shows it to players.
void CheckOpponentPower(const SharedGameConfig& config, Mistakes& mistakes) {
    constexpr double kTolerance = 0.1;
    constexpr std::size_t kMany = 10;
    std::vector<std::pair<Text, int>> wrong;
    for (const BotSquadConfig& squad : config.botSquadConfigs) {
        Squad robots =
            TournamentDivisionOpponentTeamProvider::CreateFromTournamentData(config, CreateFullSquadData(squad, false));
        const int power = GetSquadPower(robots, config.powerConstants).FloorToInt();
        if (std::abs(squad.squadPower - power) > kTolerance * power) wrong.emplace_back(squad.squadId.AsText(), power);
    }
    if (wrong.size() > kMany)
        mistakes.Add(
            "BotRobotSquads", "",
            Format("{0} squads have a wrong power. Most likely a change in Effects, Abilities or PowerConstantsConfig "
                   "concerns them all. If the change is intended, enter the following powers",
                   wrong.size()));
    for (const auto& [squad, power] : wrong)
        mistakes.Add("BotRobotSquads", squad, Format("the robots of this squad have the power {0}", power),
                     "SquadPower");
}

// Without enough currency for the print, the player could not complete the lesson.
void CheckPricesInLessons(const SharedGameConfig& config, Mistakes& mistakes) {
    const GachaChestsConfig& chest = config.gachaChestsConfig;
    for (const TutorialStepRewardConfig& step : config.tutorialStepRewards) {
        const std::string lesson = ReadGameFile("Content/Tutorials/" + ToName(step.phase) + ".json");
        for (const auto& [button, price] :
             {std::pair("\"dropX1\"", &chest.gachaChestX1Price), std::pair("\"dropX2\"", &chest.gachaChestX2Price)}) {
            const auto* const paid = *price ? (*price)->resource.As<CurrencyMetaResource>() : nullptr;
            if (!paid || lesson.find(button) == lesson.npos) continue;
            const int owned = step.AmountOf(paid->type);
            if (owned < (*price)->amount)
                mistakes.Add("TutorialStepRewards", Text(ToName(step.phase)),
                             Format("the lesson needs a print for {0} {1}, but players begin the lesson with {2}",
                                    (*price)->amount, paid->type, owned),
                             "Currencies[]");
        }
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

// Each unlock on the trophy road has a landmark of its own.
void CheckLandmarks(const SharedGameConfig& config, Mistakes& mistakes) {
    std::map<std::string, const TrophyRoadLevelConfig*> known;
    const auto opens = [](const TrophyRoadLevelConfig& level) {
        const PlayerReward& reward = *level.rewards.First();
        const auto* const parts = dynamic_cast<const ModuleClassUnlockReward*>(&reward);
        return std::pair(std::type_index(typeid(reward)), parts ? parts->classLevel : 0);
    };
    for (const TrophyRoadLevelConfig& level : config.trophyRoadLevels) {
        if (!level.assetKey || level.assetKey->value.IsEmpty() || level.rewards.IsEmpty()) continue;
        const auto [other, isNew] = known.try_emplace(level.assetKey->value.String(), &level);
        if (!isNew && opens(*other->second) != opens(level))
            mistakes.Add("TrophyRoadLevels", Text(std::to_string(level.level)),
                         Format("{0} shows the unlock of level {1}", level.assetKey->value, other->second->level),
                         "AssetKey");
    }
}

// The game grants a permanent unlock automatically to players above its level, but only if the level has no other
// reward.
void CheckUnlocks(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const TrophyRoadLevelConfig& level : config.trophyRoadLevels)
        if (level.rewards.Size() > 1 && std::ranges::any_of(level.rewards, [](const auto& reward) {
                return reward.template As<IPermanentMetaReward>();
            }))
            mistakes.Add("TrophyRoadLevels", Text(std::to_string(level.level)),
                         "an unlock must be the only reward of its level, or players above this level would never get "
                         "the unlock",
                         "Rewards");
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

void CheckAbilities(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    std::vector<std::string> characteristics;
    for (const NamedCharacteristic& each : CharacteristicsData().GetAllCharacteristics())
        characteristics.emplace_back(each.name);
    const auto& icons = data.Get<CharacteristicsStaticData>().icons;
    for (int i = 0; i < icons.Size(); ++i)
        if (std::ranges::find(characteristics, icons[i].name.String()) == characteristics.end())
            mistakes.AddIn<CharacteristicsStaticData>(Format("icons/{0}/name", i),
                                                      "there is no such characteristic" +
                                                          SuggestNames(icons[i].name.View(), characteristics));
    const std::vector<std::string> looks = NamesOfAll<AbilityStaticData>(data);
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
    const std::vector<std::string> effectLooks = NamesOfAll<SkillEffectStaticData>(data);
    for (const EffectConfig& effect : config.effects) {
        const Text id = effect.effectId.AsText();
        mistakes.RequireKnown("Effects", id, "row in Data/SkillEffectStaticData.json for the effect", id, effectLooks);
        const auto isDeadly = [&](Fix32 share) { return IsDotEffect(effect.effectName) && share > Fix32::FromInt(1); };
        const auto deadly = std::ranges::find_if(effect.levelValue, isDeadly);
        if (deadly != effect.levelValue.end())
            mistakes.Add("Effects", id, Format("each turn takes {0} times a robot's health; 0.05 means 5 %", *deadly),
                         "LevelValue");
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

// Players can't reach a reward that needs more points than all tasks give, unless offers sell points.
void CheckDayByDayPoints(const ServerGameConfig& events, Mistakes& mistakes) {
    for (const auto& event : events.dayByDayTemplates) {
        int points = 0, highest = 0;
        for (const auto& chapter : event.content->chapters)
            for (const auto& task : chapter->tasks) points += task->rewardPointsAmount;
        for (const auto& milestone : event.content->milestones)
            highest = std::max(highest, milestone->rewardAmountRequiredForClaim);
        if (highest > points)
            mistakes.Note("DayByDayTemplates", event.templateId.AsText(),
                          Format("a reward needs {0} points, but all tasks together give {1}", highest, points),
                          "Milestones[].RewardAmountRequiredForClaim");
    }
}

} // namespace

Mistakes FindConfigMistakes(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                            ConfigValidationResult& tables) {
    Mistakes mistakes(tables);
    CheckTablesHaveRows(config, mistakes);
    CheckRecharging(config, mistakes);
    CheckNamesOfLanguages(config, mistakes);
    CheckLevelLimitsOfRanks(config, mistakes);
    CheckRaritiesOfArtifacts(config, mistakes);
    CheckSingleValues(config, mistakes);
    CheckPrinting(config, mistakes);
    CheckPricesAboveLimits(config, mistakes);
    FindOfferMistakes(config, events, mistakes);
    FindLeagueMistakes(config, mistakes);
    CheckModules(config, data, mistakes);
    CheckAbilitiesOfModules(config, mistakes);
    CheckAbilities(config, data, mistakes);
    CheckLessonRobots(config, mistakes);
    CheckPricesInLessons(config, mistakes);
    CheckArtifactSlots(config, mistakes);
    CheckLandmarks(config, mistakes);
    CheckUnlocks(config, mistakes);
    CheckOpponents(config, mistakes);
    CheckEnemies(config, mistakes);
    CheckBosses(config, events, data, mistakes);
    CheckDayByDayPoints(events, mistakes);
    CheckTowers(config, mistakes);
    FindMapMistakes(config, data, mistakes);
    FindMissingContent(config, events, data, mistakes);
    if (!mistakes.all.empty()) return mistakes; // each of these errors may distort the following comparisons
    CheckOpponentPower(config, mistakes);
    CompareFightPowers(config, data, mistakes);
    CompareLabelsWithPrices(config, mistakes);
    CompareCurrenciesOfLessons(config, data, mistakes);
    CompareTowerRewards(config, data, mistakes);
    return mistakes;
}

} // namespace vettle
