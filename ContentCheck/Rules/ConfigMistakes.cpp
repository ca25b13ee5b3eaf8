#include "ContentCheck/Rules/ConfigMistakes.h"

#include "ContentCheck/Mistakes.h"
#include "ContentCheck/Outliers/DerivedNumbers.h"
#include "ContentCheck/Outliers/PowerOfFights.h"
#include "ContentCheck/Rules/ContentNeeds.h"
#include "ContentCheck/Rules/LeagueMistakes.h"
#include "ContentCheck/Rules/MapMistakes.h"
#include "ContentCheck/Rules/OfferMistakes.h"
#include "ContentCheck/Rules/RobotMistakes.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/References.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Battles/SquadSnapshot.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/OpponentTeam.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"

namespace vettle {
namespace {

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

void CheckSingleValues(const SharedGameConfig& config, Mistakes& mistakes) {
    const Owned<MetaResourcePrice>& jar = config.idleIncomeConfig->maxPassivePurchasePrice;
    if (jar && *jar->resource != CurrencyMetaResource(CurrenciesType::Vuvo))
        mistakes.Add("IdleIncome", "MaxPassivePurchasePrice",
                     "the price must be in Vuvo, because the game always shows it in Vuvo");
    if (config.powerConstants->baseCrit < 1)
        mistakes.Add("PowerConstantsConfig", "BaseCrit", "a critical hit is weaker than a normal one");
}

void CheckPrinting(const SharedGameConfig& config, Mistakes& mistakes) {
    const auto canBePrinted = [](const ModuleSharedData& module) {
        return module.chestsClassNumber == 1 && module.chestsWeight > 0;
    };
    if (std::ranges::none_of(config.modulesConfig, canBePrinted))
        mistakes.Add("ModulesConfig", "", "no module of class 1 has a ChestsWeight, so new players can't print");
    mistakes.RequireKnown("GachaChests", "GachaChestTutorialRewardDropX1", "module",
                          config.gachaChestsConfig->gachaChestTutorialRewardDropX1.AsText(),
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
        const int power = GetSquadPower(robots, *config.powerConstants).FloorToInt();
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
    const GachaChestsConfig& chest = *config.gachaChestsConfig;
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
    CheckSingleValues(config, mistakes);
    CheckPrinting(config, mistakes);
    CheckPricesAboveLimits(config, mistakes);
    FindOfferMistakes(config, events, mistakes);
    FindLeagueMistakes(config, mistakes);
    FindRobotMistakes(config, events, data, mistakes);
    CheckLessonRobots(config, mistakes);
    CheckPricesInLessons(config, mistakes);
    CheckLandmarks(config, mistakes);
    CheckUnlocks(config, mistakes);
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
