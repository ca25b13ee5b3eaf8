/*
 * Plays the game without its screens: a simulated player changes the game's own player model,
 * mainly through its actions, and has his fights computed. The constructor leaves him where the
 * tutorial ends. From there either PlaySector takes him through one sector, waiting for energy, or
 * Visit lets him come back after an absence and play until his energy is gone. Both rely on
 * PlayOnce, which chooses between a new level and a fight for pay, and on Improve, which spends
 * the gains. The active config and the clock have to be set before the player model is
 * initialized.
 */
#include "Tests/App/SimulatedPlayer.h"

#include "App/GameConfiguration.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Model/PlayerProperties.h"
#include "Services/Map/LevelProvider.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/StaticData/GameData.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Battles/CampaignBattle.h"
#include "SharedCode/Battles/TowerBattle.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/Inventory/InventoryData.h"
#include "SharedCode/Inventory/ModuleSaveData.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/RobotModules.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadActions.h"
#include "SharedCode/Towers/TowerActions.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "SharedCode/Tutorial/TutorialStepState.h"

namespace vettle {
namespace {

constexpr EpochTime kStart{1'760'000'000'000};
constexpr ModelDuration kMinute{60'000};

} // namespace

const GameContent& GameContent::Get() {
    // Built on the first call and shared after that. The catalogue is static too, so it outlives
    // the lambda that fills it. The config must be there before the operations plan, which is read
    // against it; the dynamic_cast to a reference throws std::bad_cast if the server config is of
    // another type.
    static const GameContent content = [] {
        static Catalogue catalogue;
        const LoadedConfig loaded = LoadGameConfig();
        GameContent all;
        all.config = std::dynamic_pointer_cast<const SharedGameConfig>(loaded.shared);
        all.operations = ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")), *all.config,
                                            dynamic_cast<const ServerGameConfig&>(*loaded.server));
        all.data = ReadGameData();
        AddGameData(catalogue, all.data);
        return all;
    }();
    return content;
}

SimulatedPlayer::SimulatedPlayer(int seed) : _random(static_cast<unsigned>(seed)), _start(kStart) {
    SetActiveConfig(GameContent::Get().config);
    StartClock(kStart);
    GameInitializeNewPlayerModel(kStart, {.value = static_cast<std::uint64_t>(seed), .kind = 1}, "Rusty");
    for (const MainTutorialPhase phase : ValuesOf<MainTutorialPhase>())
        if (phase != MainTutorialPhase::None) Do(AddCompletedTutorialAction(ToName(phase)));
    Do(AssignCurrentMapSectorAction(MapSectorType::Junkyard));
    const TutorialStepRewardConfig& end = Config().tutorialStepRewards[MainTutorialPhase::Tutorial_Phase_7];
    const auto apply = [&] {
        if (TutorialStepStateUtils::Apply(*this, end, "first", "First") != ActionResult::Success)
            throw std::runtime_error("the tutorial does not end with a robot");
    };
    // Has to come before the levels, since they are won with the skeleton of the robot that it
    // gives.
    apply();
    WinTutorialLevels(end.completedPveLevels, end.robotSkeleton.Key());
    apply(); // what they cost and paid is in what the tutorial leaves him
}

void SimulatedPlayer::WinTutorialLevels(int count, const ModuleTemplateId& skeleton) {
    // No fight is computed: each level is started and at once finished as won with full stars. The
    // terms offer no pay for it.
    for (int level = 1; level <= count; ++level) {
        CampaignLevelTerms terms;
        terms.sectorType = MapSectorType::Junkyard;
        terms.levelIndex = level;
        terms.difficulty = LevelDifficulty::Easy;
        terms.rewardsOneStar = terms.rewardsTwoStars = terms.rewardsThreeStars = terms.rewardsDefeat = Empty;
        Do(StartPveBattleAction(terms, {skeleton}));
        Do(FinishPveBattleAction(true, SagaActiveBattle::MaxStars));
    }
}

const MapData& SimulatedPlayer::GetMapData() const { return const_cast<SimulatedPlayer*>(this)->Map(); }
double SimulatedPlayer::Days() const { return static_cast<double>((Now() - _start).milliseconds) / 86.4e6; }

// Returns the outcome and leaves a refusal to the caller. The loops that spend until nothing more
// is possible count on that, while Do turns a refusal into an exception, for steps that must
// succeed.
template <class Action> ActionOutcome SimulatedPlayer::Try(const Action& action) {
    return Poly<PlayerActionRoot>(action)->Run(*this, true);
}
template <class Action> void SimulatedPlayer::Do(const Action& action) {
    const ActionOutcome outcome = Try(action);
    if (outcome != ActionResult::Success)
        throw std::runtime_error(Format("he can't {0}: {1}", TypeName<Action>(), outcome.Name()));
}

void SimulatedPlayer::OpenLetters() {
    // Days count from 1 here and from 0 in the letters: after 2.4 days this is 3, which matches
    // letters of day 2. It must be set before the loop that compares with it. A dated letter is
    // missed if this method isn't called on its day.
    Stats().totalActiveDays = static_cast<int>(Days()) + 1;
    for (const PlannedMail& mail : GameContent::Get().operations->mails) {
        if (receivedBroadcastIds.Contains(mail.mailId) || !IsInAny(mail.segments, *this)) continue;
        if (mail.day && Stats().totalActiveDays != *mail.day + 1) continue;
        receivedBroadcastIds.Add(mail.mailId);
        for (const Poly<PlayerReward>& reward : mail.attachments)
            reward->Consume(*this, RewardSource{.source = "mail"});
    }
}

RobotContainers SimulatedPlayer::Squad() const {
    auto& self = const_cast<SimulatedPlayer&>(*this);
    RobotContainers squad;
    for (const auto& robot : self.Robots().robots) {
        std::vector<ModuleSaveData> modules;
        for (const ModuleSaveData* module : RobotModuleEquipUtils::GetCurrentModules(self, *robot))
            modules.push_back(*module);
        // Only the first three robots fight, in the order of the list, and TotalPower counts the
        // same three.
        if (squad.size() < 3) squad.push_back(CreateRobot(modules, Config()));
    }
    return squad;
}

int SimulatedPlayer::TotalPower() const {
    int power = 0;
    for (const auto& robot : Squad()) power += robot->GetTotalPower();
    return power;
}

// Every skeleton that he owns becomes a robot.
void SimulatedPlayer::BuildRobots() {
    List<ModuleTemplateId> skeletons = Empty;
    for (const auto& module : Inventory().modules)
        if (module->Type() == ModuleType::Skeleton) skeletons.Add(module->TemplateId());
    for (const ModuleTemplateId& skeleton : skeletons) {
        const bool isUsed =
            std::ranges::any_of(Robots().robots, [&](const auto& robot) { return robot->IsModuleAttached(skeleton); });
        if (isUsed || Robots().robots.Size() >= 3) continue;
        const Text id = skeleton.AsText();
        Do(CreateRobotAction(id, id, skeleton));
        // The slot is worked out after the robot has been made: the second robot brings the size
        // to 2 and takes slot 1.
        Do(AddRobotToSquadAction(id, Robots().robots.Size() - 1, GameConfig::DefaultSquadIndex));
    }
}

// The best of each kind goes to the first robot, the next to the second, as far as their energy lasts.
void SimulatedPlayer::Equip() {
    BuildRobots();
    std::set<std::string> used;
    for (const auto& robot : Robots().robots) {
        List<ModuleTemplateId> worn = Empty;
        // The skeleton's energy is the budget, and a module that uses energy has a negative
        // amount. From 10, a module of -6 leaves 4, after which one of -5 no longer fits but one
        // of -4 does. Slots earlier in BodySlotTypes have the first claim.
        int energy = Inventory()
                         .FindModule(robot->skeletonModuleId)
                         ->sharedData->GetEnergy(Inventory().FindModule(robot->skeletonModuleId)->rank);
        for (const ModuleType slot : RobotSaveData::BodySlotTypes) {
            const ModuleSaveData* best = nullptr;
            // A rarity step weighs as much as 4 levels and a rank as much as 2: rarity 2, level 5
            // and rank 1 make (8 + 5) * 10 + 20 = 150. On a tie the module found first stays.
            const auto worth = [](const ModuleSaveData& module) {
                return (static_cast<int>(module.sharedData->rarity) * 4 + module.level) * 10 + module.rank * 20;
            };
            for (const auto& module : Inventory().modules)
                if (module->Type() == slot && !used.contains(module->TemplateId().AsText().String()) &&
                    energy + module->sharedData->GetEnergy(module->rank) >= 0 &&
                    (!best || worth(*module) > worth(*best)))
                    best = &*module;
            if (!best) continue;
            energy += best->sharedData->GetEnergy(best->rank);
            used.insert(best->TemplateId().AsText().String());
            worn.Add(best->TemplateId());
        }
        Do(SetRobotModulesAction(robot->id, worn));
    }
}

// The pointers must lead to the saved modules themselves, not to copies: RankUpOnce compares them
// with addresses in the inventory.
std::vector<const ModuleSaveData*> SimulatedPlayer::WornModules() {
    std::vector<const ModuleSaveData*> worn;
    for (const auto& robot : Robots().robots)
        for (const ModuleSaveData* module : RobotModuleEquipUtils::GetCurrentModules(*this, *robot))
            worn.push_back(module);
    return worn;
}

// The cheapest step of what his robots wear, and once none is left, of what lies on the shelf.
bool SimulatedPlayer::LevelUpOnce() {
    const ModuleSaveData* cheapest = nullptr;
    int least = 0;
    const auto consider = [&](const ModuleSaveData& module) {
        const auto* const rank = Config().ranksRarity.Find({module.sharedData->rarity, module.rank});
        if (!module.sharedData->HasLevelUpPrice(module.level) || (rank && module.level >= rank->levelLimit)) return;
        const int price = module.sharedData->GetLevelUpPrice(module.level)[0].amount;
        if (!cheapest || price < least) {
            cheapest = &module;
            least = price;
        }
    };
    for (const ModuleSaveData* module : WornModules()) consider(*module);
    // The shelf has its turn only when no worn module has a step left. If the cheapest worn step
    // is refused, the result is false and nothing is spent on the shelf instead.
    if (!cheapest)
        for (const auto& module : Inventory().modules) consider(*module);
    return cheapest && Try(LevelUpModuleAction(cheapest->TemplateId())) == ActionResult::Success;
}

// Null: he has nothing to give for it.
const BlueprintSaveData* SimulatedPlayer::FindForRecipe(const ModuleSaveData& module,
                                                        const RecipeCondition& condition) {
    for (const auto& blueprint : Inventory().blueprints) {
        // One pile must cover the whole amount: 3 of one blueprint and 2 of another don't make 5.
        if (blueprint->count < condition.amount) continue;
        const bool isOwn = blueprint->templateId == module.TemplateId().AsText();
        if (condition.type == RecipeConditionType::SameModule) {
            if (isOwn) return &*blueprint;
            continue;
        }
        // The module's own blueprints don't count here, nor do those for which the inventory finds
        // no module. Rarity and type must match, and the element as well unless the condition is
        // RarityType.
        const ModuleSaveData* const other = isOwn ? nullptr : Inventory().FindModule(blueprint->templateId);
        if (other && other->sharedData->rarity == condition.rarity && other->Type() == module.Type() &&
            (condition.type == RecipeConditionType::RarityType ||
             other->sharedData->element == module.sharedData->element))
            return &*blueprint;
    }
    return nullptr;
}

// What costs blueprints of other modules only for what he wears.
bool SimulatedPlayer::RankUpOnce() {
    const std::vector<const ModuleSaveData*> worn = WornModules();
    for (const auto& module : Inventory().modules) {
        const auto* const rank = Config().ranksRarity.Find({module->sharedData->rarity, module->rank});
        if (!rank || rank->recipeCondition.IsEmpty() ||
            (rank->recipeCondition.Size() > 1 && std::ranges::find(worn, &*module) == worn.end()))
            continue;
        const bool isPossible = std::ranges::all_of(
            rank->recipeCondition, [&](const auto& condition) { return FindForRecipe(*module, *condition); });
        if (!isPossible) continue;
        std::map<std::string, int> given;
        // Two conditions may choose the same pile; their amounts are added up then, so 2 and 3
        // become one entry of 5.
        for (const auto& condition : rank->recipeCondition)
            given[FindForRecipe(*module, *condition)->templateId.String()] += condition->amount;
        List<Owned<BlueprintSaveData>> blueprints;
        for (const auto& [id, count] : given) blueprints.Add(BlueprintSaveData{Text(id), count});
        // Back at once after a success, since the action changes what the loop and the pointers
        // refer to; Improve calls again until the answer is false. A refusal moves on to the next
        // module.
        if (Try(RankUpModuleAction(module->TemplateId(), blueprints)) == ActionResult::Success) return true;
    }
    return false;
}

// The order matters: letters bring in their rewards first, ranks count in what Equip finds best,
// and LevelUpOnce prefers what is worn, so it follows Equip. True means that the squad has grown
// stronger, not merely that something was bought.
bool SimulatedPlayer::Improve() {
    const int before = TotalPower();
    OpenLetters();
    while (RankUpOnce()) {
    }
    Equip();
    while (LevelUpOnce()) {
    }
    return TotalPower() > before;
}

bool SimulatedPlayer::HasEnergy() { return Config().globalOptions.sagaChallengePrice->IsEnough(*this); }

bool SimulatedPlayer::WaitForEnergy() {
    // Waits an hour at most, a minute at a time, with a tick after each so that energy can come
    // in. The minutes are booked on the level that he is waiting to play.
    for (int minute = 0; !HasEnergy() && minute < 60; ++minute) {
        StartClock(Now() + kMinute);
        GameTick();
        ++story[{GetCurrentMapType(), GetCurrentMaxUnlockedLevel() + 1}].minutes;
    }
    return HasEnergy();
}

// Only computes and counts the fight; the caller starts the battle beforehand and reports the
// result with the matching finish action.
SimulatedFight SimulatedPlayer::FightOut(const LevelContainer& level) {
    // Both numbers come from the player's own generator, seeded in the constructor. The braces
    // below fix the order in which they are drawn; function arguments in parentheses wouldn't.
    const auto seed = [this] { return static_cast<std::int32_t>(_random()); };
    const SimulatedFight fight = SimulateFight(Squad(), level, Config(), {seed(), seed()});
    StartClock(Now() + kMinute + kMinute); // which the fight and its screens take
    GameTick();
    ++fights;
    defeats += !fight.IsWon();
    return fight;
}

bool SimulatedPlayer::Fight(int levelIndex) {
    const MapSectorType sector = GetCurrentMapType();
    const LevelStaticData& data =
        *GameContent::Get().data->Find<LevelStaticData>(Format("{0}_{1}", sector, levelIndex));
    const LevelContainer level = ToLevelContainer(data, GetCurrentMapDifficulty());
    // Worked out before the battle is finished, because a victory ends the first completion that
    // this asks about.
    const List<Poly<PlayerReward>> pay =
        ToMetaRewards(CalculateRewards(level.rewardsForWin, IsFirstCompletion(levelIndex)));
    CampaignLevelTerms terms;
    terms.sectorType = sector;
    terms.levelIndex = levelIndex;
    terms.difficulty = GetCurrentMapDifficulty();
    terms.rewardsOneStar = terms.rewardsTwoStars = terms.rewardsThreeStars = pay;
    terms.rewardsDefeat = ToMetaRewards(CalculateDefeatRewards(level.rewardsForDefeat));
    terms.opponentPower = level.power;
    List<ModuleTemplateId> skeletons = Empty;
    for (const auto& robot : Robots().robots)
        if (skeletons.Size() < 3) skeletons.Add(robot->skeletonModuleId);
    const ActionOutcome started = StartPveBattleAction(terms, skeletons).Execute(*this, true);
    if (started != ActionResult::Success) throw std::runtime_error(std::string("no battle: ") + started.Name());

    // Read before and after the finish, so that the difference is what this fight added: from 9 to
    // 12, the milestones crossed by the last 3 are claimed.
    const int before = GetCurrentMapTotalProgress(terms.difficulty);
    const SimulatedFight fight = FightOut(level);
    // A victory is reported with at least 1 star, even if the simulation gives 0; a defeat has 0.
    Do(FinishPveBattleAction(fight.IsWon(), fight.IsWon() ? std::max(1, fight.stars) : 0));
    const int after = GetCurrentMapTotalProgress(terms.difficulty);
    for (const MilestoneReward* milestone :
         GetCrossedMilestones(*GetMilestones(sector, terms.difficulty), after, after - before)) {
        List<Poly<PlayerReward>> rewards = Empty;
        for (const CurrencyData& reward : milestone->rewards) rewards.Add(ToMetaReward(reward.type, reward.amount));
        Do(ClaimMapProgressRewardAction(rewards, RewardSource{.source = "map_rewards"}));
    }
    return fight.IsWon();
}

// The one that pays best of those that he has won.
int SimulatedPlayer::LevelToRepeat() const { return GetCurrentMaxUnlockedLevel(); }

// The result goes back in as hasLost at the next call. Say he loses level 7: the call returns
// true. The next one improves him; if that brings no power, he climbs a tower or repeats level 6
// and the call returns false, so the one after that tries level 7 again.
bool SimulatedPlayer::PlayOnce(bool hasLost) {
    const int next = GetCurrentMaxUnlockedLevel() + 1;
    LevelStory& level = story[{GetCurrentMapType(), next}];
    if (hasLost && !Improve() && next > 1) { // no stronger than before: for pay
        if (!ClimbTower()) Fight(LevelToRepeat());
        Improve();
        return false;
    }
    ++level.attempts;
    const int power = TotalPower();
    if (!Fight(next)) {
        ++level.defeats;
        return true;
    }
    level.power = power;
    level.stars = GetCurrentMapLevelProgress(GetCurrentMapDifficulty(), next);
    Improve();
    return false;
}

// True once the last level asked for, capped at the sector's size, is won; false if the difficulty
// is locked, the days are over or an hour of waiting brings too little energy. maxDays counts from
// the start of his life, not from this call.
bool SimulatedPlayer::PlaySector(MapSectorType sector, int maxDays, int lastLevel, LevelDifficulty difficulty) {
    Do(AssignCurrentMapSectorAction(sector));
    if (!IsDifficultyUnlocked(difficulty)) return false;
    if (GetCurrentMapDifficulty() != difficulty) Do(AssignLocationDifficultyAction(sector, difficulty));
    const int last = std::min(lastLevel, GetSectorStaticInfo(sector)->maxLevels);
    bool hasLost = false;
    Improve();
    while (GetCurrentMaxUnlockedLevel() < last) {
        if (Days() > maxDays) return false;
        if (!WaitForEnergy()) {
            ++stepsMissing;
            return false;
        }
        hasLost = PlayOnce(hasLost);
    }
    return true;
}

// A month

void SimulatedPlayer::CollectTrophyRoad() {
    // Starts at 1 each time and skips what is claimed, so several levels gained at once are all
    // paid out.
    for (int level = 1; level <= TrophyRoad().playerLevel; ++level) {
        const TrophyRoadLevelConfig* const row = Config().trophyRoadLevels.Find(level);
        if (row && !TrophyRoad().GetIsClaimedReward(*row, *this))
            Do(ConsumeTrophyRoadItemRewardsAction(level, RewardSource{.source = "trophy_road"}));
    }
}

void SimulatedPlayer::CollectIdleIncome() {
    if (!IdleIncome().isUnlocked) return;
    if (!IdleIncome().featureUnlockRewardGranted) Do(ClaimIdleIncomeUnlockRewardAction());
    if (!IdleIncome().unclaimedRewards.IsEmpty()) Do(IdleIncomeClaimRewardAction());
    if (GetIdleIncomeLevel(*this) > 0 &&
        IdleIncome().IsAvailableFreeMaximumPassiveIdleIncome(Config().idleIncomeConfig, Now()))
        Do(IdleIncomeDropMaximumPassiveIncomeFreeAction());
}

// The free one of the day, and ten at once as soon as his Vuvo pay for the keys that are missing.
void SimulatedPlayer::OpenChests() {
    const GachaChestsConfig& config = Config().gachaChestsConfig;
    if (GachaChests().IsAvailableFreeDrop(Now(), config.gachaChestFreePeriodHours))
        Do(GachaChestBluePrintRewardsFreeAction());
    const int needed = config.gachaChestX2Price->amount;
    const ResourceConversionAction buyKeys(CurrencyMetaResource(CurrenciesType::PrintKey), needed);
    // Keys are spent first; buying is tried only when they fall short. The loop ends when the
    // purchase is refused, and counts on each draw using up keys.
    while (Currencies().IsEnough(CurrenciesType::PrintKey, needed) || Try(buyKeys) == ActionResult::Success)
        Do(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX2));
}

