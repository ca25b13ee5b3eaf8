// Checks that the content files can be read and only use names that exist.
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/UI/LayoutFile.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace vettle {
namespace {

TEST(Content, EveryLayoutCanBeRead) {
    for (const auto& file : std::filesystem::directory_iterator(GameFile("Content/Layouts"))) {
        const std::string name = file.path().filename();
        if (file.path().extension() == ".json")
            EXPECT_NO_THROW(LayoutFile(ReadGameFile("Content/Layouts/" + name), name)) << name;
    }
}

TEST(Content, NamesDoNotLeadToOtherFiles) {
    EXPECT_TRUE(std::filesystem::exists(GameFile("Content/Layouts").parent_path() / "../README.md"));
    EXPECT_THROW(ReadGameFile("Content/../README.md"), std::runtime_error);
}

TEST(Content, EveryPictureHasItsIcon) {
    Look look;
    const char32_t unknown = look.GetPicture("unknown").icon;
    for (const auto& [sprite, row] :
         nlohmann::json::parse(ReadGameFolder("Content/Pictures")).get<std::map<std::string, std::string>>())
        EXPECT_TRUE(sprite == "unknown" || look.GetPicture(sprite).icon != unknown) << sprite << ": " << row;
}

TEST(Content, EverySceneryNamesIconsThatExist) {
    Look look;
    const char32_t unknown = look.GetPicture("unknown").icon;
    const std::filesystem::path folder = GameFile("Content/Sceneries");
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".json") continue;
        const std::string name = file.path().lexically_relative(folder);
        for (const auto& layer : nlohmann::json::parse(ReadGameFile("Content/Sceneries/" + name)))
            for (const auto& shape : layer.contains("like") ? nlohmann::json() : layer.at("shapes"))
                if (shape.contains("icon") && shape["icon"] != "hexagon-outline") // the picture of unknown icons
                    EXPECT_NE(look.GetPicture(shape["icon"].get<std::string>()).icon, unknown) << name << ": " << shape;
    }
}

} // namespace
} // namespace vettle
