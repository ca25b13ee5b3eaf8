#include "Tests/Gameplay/Battles/Fights.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Robots/AbilityContainer.h"

namespace vettle {
namespace {

// Records all changes of hit points.
struct Journal : BattlePresentation {
    void OnHpChanged(const UnitPtr& unit, HpChange kind, float change) override {
        if (kind != HpChange::None) hits.push_back(Format("{0} {1}", unit->id, change));
    }
    std::vector<std::string> hits;
};

// Waits a random time for each animation, as a view may do.
struct SlowPresentation : Journal {
    Task<> Wait() { return Delay(Seconds(Loop::Current().cosmeticRandom.Range(0.0f, 0.3f))); }
    static Task<> HitLater(Task<> animation, Task<> rest, std::function<void()> hit) {
        co_await std::move(animation);
        hit();
        hit(); // an animation may have two keys
        co_await std::move(rest);
    }
    Task<> AnnounceSkillAsync(UnitPtr, AbilityPtr) override { return Wait(); }
    Task<> ShowSkillAsync(SkillPresentation show) override { return HitLater(Wait(), Wait(), std::move(show.hit)); }
    Task<> ShowEffectAsync(UnitPtr, std::shared_ptr<const SkillEffect>, bool) override { return Wait(); }
    Task<> ShowPassiveAsync(PassivePresentation) override { return Wait(); }
    Task<> ShowDeathAsync(UnitPtr) override { return Wait(); }
    Task<> ShowFallAndRiseAsync(PassivePresentation) override { return Wait(); }
    Task<> ShowWaveAsync(Units) override { return Wait(); }
    Task<> WaitFramesAsync(int) override { return NextFrame(); }
};

// Runs frames until the fight is over.
SimulatedFight Fight(const FightSides& sides, int seed, const std::shared_ptr<BattlePresentation>& show) {
    const FightSimulation fight(sides, Fights::Config(), {seed, 7}, show);
    for (int frame = 0; frame < 100'000 && !fight.IsOver(); ++frame) Loop::Current().Frame(Seconds(0.01 * (seed + 1)));
    EXPECT_TRUE(fight.IsOver());
    return fight.Result();
}

TEST_F(Fights, RepeatWithTheSameSeedsAtAnyAnimationSpeed) {
    std::set<std::vector<std::string>> courses;
    for (int seed = 0; seed < 12; ++seed) {
        SCOPED_TRACE(seed);
        const FightSides sides{Squad(seed), Level(Format("Junkyard_{0}", seed + 1))};
        const auto quick = std::make_shared<Journal>(), again = std::make_shared<Journal>();
        const auto slow = std::make_shared<SlowPresentation>();
        const int stars = Fight(sides, seed, quick).stars;
        EXPECT_EQ(Fight(sides, seed, again).stars, stars);
        EXPECT_EQ(Fight(sides, seed, slow).stars, stars);
        EXPECT_EQ(quick->hits, again->hits);
        EXPECT_EQ(quick->hits, slow->hits);
        courses.insert(quick->hits);
    }
    EXPECT_EQ(courses.size(), 12u);
}

TEST_F(Fights, AreWonByTheStrongerSide) {
    const auto wins = [&](int level, int otherLevel) {
        int won = 0;
        for (int seed = 0; seed < 100; ++seed)
            won += FightSimulation({Squad(level), {}, Squad(otherLevel)}, Config(), {seed, seed}).Result().IsWon();
        return won;
    };
    EXPECT_GE(wins(12, 6), 90);
    EXPECT_LE(wins(6, 12), 10);
    const int even = wins(10, 10);
    EXPECT_GE(even, 30);
    EXPECT_LE(even, 70);
}

TEST_F(Fights, RestoreTheRobotsAtTheEnd) {
    const RobotContainers squad = Squad(3);
    std::vector<CharacteristicsData> before;
    for (const auto& robot : squad) before.push_back(robot->GetCharacteristics());
    for (int seed = 0; seed < 5; ++seed) {
        SimulateFight(squad, Level("GarageSales_10"), Config(), {seed, seed});
        for (std::size_t i = 0; i < squad.size(); ++i) {
            EXPECT_EQ(squad[i]->GetCharacteristics(), before[i]);
            for (const auto& skill : squad[i]->GetSkills()) EXPECT_FALSE(skill->IsCooldown());
        }
    }
}

// The view never hits, throws, or is destroyed.
TEST_F(Fights, FinishEvenIfTheViewFails) {
    struct BrokenPresentation : Journal {
        Task<> ShowSkillAsync(SkillPresentation) override { return Now(); }
        Task<> ShowDeathAsync(UnitPtr) override { throw std::runtime_error("no such animation"); }
        Task<> ShowEffectAsync(UnitPtr, std::shared_ptr<const SkillEffect>, bool) override {
            Completion<> gone;
            return gone.Result();
        }
    };
    CapturedLog log;
    const FightSides sides{Squad(5), Level("Junkyard_9")};
    const auto whole = std::make_shared<Journal>();
    const auto broken = std::make_shared<BrokenPresentation>();
    Fight(sides, 3, whole);
    Fight(sides, 3, broken);
    EXPECT_EQ(whole->hits, broken->hits);
    EXPECT_TRUE(log.Has("no such animation"));
}

// One robot has an ability that the AI cannot rate, and a screen fails during each blow.
TEST_F(Fights, FinishEvenIfTurnsFail) {
    OwnAbility unfinished(SkillType::Attack, SkillEffectName::Toxic);
    unfinished.levels.abilityLevelData = Empty;
    const RobotContainers squad = Squad(5);
    squad[0]->UpdateSkills({unfinished.container});
    CapturedLog log;
    FightSimulation fight({squad, Level("Junkyard_9")}, Config(), {}, std::make_shared<SlowPresentation>());
    fight.events.On<EventType::OnEndAttack>().Add([](const auto&) { throw std::runtime_error("no such window"); });
    for (int frame = 0; frame < 10'000 && !fight.IsOver(); ++frame) Loop::Current().Frame(Seconds(0.1));
    EXPECT_TRUE(fight.IsOver());
    EXPECT_TRUE(log.Has("could not decide"));
    EXPECT_TRUE(log.Has("no such window"));
}

} // namespace
} // namespace vettle
