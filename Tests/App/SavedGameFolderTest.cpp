#include "App/SavedGameFolder.h"

#include "Platform/Values/Format.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

namespace vettle {
namespace {

namespace fs = std::filesystem;

struct SavedGameFolderTest : testing::Test {
    SavedGameFolderTest() { fs::create_directories(folder / "analytics"); }
    ~SavedGameFolderTest() override { fs::remove_all(home); }

    const fs::path home = fs::temp_directory_path() / Format("vettle-saved-game-{0}", ::getpid());
    const fs::path folder = home / "gift";
};

TEST_F(SavedGameFolderTest, OnlyFilesOfTheGameAreRead) {
    const std::vector<std::string> saved{"accounts.copy",    "accounts.index",
                                         "orders",           "orders.copy",
                                         "player-27.0.save", "player-27.1.save.aside-3",
                                         "preferences.json", "preferences.json.broken",
                                         "promo_shows.bin",  "store"};
    for (const std::string& name : saved) std::ofstream(folder / name) << name;
    for (const char* name : {".bashrc", "accounts.kdbx", "game.log", "store.desktop"}) std::ofstream(folder / name);
    const MemoryFiles files = ReadSavedGame(folder);
    EXPECT_EQ(files.Names(), saved);
    EXPECT_EQ(files.Read("store"), "store");
}

TEST_F(SavedGameFolderTest, LinksAndPipesAreRefused) {
    EXPECT_NO_THROW(CheckOwnFolder(folder));
    EXPECT_NO_THROW(CheckOwnFolder(home / "missing"));
    for (const char* name : {"store", "game.log", "analytics/product.log"}) {
        SCOPED_TRACE(name);
        fs::create_symlink("private", folder / name);
        EXPECT_THROW(CheckOwnFolder(folder), std::runtime_error);
        fs::remove(folder / name);
        ASSERT_EQ(::mkfifo((folder / name).c_str(), 0600), 0);
        EXPECT_THROW(CheckOwnFolder(folder), std::runtime_error);
        fs::remove(folder / name);
    }
}

// The player's own game may be on another disk. A link from another player may lead to any folder of this user.
TEST_F(SavedGameFolderTest, ALinkedFolderNeedsASavedGameOrNoFiles) {
    const fs::path link = home / "link";
    fs::create_directory_symlink(folder, link);
    const auto isAccepted = [](const fs::path& place) {
        try {
            CheckOwnFolder(place);
            (void)ReadSavedGame(place);
            return true;
        } catch (const std::runtime_error&) {
            return false;
        }
    };
    EXPECT_TRUE(isAccepted(link)) << "a new disk";
    std::ofstream(folder / "preferences.json") << "of another program";
    EXPECT_FALSE(isAccepted(link));
    EXPECT_FALSE(isAccepted(link / ""));
    EXPECT_TRUE(isAccepted(folder));
    std::ofstream(folder / "accounts.index");
    EXPECT_TRUE(isAccepted(link));

    EXPECT_THROW(CreateTargetFolder(link / ""), std::runtime_error);
    EXPECT_NO_THROW(CreateTargetFolder(folder));
    EXPECT_THROW(CreateTargetFolder(folder / "accounts.index"), std::runtime_error) << "too late when the game ends";
}

} // namespace
} // namespace vettle
