#include "App/GameHost.h"
#include "Features/Workshop/ChangeUserNamePopUp.h"
#include "Features/Workshop/PlayerWindow.h"
#include "Tests/App/GrownPlayer.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

TEST(PlayerName, CanBeChangedInTheProfile) {
    GameHost game{{.acceptsCheats = true}}; // this gives some keys a function for developers
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    EnterWorkshop(game);
    const std::string first = game.Text("WorkshopHUD/namePlayer");
    game.Tap("WorkshopHUD/profileButton");
    game.Tap("PlayerWindow/changeNameButton");
    const auto enterName = [&](const char* name) {
        game.Tap("ChangeUserNamePopUp/inputField");
        game.Find<InputField>()->SetText(name);
        game.Tap("ChangeUserNamePopUp/changeNameButton");
        game.Run(std::chrono::seconds(1));
    };
    for (const auto& [refused, reason] : {std::pair{"", "This name is too short."},
                                          {"Al", "This name is too short."},
                                          {"Ada 7", "A name is a single word."},
                                          {"Ädä", "Invalid username."}}) {
        enterName(refused);
        EXPECT_THAT(game.Text("ChangeUserNamePopUp/errorText"), testing::StartsWith(reason)) << refused;
        game.engine.input.PressKey(Key::R); // must type a letter, and not trigger a function of the game
        game.Run(std::chrono::seconds(1));
        ASSERT_TRUE(game.Shows<ChangeUserNamePopUp>()) << refused;
    }
    EXPECT_EQ(game.Text("WorkshopHUD/namePlayer"), first);
    enterName("Ada");
    EXPECT_FALSE(game.Shows<ChangeUserNamePopUp>());
    for (const char* label : {"PlayerWindow/namePlayer", "WorkshopHUD/namePlayer"}) EXPECT_EQ(game.Text(label), "Ada");

    game.Tap("PlayerWindow/changeNameButton");
    game.Run(std::chrono::seconds(1));
    game.engine.input.Type("Rita"); // without a tap on the field first
    game.engine.input.PressKey(Key::R);
    game.Run(std::chrono::seconds(1));
    game.engine.input.PressKey(Key::Enter);
    game.Run(std::chrono::seconds(1));
    EXPECT_FALSE(game.Shows<ChangeUserNamePopUp>());
    ASSERT_TRUE(game.Shows<PlayerWindow>());
    EXPECT_EQ(game.Text("PlayerWindow/namePlayer"), "Rita");

    game.SetFault("refuse:PlayerChangeOwnNameWithSourceRequest");
    game.Tap("PlayerWindow/changeNameButton");
    enterName("Eva");
    const auto pressBack = [&] {
        game.engine.input.PressKey(Key::Back);
        game.Run(std::chrono::seconds(1));
    };
    pressBack(); // the server has not answered yet
    game.Run(std::chrono::seconds(5));
    EXPECT_EQ(game.Text("ChangeUserNamePopUp/errorText"), "The name could not be changed. Please try again.");
    pressBack();
    EXPECT_FALSE(game.Shows<ChangeUserNamePopUp>());
    EXPECT_TRUE(game.Shows<PlayerWindow>());
    pressBack();
    EXPECT_FALSE(game.Shows<PlayerWindow>());
}

// Without a connection, the server can't have refused the name.
TEST(PlayerName, ShowsNoErrorWhileTheConnectionIsLost) {
    GameHost game{{.files = GrownPlayer()}};
    EnterWorkshop(game);
    game.Tap("WorkshopHUD/profileButton");
    game.Tap("PlayerWindow/changeNameButton");
    game.Tap("ChangeUserNamePopUp/inputField");
    game.Find<InputField>()->SetText("Rita");
    game.Tap("ChangeUserNamePopUp/changeNameButton");
    game.SetFault("loss:NoInternetConnection*1");
    game.SetFault("start:FailedToConnect*1"); // longer than the game waits for an answer
    game.Run(std::chrono::seconds(12));
    ASSERT_TRUE(game.Shows<ChangeUserNamePopUp>());
    EXPECT_EQ(game.Text("ChangeUserNamePopUp/errorText"), "");
    game.Run(std::chrono::seconds(12));
    EXPECT_FALSE(game.Shows<ChangeUserNamePopUp>());
    EXPECT_EQ(game.Text("PlayerWindow/namePlayer"), "Rita");
}

} // namespace
} // namespace vettle
