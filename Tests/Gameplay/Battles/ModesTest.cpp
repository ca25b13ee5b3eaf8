// Battles that report to a player's model.
#include "Gameplay/Battles/BossFightBattle.h"
#include "Gameplay/Battles/PVEBattle.h"
#include "Gameplay/Battles/SkillExecution.h"
#include "Gameplay/Battles/TowerBattle.h"
#include "Gameplay/Battles/TutorialBattle.h"
#include "Services/Battles/IBossFightService.h"
#include "Services/Battles/ITowerService.h"
#include "Services/Robots/AbilityContainer.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Tasks/BattleReports.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/Towers/TowerMessages.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "Tests/Gameplay/Battles/Fights.h"
#include "Tests/Services/TestBackend.h"

namespace vettle {
namespace {

struct ListeningBackend : TestBackend {
    ListeningBackend() { health = ConnectionHealthType::Healthy; }
    ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>& action) override {
        if (health == ConnectionHealthType::NotConnected) return PlatformResult::UnknownError;
        if (const auto* won = action.As<ReportBattleWonTaskUpdateDataAction>()) victories.push_back(*won);
        if (action.As<ReportBattleEnemyKilledTaskUpdateDataAction>()) ++kills;
        if (const auto* used = action.As<ReportBattleAbilityUsedTaskUpdateDataAction>())
            deeds += used->battleHealAbilityUsed ? "heal, " : used->battleAttackAbilityUsed ? "attack, " : "";
        if (const auto* dealt = action.As<ReportBattleDamageDealtTaskUpdateDataAction>())
            deeds += Format("{0} damage, {1} by crit, {2} by element, ", dealt->battleDamageDealt.damage,
                            dealt->battleDamageDealtByCrit ? dealt->battleDamageDealtByCrit->damage : 0,
                            dealt->battleDamageDealtByElement ? dealt->battleDamageDealtByElement->damage : 0);
        if (const auto* healed = action.As<ReportBattleHPHealedTaskUpdateDataAction>())
            deeds += Format("{0} healed", healed->battleHPHealed.healedAmount);
        const ActionOutcome outcome = TestBackend::ExecuteAction(action);
        EXPECT_EQ(outcome, ActionResult::Success);
        return outcome;
    }
    std::vector<ReportBattleWonTaskUpdateDataAction> victories;
    int kills = 0;
    std::string deeds; // as reported to the tasks
};

struct Tower : ITowerService {
    std::optional<TowerSelection> TryGetCurrentSelection() const override { return TowerSelection{"General", 0}; }
    std::optional<int> TryGetChallengeRoomNumber() const override { return 1; }
    void ApplyRoomCompletion(const TowerRoomCompletedMessage& completed) override { rooms.push_back(completed); }
    std::vector<TowerRoomCompletedMessage> rooms;
};

struct BossEvent : IBossFightService {
    std::optional<ModelGuid> GetCurrentEventId() const override { return id; }
    std::optional<LevelWaveStaticData> TryCreateWave(int) const override { return wave; }
    void SetLastBattleResult(const BossFightBattleResultData& data) override { results.push_back(data); }
    ModelGuid id{5, 6};
    LevelWaveStaticData wave;
    std::vector<BossFightBattleResultData> results;
};

struct ModesTest : Fights {
    ModesTest() {
        static const LoadedConfig config = LoadGameConfig();
        PlayerModel& player = backend.StartSession();
        player.SetActiveConfig(config.shared);
        player.StartClock(EpochTime(1'700'000'000'000));
        player.GameInitializeNewPlayerModel(player.Now(), {}, "Rusty");
        player.Messages().ConnectTo(&hub);
        for (const auto& robot : squad) {
            const ModuleTemplateId& skeleton = robot->skeletonModule->TemplateId();
            player.Inventory().AddModule(player, skeleton, 1, CheatRewardSource);
            player.Robots().robots.Add(RobotSaveData(skeleton.AsText(), skeleton));
            skeletons.Add(skeleton);
        }
    }

