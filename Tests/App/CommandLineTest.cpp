#include "App/CommandLine.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(CommandLine, BeginsWithThePlayerOfADesktop) {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "vettle-command-line-test";
    std::filesystem::create_directories(folder / "analytics");
    const std::string name = folder.string();
    EXPECT_EQ(RunCommandLine(std::array{"--headless", "--player", name.c_str()}), 0);
    EXPECT_EQ(RunCommandLine(std::array{"--headless", "--player", "/nowhere"}), 1);
    std::filesystem::remove_all(folder);
}

} // namespace vettle
