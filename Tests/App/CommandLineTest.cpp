#include "App/CommandLine.h"

#include "App/GameHost.h"
#include "Platform/Device/Device.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

struct CommandResult {
    int result;
    std::string error;
};

CommandResult RunGame(std::vector<const char*> arguments) {
    testing::internal::CaptureStderr();
    const int result = RunCommandLine(arguments);
    return {result, testing::internal::GetCapturedStderr()};
}

TEST(CommandLine, ExplainsWrongArguments) {
    struct Case {
        std::vector<const char*> arguments;
        const char* error;
    };
    for (const Case& c : {Case{{"--headless", "--player", "/nowhere"}, "/nowhere"},
                          {{"--headless", "--player", "Tests/Data/Players"}, "no saved game in Tests/Data/Players"},
                          {{"--headless", "--size", "10"}, "10 is no size"},
                          {{"--size", "nanx100", "--headless"}, "\"nan\" is no number"},
                          {{"--headless", "--date", "2026-02-14T18:30:15 or so"}, "is no date"},
                          {{"--headless", "--date", "67562-02-14"}, "is no date"},
                          {{"--headless", "--language", "xx"}, "does not speak \"xx\""},
                          {{"--headless", "--fault", "loss:Nope"}, "NoInternetConnection"},
                          {{"--headless", "--fault", "late:soon"}, "\"soon\" is no number"},
                          {{"--headless", "--fault", "start:ClientVersionTooOld", "--wait", "1"},
                           "vettle: This version of the game is too old"},
                          {{"--headless", "--cheat", "GrantArtifact"}, "did you mean GrantArtifactCheatAction"},
                          {{"--headless", "--cheat", "AddTLEChestKeysAction {\"_amount\": 1}"}, "answers"},
                          {{"--shot", "x.png"}, "--shot needs --headless"}}) {
        const CommandResult output = RunGame(c.arguments);
        EXPECT_EQ(output.result, 1);
        EXPECT_THAT(output.error, testing::HasSubstr(c.error));
    }
}

TEST(CommandLine, FailsIfTheOutputCannotBeWritten) {
    std::ofstream fullDisk("/dev/full");
    std::streambuf* const console = std::cout.rdbuf(fullDisk.rdbuf());
    const CommandResult output = RunGame({"--help"});
    std::cout.rdbuf(console);
    EXPECT_EQ(output.result, 1);
    EXPECT_THAT(output.error, testing::HasSubstr("can't be written"));
}

TEST(CommandLine, SavesAndLoadsAPlayer) {
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / Format("vettle-command-line-{0}", ::getpid());
    const std::string name = folder.string();
    ASSERT_EQ(
        RunGame({"--headless", "--cheat", "SetBattleRandomCheatAction {\"_seed\": 5}", "--save", name.c_str()}).result,
        0);
    std::filesystem::create_directories(folder / "analytics"); // as on a desktop
    EXPECT_EQ(RunGame({"--headless", "--player", name.c_str(), "--wait", "1"}).result, 0);
    EXPECT_TRUE(std::filesystem::exists(folder / "accounts.index"));
    const std::filesystem::path link = name + "-link";
    std::filesystem::create_directory_symlink(folder, link);
    EXPECT_THAT(RunGame({"--headless", "--save", link.c_str()}).error, testing::HasSubstr("link is a link"));
    std::filesystem::remove(link);
    std::filesystem::create_symlink("private", folder / "store"); // from another player
    EXPECT_THAT(RunGame({"--headless", "--player", name.c_str()}).error, testing::HasSubstr("store is a link"));
    std::filesystem::remove_all(folder);
}

// An option such as another window size or language keeps the player's usual saved game, which lies in that folder. A
// date starts a separate game, which is not saved. The unknown language ends each of these games before its window
// opens.
TEST(CommandLine, OwnGameIsSavedAndATrialGameIsNot) {
    const std::filesystem::path data =
        std::filesystem::temp_directory_path() / Format("vettle-own-game-{0}", ::getpid());
    ::setenv("XDG_DATA_HOME", data.c_str(), 1);
    ::setenv("SDL_VIDEODRIVER", "dummy", 1);
    ::setenv("SDL_AUDIODRIVER", "none", 1); // loading the music would take seconds
    struct Case {
        std::vector<const char*> arguments;
        bool isOwn;
    };
    for (const Case& c : {Case{{"--size", "800x400", "--insets", "9,0,0,0", "--verbose", "--language", "xx"}, true},
                          {{"--size", "800x400", "--date", "2026-02-14", "--language", "xx"}, false}}) {
        std::filesystem::remove_all(data);
        testing::internal::CaptureStdout();
        EXPECT_THAT(RunGame(c.arguments).error, testing::HasSubstr("does not speak"));
        EXPECT_EQ(testing::internal::GetCapturedStdout().empty(), c.isOwn)
            << "a message says that this game is not saved";
        EXPECT_EQ(std::filesystem::exists(data / "vettle"), c.isOwn);
    }
    std::filesystem::create_directories(data / "vettle" / "analytics");
    std::filesystem::create_symlink("private", data / "vettle" / "analytics" / "product.log"); // from another player
    EXPECT_THAT(RunGame({"--language", "xx"}).error, testing::HasSubstr("product.log is a link"));
    std::filesystem::remove_all(data);
    ::unsetenv("XDG_DATA_HOME");
}

// This player was saved in December 2026. Every later version must load it.
TEST(CommandLine, LoadsAPlayerOfAnEarlierVersion) {
    testing::internal::CaptureStdout();
    const CommandResult output =
        RunGame({"--headless", "--player", "Tests/Data/Players/Grown", "--wait", "5", "--tree"});
    EXPECT_THAT(testing::internal::GetCapturedStdout(), testing::HasSubstr("WorkshopHUD"));
    EXPECT_EQ(output.result, 0) << output.error;
}

} // namespace
} // namespace vettle