    template <class BattleClass>
    std::shared_ptr<BattleClass> Create(LevelContainer level, LevelModes mode, bool isOurFirstMove = false) {
        const auto battle = std::make_shared<BattleClass>(
            BattleSurroundings{.events = events,
                               .config = Config(),
                               .selectedRobots = squad,
                               .presentation = presentation,
                               .backend = &backend,
                               .hub = &hub,
                               .towers = &tower,
                               .bossFight = &bossFight},
            std::move(level), BattleStartParams{Config().battleModesConfig[mode], 3, isOurFirstMove});
        battle->Initialize();
        return battle;
    }
    void PlaceRobots(Battle& battle) {
        for (int i = 0; i < std::ssize(squad); ++i)
            events.Raise(EventType::OnSelectUnit{.state = true, .id = squad[i]->Id(), .index = i});
        battle.enemy->SpawnWave();
    }
    void Fight(Battle& battle) {
        PlaceRobots(battle);
        battle.autoplay.isUnlocked = true;
        events.Raise(EventType::OnAutobattleUpdate{.isOn = true});
        events.Raise(EventType::OnStartBattle{});
    }

    // The rewards are 1, 2 or 3 Vettle for the stars, and 4 for a defeat.
    std::shared_ptr<PVEBattle> StartCampaignBattle() {
        const auto vettle = [](int amount) {
            return List<Poly<PlayerReward>>{CurrencyReward(CurrenciesType::Vettle, amount)};
        };
        (void)backend.ExecuteAction(UpdateCurrencyAction(CurrenciesType::Battergy, 50, true, 0));
        const auto battle = Create<PVEBattle>(Level("Junkyard_4"), LevelModes::PVE, true);
        battle->SetBattlePlan(vettle(1), vettle(2), vettle(3), vettle(4), 0);
        EXPECT_TRUE(battle->TryStartBattle());
        PlaceRobots(*battle);
        events.Raise(EventType::OnStartBattle{});
        return battle;
    }