// Improve comes last so that it can spend what the steps before it have brought in.
void SimulatedPlayer::Collect() {
    CollectTrophyRoad();
    CollectIdleIncome();
    for (const Owned<TowerSaveData>& tower : Towers().towers)
        if (tower->isUnlocked && !tower->featureUnlockRewardGranted) Do(ClaimTowerUnlockRewardAction(tower->towerId));
    OpenChests();
    Improve();
}

// Turns a tower room into the form that FightOut takes for campaign levels, so both kinds of fight
// are computed in the same way.
static LevelContainer ToLevel(const ITowerRoomConfig& room) {
    LevelContainer level;
    level.power = room.power;
    level.waves = Empty;
    for (const Owned<TowerWave>& wave : room.waves) {
        LevelWaveStaticData enemies;
        for (const Owned<TowerEnemy>& enemy : wave->enemies) {
            if (!enemy) continue;
            const Text& id = enemy->templateValue.Key();
            UnitLevelData entry{.unit = {}, .level = enemy->level, .elementType = enemy->element};
            static_cast<ConfigRefBase&>(entry.unit) =
                ConfigRefBase(id, GameContent::Get().data->Find<EnemyStaticData>(id.String()));
            enemies.entities.Add(entry);
        }
        level.waves.Add(std::move(enemies));
    }
    return level;
}

