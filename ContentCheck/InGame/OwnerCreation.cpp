// Gives the owner one of everything. Rewards of purchases, levels and events stay unclaimed.
#include "App/GameConfiguration.h"
#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/InGame/Belongings.h"
#include "ContentCheck/InGame/Owner.h"
#include "ContentCheck/InGame/PlayerSession.h"
#include "ContentCheck/Mistakes.h"
#include "Platform/Backend/Accounts.h"
#include "Platform/Backend/PlayerFile.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Records/Bytes.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/CoreOptions.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"

namespace vettle {
namespace {

const RewardSource kSource{.source = "owner"};

void CompleteLessons(PlayerModel& player) {
    for (const ContentFile& lesson : FilesIn("Tutorials")) player.Tutorial().AddCompletedTutorial(Text(lesson.name));
}

void GiveModules(PlayerModel& player) {
    for (const ModuleSharedData& module : player.Config().modulesConfig) {
        if (module.GetMaxLevel() == 0) continue; // default modules only fill empty slots
        player.Inventory().AddBlueprint(player, module.templateId, 2, kSource);
        ModuleSaveData& owned = *player.Inventory().FindModule(module.templateId);
        owned.level = module.GetMaxLevel();
        owned.rank = module.ranks->rankData.Size() - 1;
    }
}

// Builds a robot on each skeleton, from the parts that are left.
void BuildRobots(PlayerModel& player) {
    std::map<ModuleType, std::vector<const ModuleSharedData*>> parts;
    for (const Owned<ModuleSaveData>& module : player.Inventory().modules)
        parts[module->Type()].push_back(module->sharedData.Get());
    for (const ModuleSharedData* const skeleton : parts[ModuleType::Skeleton]) {
        const Text id = skeleton->templateId.AsText();
        if (player.Robots().TryGetRobotBySkeleton(skeleton->templateId)) continue;
        player.Robots().AddRobot(id, id, *skeleton);
        for (const ModuleType type : RobotSaveData::BodySlotTypes)
            if (auto& left = parts[type]; !left.empty()) {
                player.Robots().AttachModule(id, *left.back());
                left.pop_back();
            }
    }
}

// Adds an artifact of each rarity for each slot, at its highest level. Sets and characteristics take turns.
void GiveArtifacts(PlayerModel& player) {
    const SharedGameConfig& config = player.Config();
    int set = 0, characteristic = 0;
    for (const ArtifactRarityConfig& rarity : config.artifactRaritiesConfig)
        for (const ArtifactSlotConfig& slot : config.artifactSlotsConfig) {
            ArtifactItem artifact;
            artifact.slotConfig = &slot;
            artifact.setConfig = &config.artifactSetsConfig.Values()[set++ % config.artifactSetsConfig.Count()];
            artifact.rarityConfig = &rarity;
            artifact.element = ElementType::Fire;
            artifact.level = rarity.maxLevel;
            for (int i = 0; i < rarity.maxSecondaryCharacteristicsCount; ++i) {
                const auto& all = config.artifactCharacteristicsConfig;
                ArtifactSecondaryCharacteristic secondary;
                secondary.characteristic = &all.Values()[characteristic++ % all.Count()];
                secondary.level = config.artifactsConstants->secondaryCharacteristicMaxLevel;
                artifact.secondaryCharacteristicsList.Add(secondary);
            }
            player.Artifacts().Add(artifact, 2);
            for (Owned<RobotSaveData>& robot : player.Robots().robots)
                if (slot.unlockRequirement->IsMet(config, *robot) && !robot->TryGetEquippedArtifact(slot.slotType)) {
                    player.Artifacts().TryEquip(*robot, artifact);
                    break;
                }
        }
    for (const SparePartBoxConfig& box : config.sparePartBoxesConfig)
        player.SparePartBoxes().AddSparePartBoxes(player, box, 1, kSource);
}

void BuyEverything(PlayerModel& player) {
    for (const GrowthFundConfig& fund : player.Config().growthFunds)
        if (!fund.IsDeleted())
            GrowthFundPurchaseContent(fund.growthFundId, GrowthFundMilestonesId(fund.milestonesConfig.Key()))
                .ApplyPurchase(player, false);
    GrantRecorder grants;
    for (const MonthlySubscriptionConfig& contract : player.Config().monthlySubscriptionConfigs)
        player.MonthlySubscription().ActivateAndGrantInstantReward(contract, player, kSource, grants, false);
    player.FirstIAPBonus().OnClaimedInAppProduct(player);
}

void CompleteTowers(PlayerModel& player) {
    for (const TowerConfig& tower : player.Config().towerConfig) {
        player.Towers().SetTowerUnlocked(tower.towerId, true);
        player.Towers().SetLastCompletedRoomIndex(tower.towerId, GetTowerRoomCount(player.Config(), tower.towerId) - 1);
    }
}

void WinLevels(PlayerModel& player, const MapStaticData& map) {
    for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>())
        for (const MapSectorStaticData& sector : map.sectors)
            for (int level = 1; level <= sector.maxLevels; ++level)
                player.Map().CompleteLevel(sector.mapSectorType, level, difficulty,
                                           CompletePveLevelAction::PERFECT_COMPLETION_TRESHOLD);
}

// Reaches the last level and leaves its reward unclaimed.
void ReachEndOfTrophyRoad(PlayerModel& player) {
    int experience = 0, last = 0;
    for (const TrophyRoadLevelConfig& level : player.Config().trophyRoadLevels) {
        experience = std::max(experience, level.experience);
        last = std::max(last, level.level);
    }
    TrophyRoadData& road = player.TrophyRoad();
    road.AddPlayerExperience(player, experience - road.currentPlayerExperience, kSource);
    for (int level = 1; level < last; ++level)
        // a refused reward was claimed with another level
        (void)ConsumeTrophyRoadItemRewardsAction(level, kSource).Execute(player, true);
}

void GiveEverything(PlayerModel& player) {
    Catalogue catalogue;
    const std::shared_ptr<StaticDataFiles> data = ReadGameData();
    AddGameData(catalogue, data);
    CompleteLessons(player);
    WinLevels(player, data->Get<MapStaticData>());
    GiveModules(player);
    BuildRobots(player);
    GiveArtifacts(player);
    ReachEndOfTrophyRoad(player);
    CompleteTowers(player);
    BuyEverything(player);
}

void PlaySeason(SeasonPassEventModel& season, PlayerModel& player) {
    if (season.welcomeScreenShown) return;
    season.ActivateEvent(player);
    int points = 0;
    const auto& chapters = season.EventContent()->chapters;
    for (int chapter = 0; chapter < chapters.Size(); ++chapter) {
        season.UnlockPremiumForChapter(chapter);
        for (const auto& stage : chapters[chapter]->stages) points += stage->pointsToComplete;
    }
    (void)season.AddPoints(player, points);
}

void PlayBoss(BossFightEventModel& boss, PlayerModel& player) {
    const BossFightRewardsConfig* const rewards = boss.FindRewardsConfig(player);
    if (!rewards) return;
    if (!boss.isPremiumUnlocked) {
        boss.AddTickets(player, kSource, 5);
        (void)boss.UnlockPremium(player);
        boss.SetTotalDamage(rewards->milestones.Last()->damageThreshold, *rewards);
    }
    // On the boss's last day, the game has claimed the rewards itself.
    boss.highestClaimedFreeMilestoneIndex = boss.highestClaimedPremiumMilestoneIndex = -1;
}

void PlayWeek(DayByDayEventModel& week, PlayerModel& player) {
    if (!week.startTimeForUser) week.SetEventStartedForUser(player);
    if (week.dayByDayXPAmount == 0)
        week.AddXPReward(player, week.Milestones().Last()->rewardAmountRequiredForClaim, kSource);
}

void PlayEvents(PlayerModel& player) {
    for (LiveOpsEventModelRoot* const event : EventsOf<LiveOpsEventModelRoot>(player)) {
        if (!event->IsInActivePhase()) continue;
        event->SetAcceptedOnClient(player.Now());
        if (auto* const season = dynamic_cast<SeasonPassEventModel*>(event)) PlaySeason(*season, player);
        if (auto* const boss = dynamic_cast<BossFightEventModel*>(event)) PlayBoss(*boss, player);
        if (auto* const week = dynamic_cast<DayByDayEventModel*>(event)) PlayWeek(*week, player);
        if (auto* const chest = dynamic_cast<TLEChestEventModel*>(event); chest && chest->keysAmount == 0)
            chest->AddKeys(player, kSource, 10);
    }
}

// Changes the saved game directly, without the rules by which players get things.
MemoryFiles EditSavedGame(MemoryFiles files, const LoadedConfig& config,
                          const std::function<void(PlayerModel&)>& change) {
    PlayerFile file(files, Accounts::FileNameOf(Accounts(files).Current()));
    SavedGame saved = file.Load().front();
    const Pass pass{.purpose = Purpose::Persisted, .version = kLogicVersion, .resolver = config.shared.get()};
    auto player = FromBytes<Poly<PlayerModelBase>>(saved.player.View(), pass);
    player->SetActiveConfig(config.shared);
    player->StartClock(saved.modelTime);
    change(AsPlayer(*player));
    saved.player = {ToBytes(player, pass)};
    const PlayerFile::Target next = file.Next();
    std::erase_if(files.all,
                  [](const auto& each) { return each.first.ends_with(".save") || each.first.ends_with(".copy"); });
    files.Write(next.file, ToFileBytes(saved, next.sequence));
    return files;
}

struct Day {
    UtcTime time;
    MemoryFiles files;
    std::set<std::string> events; // names of the running events
};

Day PlayDay(const MemoryFiles& files, UtcTime time, const LoadedConfig& config) {
    Day day{time, EditSavedGame(PlayerSession(files, time, config).Save(), config, &PlayEvents), {}};
    const auto& templates = dynamic_cast<const ServerGameConfig&>(*config.server);
    PlayerSession session(day.files, time, config);
    day.files = EditSavedGame(session.Save(), config, [](PlayerModel&) {}); // removes the older copy of the save
    const PlayerModel& player = *session.Player();
    std::vector<Belonging> events;
    for (const LiveOpsEventModelRoot* const event : EventsOf<LiveOpsEventModelRoot>(player))
        if (event->IsActiveForPlayer()) events.push_back({.event = ToText(event->id)});
    NameEvents(events, player, templates);
    for (const Belonging& event : events) day.events.insert(event.row);
    return day;
}

std::string ListBelongings(const Day& day, const LoadedConfig& config) {
    std::map<decltype(Belonging().Key()), std::pair<Belonging, std::array<std::int64_t, kLaterStarts.size()>>> all;
    const std::shared_ptr<const OperationsPlan> plan = PlanOf(config);
    for (std::size_t start = 0; start < kLaterStarts.size(); ++start) {
        PlayerSession session(day.files, day.time + kLaterStarts[start].later, config);
        std::vector<Belonging> belongings = BelongingsOf(*session.Player(), *plan);
        NameEvents(belongings, *session.Player(), dynamic_cast<const ServerGameConfig&>(*config.server));
        for (const Belonging& each : belongings) {
            auto& [belonging, amounts] = all[each.Key()];
            belonging = each;
            amounts[start] = each.amount;
        }
    }
    std::string list = "Table,Row,What,Event";
    for (const LaterStart& start : kLaterStarts) list += std::string(",") + start.name;
    for (const auto& [key, each] : all) {
        if (each.second[0] == 0) continue; // the player gets it only later
        const Belonging& belonging = each.first;
        list += Format("\n{0},{1},{2},{3}", belonging.table, belonging.row, belonging.what, belonging.event);
        for (const std::int64_t amount : each.second) list += "," + std::to_string(amount);
    }
    return list + "\n";
}

} // namespace