    RobotContainers squad = Squad(20); // fast enough to make the first move
    List<ModuleTemplateId> skeletons = Empty;
    std::shared_ptr<BattlePresentation> presentation = std::make_shared<BattlePresentation>();
    ListeningBackend backend;
    ProgressionEventHub hub;
    EventService events;
    Tower tower;
    BossEvent bossFight;
};

// One battle object serves all rooms, and must be reset after each.
TEST_F(ModesTest, TowerBattleStartsFreshInEachRoom) {
    const auto battle = Create<TowerBattle>(Level("Junkyard_4"), LevelModes::Tower);
    int results = 0;
    events.On<EventType::OnVictory>().Add([&](const auto&) { ++results; });
    int enemies = 0, fallen = 0;
    for (const LevelWaveStaticData& wave : battle->level.waves) enemies += wave.entities.Size();
    battle->onRobotDestroyed.Add([&](const UnitPtr&) { // disconnects until the last enemy has fallen
        backend.health = ++fallen % enemies ? ConnectionHealthType::NotConnected : ConnectionHealthType::Healthy;
    });
    events.Raise(EventType::OnSelectUnit{.state = true, .id = squad[0]->Id(), .index = 0});
    battle->player.RemoveDestroyed(battle->player.units.front()); // a loss in an earlier room
    for (int room = 1; room <= 2; ++room) {
        (void)backend.ExecuteAction(UpdateCurrencyAction(CurrenciesType::Battergy, 5, true, 0));
        ASSERT_EQ(backend.ExecuteAction(StartTowerBattleAction("General", room, skeletons)), ActionResult::Success);
        Fight(*battle);
        EXPECT_EQ(results, room);
        EXPECT_FALSE(battle->autoplay.isEnabledInCurrentBattle);
        EXPECT_TRUE(battle->player.units.empty());
        EXPECT_TRUE(battle->enemy->units.empty());
    }
    ASSERT_EQ(tower.rooms.size(), 2u);
    EXPECT_EQ(tower.rooms[1].roomIndex, 1);
    // The report for missions needs the robots, so it must be created before they are removed.
    ASSERT_EQ(backend.victories.size(), 2u);
    for (const auto& victory : backend.victories) {
        EXPECT_EQ(victory.battleWon.gameMode, GameMode::TowerGeneral);
        EXPECT_EQ(victory.battleWon.robotsCountUsed, RobotsCount::Three);
        EXPECT_TRUE(victory.battleWonWithNoRobotsLost);
    }
    EXPECT_EQ(backend.kills, 2 * enemies);

    LevelContainer next = Level("Junkyard_4");
    next.waves.First().entities.RemoveAt(0);
    for (const LevelContainer& room : {Level("Junkyard_4"), next}) battle->EnterRoom(room);
    EXPECT_EQ(std::ssize(battle->enemy->units), next.waves.First().entities.Size());
}

// If the player leaves a fight during a blow, the next choice of robots and the next fight must work normally.
TEST_F(ModesTest, NextFightWorksAfterThePlayerHasLeftOne) {
    struct EndlessBlow : BattlePresentation {
        Task<> ShowSkillAsync(SkillPresentation) override { return never.Result(); }
        Completion<> never;
    };
    presentation = std::make_shared<EndlessBlow>();
    const auto battle = Create<TowerBattle>(Level("Junkyard_4"), LevelModes::Tower, true);
    const auto placeFighters = [&] {
        for (int i = 0; i < std::ssize(squad); ++i)
            events.Raise(EventType::OnSelectUnit{.state = true, .id = squad[i]->Id(), .index = i});
        battle->enemy->SpawnWave();
    };
    const auto chooseAttack = [&] {
        for (const auto& skill : battle->currentRobot->container->GetSkills())
            if (skill->Config().skillType == SkillType::Attack) return battle->SelectAbility(skill);
    };
    for (const bool isInBlow : {false, true, false}) {
        SCOPED_TRACE(isInBlow);
        (void)backend.ExecuteAction(UpdateCurrencyAction(CurrenciesType::Battergy, 5, true, 0));
        ASSERT_EQ(backend.ExecuteAction(StartTowerBattleAction("General", 1, skeletons)), ActionResult::Success);
        placeFighters();
        battle->ClickUnit(battle->enemy->units.front()); // while robots are chosen
        events.Raise(EventType::OnStartBattle{});
        ASSERT_TRUE(battle->IsPlayersTurn());
        const int moves = battle->MovesMade();
        chooseAttack();
        if (isInBlow) battle->ClickUnit(battle->enemy->units.front());
        EXPECT_EQ(battle->MovesMade(), moves + (isInBlow ? 1 : 0));
        battle->FinishStartedBattle(battle->GetLeaveBattleResult());
        EXPECT_TRUE(battle->isCanTakeAction);
    }
}

// The player can close the game during a fight. This must not decide it.
TEST_F(ModesTest, CampaignFightIsDecidedByItsResultOnly) {
    struct Case {
        BattleEndResult end;
        int vettle;
        bool isDecided;
        bool hasLostRobot = false;
    };
    for (const Case& c : {Case{BattleEndResult::LeftGame, 0, false}, Case{BattleEndResult::Victory, 3, true},
                          Case{BattleEndResult::Victory, 2, true, true}, Case{BattleEndResult::Defeat, 4, true}}) {
        SCOPED_TRACE(ToName(c.end));
        const auto battle = StartCampaignBattle();
        const PlayerModel& player = backend.Player();
        const int before = player.Currencies().GetAmount(CurrenciesType::Vettle);
        if (c.hasLostRobot) battle->player.RemoveDestroyed(battle->player.units.front());
        if (c.end == BattleEndResult::LeftGame)
            battle->OnApplicationQuit();
        else
            battle->FinishStartedBattle(c.end);
        EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle) - before, c.vettle);
        EXPECT_EQ(player.battleData->activeBattle.IsNull(), c.isDecided);
        battle->Dispose();
    }
}

TEST_F(ModesTest, OnlyThePlayersDeedsCountForTasks) {
    const auto battle = StartCampaignBattle();
    const Unit& target = *battle->enemy->units.front();
    const DamageResult hit{.finalDamage = {.totalDamage = 12.9f, .elementDamage = 2.5f, .critDamage = 3.5f},
                           .isCrit = true,
                           .elementBonusMultiplier = 1.25f,
                           .elementType = ElementType::Fire};
    backend.deeds.clear();
    for (const Team side : {Team::Enemy, Team::Player}) {
        const BattleTeam& team = battle->TeamOf(side);
        for (const SkillType type : {SkillType::Heal, SkillType::Attack}) {
            AbilityConfig ability;
            ability.skillType = type;
            battle->reporter.ReportAbilityUsed(team, ability, &target);
        }
        battle->reporter.ReportAttackDamageDealt(team, target, hit, nullptr);
        battle->reporter.ReportHPHealed(team, 7.9f, nullptr);
    }
    EXPECT_EQ(backend.deeds, "heal, attack, 12 damage, 3 by crit, 2 by element, 7 healed");
}