// Takes the first open, unfinished tower whose room isn't above his strength: with a total power
// of 480 a room of 500 is passed over. True means that he fought, whether he won or not; false
// lets the caller find him another fight.
bool SimulatedPlayer::ClimbTower() {
    for (const TowerConfig* tower : GetTowers(Config())) {
        const TowerId& id = tower->towerId;
        if (!GetTowerAvailability(*this, id).isUnlocked || IsTowerCompleted(*this, id)) continue;
        const int index = GetCurrentTowerRoom(*this, id);
        const ITowerRoomConfig& room = *FindTowerRoom(Config(), id, index);
        if (room.power > TotalPower()) continue;
        List<ModuleTemplateId> skeletons = Empty;
        for (const auto& robot : Robots().robots) skeletons.Add(robot->skeletonModuleId);
        Do(StartTowerBattleAction(id, room.RoomIdValue(), skeletons));
        Do(FinishTowerBattleAction(FightOut(ToLevel(room)).IsWon()));
        return true;
    }
    return false;
}

// The whole map at one difficulty, then at the next.
bool SimulatedPlayer::GoWhereALevelIsLeft() {
    // A sector counts as done at a difficulty once its last level is won. This merely sets the
    // current sector and difficulty, in which PlayOnce then plays.
    for (const LevelDifficulty difficulty : {LevelDifficulty::Easy, LevelDifficulty::Normal, LevelDifficulty::Hard})
        for (const MapSectorStaticData& sector : GetMapStaticData().sectors) {
            const MapSectorType type = sector.mapSectorType;
            if (!IsPreviousEpisodeCompleted(type) || !IsDifficultyUnlocked(difficulty, type) ||
                GetMapLevelProgress(type, difficulty, sector.maxLevels) > 0)
                continue;
            if (GetCurrentMapType() != type) Do(AssignCurrentMapSectorAction(type));
            if (GetCurrentMapDifficulty() != difficulty) Do(AssignLocationDifficultyAction(type, difficulty));
            return true;
        }
    return false;
}

