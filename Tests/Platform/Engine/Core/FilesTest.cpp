#include "Platform/Engine/Core/Files.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Values/Format.h"

#include <csignal>
#include <gmock/gmock.h>
#include <regex>
#include <sys/resource.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct FilesTest : testing::Test {
    FilesTest() { std::filesystem::remove_all(folder); }
    ~FilesTest() override { std::filesystem::remove_all(folder); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / Format("vettle-files-{0}", ::getpid());
    DiskFiles files{folder};
};

TEST_F(FilesTest, WriteReplacesTheWholeFile) {
    EXPECT_EQ(files.Read("saves/player"), std::nullopt);
    files.Write("saves/player", "a long first form");
    std::filesystem::create_symlink("private", folder / "saves" / "player.new"); // from another player
    files.Write("saves/player", std::string_view("\0short", 6));
    EXPECT_EQ(files.Read("saves/player"), std::string("\0short", 6));
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(folder / "saves"))
        names.push_back(entry.path().filename());
    EXPECT_EQ(names, std::vector<std::string>{"player"});
    std::filesystem::resize_file(folder / "saves" / "player", 1 << 30); // from another player, to fill the memory
    EXPECT_THROW(files.Read("saves/player"), std::system_error);
    files.Delete("saves/player");
    files.Delete("saves/player");
    EXPECT_EQ(files.Read("saves/player"), std::nullopt);
}

TEST_F(FilesTest, RejectsPathsOutsideTheFolder) {
    for (const char* name : {"", ".", "/etc/passwd", "../other", "saves/../../other"}) {
        SCOPED_TRACE(name);
        EXPECT_THROW(files.Read(name), std::invalid_argument);
        EXPECT_THROW(files.Write(name, "bytes"), std::invalid_argument);
    }
}

TEST_F(FilesTest, AFileOutOfReachExists) {
    std::filesystem::create_directories(folder);
    std::filesystem::create_symlink("loop", folder / "loop"); // fails like a file in a folder that can't be entered
    EXPECT_TRUE(files.Exists("loop"));
    EXPECT_FALSE(files.Exists("other"));
}

TEST_F(FilesTest, TheLogOfThePreviousStartIsKept) {
    std::filesystem::create_directories(folder);
    for (const char* text : {"first", "crash", "last"})
        LogToFile(folder / "game.log")({LogLevel::Information, text, {}});
    EXPECT_THAT(*files.Read("game.log"), testing::MatchesRegex("[-0-9:. ]+Z :0: last\n"));
    EXPECT_THAT(*files.Read("game.log.1"), testing::MatchesRegex("[-0-9:. ]+Z :0: crash\n"));
}

// For example a backup, or any file of this user in a folder from another player.
TEST_F(FilesTest, LogsDoNotChangeOtherNamesOfTheirFiles) {
    files.Write("private", "mine\n");
    for (const char* name : {"game.log", "game.log.1"})
        std::filesystem::create_hard_link(folder / "private", folder / name);
    LogToFile(folder / "game.log")({LogLevel::Information, "new", {}});
    EXPECT_EQ(files.Read("private"), "mine\n");
    EXPECT_THAT(*files.Read("game.log"), testing::MatchesRegex("[-0-9:. ]+Z :0: new\n"));
}

// The limit cuts a line off, as a full disk does.
TEST_F(FilesTest, TheLogContinuesAfterTheDiskWasFull) {
    std::filesystem::create_directories(folder);
    const auto log = LogToFile(folder / "game.log");
    const auto write = [&log](const char* text) { log({LogLevel::Information, text, {}}); };
    write("first");
    const auto ignored = std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    ::getrlimit(RLIMIT_FSIZE, &before);
    const rlimit full{.rlim_cur = std::filesystem::file_size(folder / "game.log") + 33, .rlim_max = before.rlim_max};
    ::setrlimit(RLIMIT_FSIZE, &full);
    write("full");
    write("still full");
    ::setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, ignored);
    write("last");
    const std::string texts = std::regex_replace(*files.Read("game.log"), std::regex("20[-0-9:. ]+Z :0: "), "");
    EXPECT_EQ(texts, "first\nfull\nstill full\nlast\n");
}

// Another player who shares the folder may create them while the game runs.
TEST_F(FilesTest, LinksAreNotFollowed) {
    files.Write("private", "mine");
    std::filesystem::create_symlink("private", folder / "link");
    EXPECT_THROW(files.Read("link"), std::runtime_error);
    LogFile(folder / "link").Write("new");
    EXPECT_EQ(files.Read("private"), "mine");
}

TEST(WallClockTest, StoredDatesCountFromTheYearOne) {
    Loop loop;
    SetClock clock(std::chrono::sys_days(2024y / 3 / 10) + 12h, 2h);
    loop.Frame(1500ms);
    EXPECT_EQ(TicksOf(clock.UtcNow()), 638456688015000000);
    EXPECT_EQ(TicksOf(clock.LocalNow()) - TicksOf(clock.UtcNow()), 72000000000);
    EXPECT_EQ(clock.ToUtc(clock.LocalNow()), clock.UtcNow());
}

TEST(WallClockTest, LocalTimeFollowsDaylightSaving) {
    ::setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    ::tzset();
    const SystemClock clock;
    const UtcTime spring = std::chrono::sys_days(2024y / 3 / 31); // the clocks change at 1:00 UTC
    for (const auto& [after, offset] : {std::pair(0min, 1h), std::pair(59min, 1h), std::pair(60min, 2h)}) {
        SCOPED_TRACE(after.count());
        EXPECT_EQ(clock.OffsetAt(spring + after), offset);
        EXPECT_EQ(clock.ToUtc(clock.ToLocal(spring + after)), spring + after);
    }
    ::unsetenv("TZ");
    ::tzset();
}

} // namespace
} // namespace vettle