TEST_F(ModesTest, VictoryCountsForTheTasksThatItFulfils) {
    struct Case {
        const char* name;
        bool isWounded, hasLostRobot, hasHealed;
        bool withNoRobotsLost, withFullHp, withNoHeal;
    };
    for (const Case& c : {Case{"unharmed", false, false, false, true, true, true},
                          Case{"wounded", true, false, false, true, false, true},
                          Case{"one robot lost", false, true, false, false, false, true},
                          Case{"healed", false, false, true, true, true, false}}) {
        SCOPED_TRACE(c.name);
        const auto battle = StartCampaignBattle();
        AbilityConfig heal;
        heal.skillType = SkillType::Heal;
        battle->reporter.ReportAbilityUsed(*battle->enemy, heal, nullptr); // by the other side
        if (c.isWounded) battle->player.units.front()->hp.TakeDamage(1);
        if (c.hasLostRobot) battle->player.RemoveDestroyed(battle->player.units.front());
        if (c.hasHealed) battle->reporter.ReportAbilityUsed(battle->player, heal, nullptr);
        battle->FinishStartedBattle(BattleEndResult::Victory);
        const auto& victory = backend.victories.back();
        EXPECT_EQ(victory.battleWon.gameMode, GameMode::Saga);
        EXPECT_EQ(victory.battleWon.robotsCountUsed, RobotsCount::Three);
        EXPECT_EQ(victory.battleWonWithNoRobotsLost.has_value(), c.withNoRobotsLost);
        EXPECT_EQ(victory.battleWonWithAllRobotsFullHp.has_value(), c.withFullHp);
        EXPECT_EQ(victory.battleWonWithNoHealUsed.has_value(), c.withNoHeal);
        battle->Dispose();
    }
}

TEST_F(ModesTest, SkippedVictoryCountsOnlyAsAVictory) {
    const auto battle = Create<PVEBattle>(Level("Junkyard_4"), LevelModes::PVE);
    PlaceRobots(*battle);
    events.Raise(EventType::OnStartBattle{.isSkipped = true});
    battle->Skip(true, {});
    ASSERT_EQ(backend.victories.size(), 1u);
    EXPECT_EQ(backend.victories[0].battleWon.robotsCountUsed, RobotsCount::Any);
    EXPECT_FALSE(backend.victories[0].battleWonWithNoRobotsLost);
    EXPECT_FALSE(backend.victories[0].battleWonWithNoHealUsed);
}

// While the player chooses robots, the enemies of later waves can be looked at.
TEST_F(ModesTest, FightBeginsWithTheFirstWave) {
    LevelContainer level = Level("Junkyard_4");
    level.waves = {level.waves.First(), level.waves.First()};
    const auto battle = Create<PVEBattle>(level, LevelModes::PVE, true);
    PlaceRobots(*battle);
    battle->enemy->PreviewNextWave();
    EXPECT_EQ(battle->enemy->WaveIndex(), 1);
    events.Raise(EventType::OnStartBattle{});
    EXPECT_EQ(battle->enemy->WaveIndex(), 0);
}