void SimulatedPlayer::Visit(ModelDuration absence) {
    StartClock(Now() + absence);
    for (int tick = 0; tick < 100; ++tick) GameTick(); // each refills a step of what has come in
    Collect();
    // Each fight is followed by Collect, so its gains are in use for the next. A defeat is
    // forgotten between visits, and each begins with a fresh try. With no level left he climbs a
    // tower, or repeats a level if no tower suits him.
    for (bool hasLost = false; HasEnergy(); Collect())
        if (GoWhereALevelIsLeft())
            hasLost = PlayOnce(hasLost);
        else if (!ClimbTower())
            Fight(LevelToRepeat());
}

int SimulatedPlayer::LevelsWon() const {
    int won = 0;
    for (const MapSectorStaticData& sector : GetMapStaticData().sectors)
        for (const LevelDifficulty difficulty : {LevelDifficulty::Easy, LevelDifficulty::Normal, LevelDifficulty::Hard})
            for (int level = 1; level <= sector.maxLevels; ++level)
                won += GetMapLevelProgress(sector.mapSectorType, difficulty, level) > 0;
    return won;
}

int SimulatedPlayer::TowerRoomsWon() const {
    int won = 0;
    // The index counts from 0: a last completed room 4 means 5 rooms, and -1 adds nothing.
    for (const Owned<TowerSaveData>& tower : const_cast<SimulatedPlayer*>(this)->Towers().towers)
        won += tower->lastCompletedRoomIndex + 1;
    return won;
}

} // namespace vettle
