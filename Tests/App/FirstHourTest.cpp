// A new player who does only what is lit, and "next", from the first picture of the intro to his own workshop.
#include "App/GameHost.h"
#include "Features/Narrative/UINarrative.h"
#include "Features/Tutorial/TutorialPanels.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/UI/VideoPlayer.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Tests/App/GrownPlayer.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

class ObedientPlayer {
public:
    // What he does and when stands beside the pictures of it, if there shall be any.
    explicit ObedientPlayer(GameHost& game, const std::string& name = {}, bool loses = false)
        : _game(game), _pictures(name.empty() ? "" : "build/Pictures/" + name + "/"), _loses(loses) {
        if (_pictures.empty()) return;
        std::filesystem::create_directories(_pictures);
        _diary.open(_pictures + "diary.txt");
    }

    static bool HasArrived() {
        return Services().tutorial.IsLastPhaseCompleted() && !Services().tutorial.IsTutorialActive();
    }
    const std::string& LastStep() const { return _last; }

    // One look at the screen, and one tap where it asks for one.
    void Look() {
        _game.Run(0.4s);
        if (TapVisible("ConnectionLostPopup/bigLayout/button")) return;
        if (TapVisible("UINarrative/skipButton") || TapVisible("UINarrative/nextButton")) return;
        for (TutorialTextPanelUI* panel : TutorialPanels<TutorialTextPanelUI>())
            if (IsShown(*panel) && TapVisible(panel->name + "/nextButton")) return;
        for (TutorialHighlightPanelUI* panel : TutorialPanels<TutorialHighlightPanelUI>())
            if (IsShown(*panel) && panel->Target()) return TapLit(*panel);
        if (!Services().input.GetInputState()) return;
        for (const char* way : {"TrophyRoadLevelUpPopup/goClaimButton", "BattleResultWindow/continueButton",
                                "VictoryWindow/continueButton", "DefeatWindow/continueButton"})
            if (TapVisible(way)) return;
        Fight();
    }

    int taps = 0;

private:
    static bool IsShown(const TutorialPanel& panel) {
        return panel.Exists() && !panel.IsHiding() && panel.group.alpha > 0.99f;
    }

    bool TapVisible(const std::string& path) {
        Node* const node = Stage::Current().FindActive(path);
        const Button* const button = node ? node->Find<Button>() : nullptr;
        if (!button || !button->CanBePressed() || !IsInReach(*node)) return false;
        Picture(path);
        Tap(*node, {});
        return true;
    }
    bool IsInReach(const Node& node) const {
        const auto hits =
            _game.game.engine.events.RayCast(_game.game.engine.screen.ToScreen(node, node.Rectangle().Centre()));
        return !hits.empty() && (hits.front() == &node || hits.front()->IsBelow(node));
    }
    void TapLit(const TutorialHighlightPanelUI& panel) {
        Picture(panel.name);
        const Box place = PlaceOf(*panel.Target());
        Tap(TutorialCanvas(), place.Centre());
    }
    void Tap(const Node& node, Vector2 at) {
        const Vector2 local = &node == &TutorialCanvas() ? at : node.Rectangle().Centre();
        _game.TapAt(_game.game.engine.screen.ToScreen(node, local));
        ++taps;
    }
    void Picture(const std::string& what) {
        const std::string step = ToName(Services().tutorial.GetCurrentTutorialType()) + ": " + what;
        if (std::exchange(_last, step) == step || _pictures.empty()) return;
        const std::string name = std::to_string(100 + ++_count);
        _game.SavePicture(_pictures + name + ".png");
        _diary << _game.game.engine.loop.clocks.Time(Clock::Real) << " s " << name << " " << step << "\n";
    }
    // As somebody who has got the hang of it.
    void Fight() {
        const std::shared_ptr<Battle> battle = Services().tutorial.GetBattle();
        if (!battle || battle->GetState() != FightState::StartTurn || !battle->isCanTakeAction) return;
        constexpr int looksBeforeHeLoses = 8;
        if (_fought.lock() != battle) _looksAtFight = 0;
        _fought = battle;
        if (_loses && ++_looksAtFight == looksBeforeHeLoses) battle->FinishStartedBattle(BattleEndResult::Defeat);
        if (_loses) return;
        const UnitPtr robot = battle->currentRobot;
        if (!robot || robot->team != Team::Player || battle->enemy->units.empty()) return;
        for (const auto& ability : robot->container->GetSkills())
            if (!ability->IsCooldown()) {
                battle->SelectAbility(ability);
                battle->ClickUnit(battle->enemy->units.front());
                if (!battle->isCanTakeAction) return;
                battle->ClickUnit(robot);
                if (!battle->isCanTakeAction) return;
            }
    }

