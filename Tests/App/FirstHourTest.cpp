// A new player who does only what is lit, and "next", from the first picture of the intro to his own workshop.
#include "App/GameHost.h"
#include "Features/Tutorial/TutorialPanels.h"
#include "Platform/Device/Device.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/ObedientPlayer.h"
#include "UI/PopUps/PopupService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct FirstHourCase {
    const char* name;
    const char* language;
    Vector2 pixels;
    bool loses = false;
};
class FirstHour : public testing::TestWithParam<FirstHourCase> {};

// Whoever reads the file sees how far each player got: every step once, in their order.
static std::vector<std::string> ReportedSteps(const Device& device) {
    std::vector<std::string> steps;
    for (const AnalyticsCall& call : device.productAnalytics.calls)
        if (call.name == "Tutorial_progress") steps.push_back(std::get<std::string>(call.values.at(0).second));
    return steps;
}

// "T5_11_Home" comes after "T5_9_Battle".
static std::pair<int, int> OrderOfStep(const std::string& step) {
    std::pair<int, int> order;
    std::sscanf(step.c_str(), "T%d_%d", &order.first, &order.second);
    return order;
}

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
    EXPECT_FALSE(Services().popups.HasActivePopup()) << "a lesson went on over a pop-up, or one waits already";
    EXPECT_EQ(Services().squads.GetSquadRobotsCount(0), 3);
    EXPECT_TRUE(TutorialPanels<TutorialPanel>().empty());

    std::vector<std::string> steps = ReportedSteps(*game.game.device);
    std::erase_if(steps, [](const std::string& step) { return !step.starts_with('T'); });
    EXPECT_TRUE(std::ranges::is_sorted(steps, {}, OrderOfStep)) << testing::PrintToString(steps);
    const char* const end = GetParam().loses ? "_Lost" : "_Won";
    EXPECT_EQ(std::ranges::count_if(steps, [&](const std::string& step) { return step.ends_with(end); }), 4);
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