// Each boss is stronger than the one before. The rules must accept the exact damage.
TEST_F(ModesTest, BossFightLastsUntilTheSquadIsDefeated) {
    BossFightEventContent content;
    content.bossNpcTemplateId = "junk_baron";
    content.bossElement = ElementType::Earth;
    content.rewardsConfig = "giga_press";
    content.baseBossLevel = 2;
    content.entryTicketCost = 1;
    content.arenaPassiveEffectId = "toxic";
    content.arenaPassiveEffectBaseLevel = 1;
    BossFightWaveScalingPercents growth;
    growth.waveHealthScalingPercent = growth.waveAttackScalingPercent = 40;
    content.waveScalingPercents = growth;
    BossFightEventModel event;
    event.id = bossFight.id;
    event.content = content;
    event.phase = LiveOpsEventPhase::NormalActive;
    event.ticketState->currentAmount = 2;
    backend.player->Events().Add(bossFight.id, event);

    LevelContainer level;
    level.waves.Add(Data().Get<TutorialLevelStaticData>().waves.Last());
    bossFight.wave = level.waves.First();
    const auto battle = Create<BossFightBattle>(level, LevelModes::BossFight);
    ASSERT_EQ(backend.ExecuteAction(StartBossFightBattleAction(bossFight.id, skeletons)), ActionResult::Success);
    Fight(*battle);
    ASSERT_EQ(bossFight.results.size(), 1u);
    const auto* const now = backend.Player().FindEvent<BossFightEventModel>(bossFight.id);
    EXPECT_EQ(bossFight.results[0].battleDamage, now->totalDealtDamage);
    EXPECT_GT(now->totalDealtDamage, content.GetBossCharacteristics(Config(), 1).health);
    EXPECT_GT(battle->level.waves.Size(), 1);
    for (const auto& robot : squad) EXPECT_EQ(robot->nerf + robot->pump + robot->targeting, 0);
    EXPECT_TRUE(battle->enemy->units.empty());
    EXPECT_FALSE(battle->IsBattleStarted());

    ASSERT_EQ(backend.ExecuteAction(StartBossFightBattleAction(bossFight.id, skeletons)), ActionResult::Success);
    PlaceRobots(*battle);
    events.Raise(EventType::OnStartBattle{});
    const UnitPtr boss = *std::ranges::find(battle->enemy->units, true, &Unit::isBoss);
    for (const float damage : {3.0f, 4.0f}) boss->hp.TakeDamage(damage);
    battle->FinishStartedBattle(BattleEndResult::Defeat);
    EXPECT_EQ(bossFight.results.back().battleDamage, 7) << "each hit counts once";
}

// The order of turns is fixed, even after a robot has fallen.
TEST_F(ModesTest, FirstBattleHasAFixedOrderOfTurns) {
    const auto& tutorial = Data().Get<TutorialLevelStaticData>();
    const auto battle = Create<TutorialBattle>(LevelContainer(tutorial), LevelModes::Tutorial);
    std::string order;
    events.On<EventType::OnChangeTurn>().Add([&](const EventType::OnChangeTurn& turn) {
        order += Format("{0}{1} ", turn.robot->team == Team::Player ? "p" : "e", turn.robot->positionIndex + 1);
    });
    battle->enemy->SpawnWave();
    EXPECT_TRUE(battle->SpawnRobots(tutorial));
    battle->StartBattle();
    EXPECT_EQ(order, "p2 ");
    battle->SkipTurn();
    EXPECT_EQ(order, "p2 e1 p1 ");
    battle->SkipTurn();
    battle->SkipTurn();
    EXPECT_EQ(order.substr(0, 21), "p2 e1 p1 e2 p3 e3 p2 ");
}

// Null rewards would mean that the battle could not be recorded.
TEST_F(ModesTest, FirstBattleMayGiveNoExperience) {
    const auto& reward = *Config().tutorialStepRewards.Find(MainTutorialPhase::Tutorial_Phase_1);
    int& experience = const_cast<int&>(reward.playerExperience);
    const int before = std::exchange(experience, 0);
    const auto battle =
        Create<TutorialBattle>(LevelContainer(Data().Get<TutorialLevelStaticData>()), LevelModes::Tutorial);
    std::optional<BattleRewards> rewards;
    events.On<EventType::OnDefeat>().Add([&](const EventType::OnDefeat& defeat) { rewards = defeat.rewards; });
    battle->FinishStartedBattle(BattleEndResult::Defeat);
    experience = before;
    ASSERT_TRUE(rewards);
    EXPECT_FALSE(rewards->rewards.IsNull());
    EXPECT_TRUE(rewards->rewards.IsEmpty());
}