    GameHost& _game;
    const std::string _pictures;
    const bool _loses;
    std::ofstream _diary;
    std::weak_ptr<Battle> _fought;
    int _looksAtFight = 0;
    std::string _last;
    int _count = 0;
};

struct FirstHourCase {
    const char* name;
    const char* language;
    Vector2 pixels;
    bool loses = false;
};
class FirstHour : public testing::TestWithParam<FirstHourCase> {};

TEST_P(FirstHour, WhoDoesWhatIsLitGetsHisOwnWorkshop) {
    GameHost game({.pixels = GetParam().pixels});
    Services().localization.SetLanguage(GetParam().language);
    game.Tap("PrivacyPolicyPopup/acceptButton");
    ObedientPlayer player(game, GetParam().name, GetParam().loses);
    ITutorialService& tutorial = Services().tutorial;
    for (int look = 0; look < 3000 && !player.HasArrived(); ++look) player.Look();
    game.Run(3s);
    game.SavePicture(std::string("build/Pictures/") + GetParam().name + "/end.png");
    EXPECT_TRUE(tutorial.IsLastPhaseCompleted()) << "he is in " << tutorial.GetCurrentTutorialType() << "\n"
                                                 << game.Tree();
    EXPECT_FALSE(tutorial.IsTutorialActive());
    EXPECT_TRUE(Services().input.GetInputState());
    EXPECT_EQ(Services().squads.GetSquadRobotsCount(0), 3);
    EXPECT_TRUE(TutorialPanels<TutorialPanel>().empty());
}

// The game is killed once at each step that he comes to.
TEST(FirstHourBroken, WhoIsThrownOutAnywhereArrivesAllTheSame) {
    std::set<std::string> steps;
    MemoryFiles files;
    for (int start = 0; start < 100; ++start) {
        GameHost game({.files = files});
        if (start == 0) game.Tap("PrivacyPolicyPopup/acceptButton");
        ObedientPlayer player(game);
        int look = 0;
        do player.Look();
        while (++look < 1500 && !player.HasArrived() &&
               (player.LastStep().empty() || !steps.insert(player.LastStep()).second));
        ASSERT_LT(look, 1500) << player.LastStep() << "\n" << game.Tree();
        if (!player.HasArrived()) {
            files = FilesOf(game);
            continue;
        }
        PlayerModel& model = game.game.backend.Player();
        EXPECT_GE(steps.size(), 30u);
        EXPECT_EQ(Services().squads.GetSquadRobotsCount(0), 3);
        EXPECT_EQ(model.Map().GetSectorProgress(MapSectorType::Junkyard)->levelCompletionData.Size(), 3);
        return;
    }
    FAIL() << "he never arrives";
}

// The connection is lost once at each step that he comes to.
TEST(FirstHourBroken, WhoLosesTheConnectionAnywhereArrivesAllTheSame) {
    std::set<std::string> steps;
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    ObedientPlayer player(game);
    for (int look = 0; look < 12000 && !player.HasArrived(); ++look) {
        player.Look();
        if (player.LastStep().empty() || !steps.insert(player.LastStep()).second) continue;
        game.SetFault("loss:NoInternetConnection*1");
    }
    EXPECT_TRUE(player.HasArrived()) << player.LastStep() << "\n" << game.Tree();
    EXPECT_GE(steps.size(), 30u);
    EXPECT_EQ(Services().squads.GetSquadRobotsCount(0), 3);
}

INSTANTIATE_TEST_SUITE_P(Players, FirstHour,
                         testing::Values(FirstHourCase{"FirstHour", "en", {1920, 1080}},
                                         FirstHourCase{"FirstHourLost", "de", {2520, 1080}, true}),
                         [](const auto& player) { return std::string(player.param.name); });

} // namespace
} // namespace vettle
