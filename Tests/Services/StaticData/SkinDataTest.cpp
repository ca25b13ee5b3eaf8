#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/StaticData/SkinData.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(SkinData, EveryModuleHasASkinThatIsListed) {
    const auto data = ReadGameData();
    const SkinsData& skins = data->Get<SkinsData>();
    for (const auto& [name, module] : data->All<ModuleStaticData>())
        EXPECT_TRUE(FindFirst(skins.skins, &SkinData::skinName, module.skin)) << name;
}

TEST(SkinData, TheFirstOfANamePaintsTheModule) {
    Engine engine;
    auto& robot = Build<RobotFigure>(engine.stage.Root(), "robot");
    SkinsData skins;
    skins.skins = {{"rusty", {.color = "#ff0000"}}, {"rusty", {.color = "#00ff00"}}};
    const auto torso = [&](const Text& skin) {
        skins.Equip(robot, RobotModule::Torso, skin);
        engine.Frame({});
        return engine.TakePicture().At(900, 505); // beside its middle
    };
    const Pixel plain = torso("plain");
    EXPECT_EQ(torso("rusty"), plain & 0xffff0000);
    EXPECT_NE(torso({}), plain); // it is gone
}

} // namespace
} // namespace vettle