void RecreateOwner() {
    constexpr UtcTime kBirth = std::chrono::sys_days(std::chrono::January / 12 / 2026) + std::chrono::hours(12);
    constexpr int kDays = 60; // long enough for each event to come again
    const LoadedConfig config = LoadGameConfig();
    ConfigValidationResult tables;
    Mistakes losses(tables);
    FindLosses(config, losses);
    if (!losses.all.empty()) throw std::runtime_error("Tests/Data/Players/Owner stays unchanged: " + losses.all[0]);
    const std::filesystem::path folder = GameFile("Content").parent_path() / kOwnerFolder;
    std::filesystem::remove_all(folder);
    std::set<std::string> keptEvents;
    int moments = 0;
    const auto saveMoment = [&](const Day& day) {
        DiskFiles files(folder / std::to_string(++moments));
        for (const auto& [name, bytes] : day.files.all) files.Write(name, bytes);
        files.Write(kBelongingsFile, ListBelongings(day, config));
        keptEvents.insert(day.events.begin(), day.events.end());
    };
    MemoryFiles newcomer; // has accepted the privacy policy
    newcomer.Write("preferences.json", R"({"Consent.PrivacyPolicyVersion": 1})");
    Day today{kBirth, EditSavedGame(PlayerSession(newcomer, kBirth, config).Save(), config, &GiveEverything), {}};
    for (int day = 0; day < kDays; ++day) {
        Day next = PlayDay(today.files, today.time + std::chrono::days(1), config);
        const auto ends = [&](const auto& event) {
            return !keptEvents.contains(event) && !next.events.contains(event);
        };
        if (std::ranges::any_of(today.events, ends))
            saveMoment(today); // the last day of an event that no moment has yet
        today = std::move(next);
    }
}

} // namespace vettle