// New players do as the tutorial says, so their attacks must hit.
TEST_F(ModesTest, OnlyEnemiesMissInTheFirstBattle) {
    struct MissCounter : BattlePresentation {
        void OnHit(const UnitPtr& victim, const DamageResult& damage) override {
            misses[victim->team == Team::Enemy ? Team::Player : Team::Enemy] += damage.didDodge;
        }
        std::map<Team, int> misses;
    };
    const auto seen = std::make_shared<MissCounter>();
    const auto firstBattle = [](const BattleSurroundings& outside, LevelContainer level,
                                const BattleStartParams& params) {
        return std::make_shared<TutorialBattle>(outside, std::move(level), params);
    };
    const LevelContainer level(Data().Get<TutorialLevelStaticData>());
    for (int seed = 0; seed < 30; ++seed)
        FightSimulation({.squad = Squad(9), .level = level, .mode = firstBattle}, Config(), {seed, seed}, seen);
    EXPECT_EQ(seen->misses[Team::Player], 0);
    EXPECT_GT(seen->misses[Team::Enemy], 0);
}

TEST_F(ModesTest, PlayerChoosesAnAbilityAndThenItsTarget) {
    const auto battle = Create<TutorialBattle>(Level("Junkyard_5"), LevelModes::Tutorial);
    for (int i = 0; i < 3; ++i) events.Raise(EventType::OnSelectUnit{.state = true, .id = squad[i]->Id(), .index = i});
    battle->enemy->SpawnWave();
    events.Raise(EventType::OnStartBattle{});
    ASSERT_TRUE(battle->IsPlayersTurn());

    const UnitPtr robot = battle->currentRobot, enemy = battle->enemy->units.back();
    const auto& skills = robot->container->GetSkills();
    const auto attack =
        std::ranges::find(skills, SkillType::Attack, [](const auto& s) { return s->Config().skillType; });
    battle->ClickUnit(enemy); // without an ability
    EXPECT_EQ(battle->MovesMade(), 0);
    battle->SelectAbility(*attack);
    EXPECT_EQ(enemy->marker, MarkerType::UnderAttack);
    battle->ClickUnit(robot); // a robot can't attack itself
    EXPECT_EQ(battle->MovesMade(), 0);
    const UnitPtr fallen = battle->enemy->units.front();
    fallen->UpdateState(UnitState::Destroy);
    battle->ClickUnit(fallen); // its parts are still on the ground
    EXPECT_EQ(battle->MovesMade(), 0);
    const float before = enemy->hp.GetCurrentHp();
    int hits = 0;
    const Subscription hit = enemy->hp.onChangeHp.Listen([&](float) { ++hits; });
    battle->ClickUnit(enemy);
    EXPECT_GT(hits, 0);
    EXPECT_LE(enemy->hp.GetCurrentHp(), before);
    EXPECT_GT(battle->MovesMade(), 0);
    EXPECT_NE(battle->currentRobot, robot);
}

TEST_F(ModesTest, FrontRobotsAreOpponentsAndTheFirstTargets) {
    const auto battle = Create<TutorialBattle>(Level("Junkyard_5"), LevelModes::Tutorial);
    for (int i = 0; i < 3; ++i) events.Raise(EventType::OnSelectUnit{.state = true, .id = squad[i]->Id(), .index = i});
    battle->enemy->SpawnWave();
    events.Raise(EventType::OnStartBattle{});
    const Units &ours = battle->player.units, &theirs = battle->enemy->units;
    ASSERT_EQ(ours.size(), 3u);
    EXPECT_EQ(ours[0]->neighbors.GetEnemyNeighbor(), theirs[0]);
    EXPECT_EQ(theirs[0]->neighbors.GetEnemyNeighbor(), ours[0]);
    EXPECT_EQ(ours[1]->neighbors.GetEnemyNeighbor(), nullptr);

    struct Case {
        int targets, distance;
        std::size_t reached;
    };
    for (const Case& c : {Case{3, 0, 0}, Case{3, -1, 0}, Case{3, 1, 1}, Case{3, 2, 2}, Case{3, 9, 3}, Case{9, 9, 3},
                          Case{1, 3, 1}, Case{0, 3, 1}}) {
        AbilityStaticData look;
        look.targets = c.targets;
        const AbilityContainer& any = *ours[0]->container->GetSkills().front();
        battle->enemy->ability = std::make_shared<AbilityContainer>(any.Config(), &look, 0);
        EXPECT_EQ(battle->enemy->GetRobotsForAttack(ours, c.distance), Units(ours.begin(), ours.begin() + c.reached))
            << c.targets << " targets, distance " << c.distance;
    }
    battle->enemy->ability = nullptr;
}

} // namespace
} // namespace vettle
