#include "Services/StaticData/SkinData.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Records/Json.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/ModuleData.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(SkinData, EachModuleHasAnExistingSkin) {
    const auto data = ReadGameData();
    const SkinsData& skins = data->Get<SkinsData>();
    for (const auto& [name, module] : data->All<ModuleStaticData>())
        EXPECT_TRUE(FindFirst(skins.skins, &SkinData::skinName, module.skin)) << name;
}

TEST(SkinData, UsesTheFirstOfSeveralSkinsWithTheSameName) {
    Engine engine;
    auto& robot = Build<RobotFigure>(engine.stage.Root(), "robot");
    robot.SetBuild(FigureBuild::ForModule(RobotModule::Torso));
    const auto skins = FromJson<SkinsData>(R"({"skins": [
        {"skinName": "plain", "torso": ["body 0 225 100 100"]},
        {"skinName": "rusty", "torso": ["body 0 225 100 100"], "material": {"color": "#ff0000"}},
        {"skinName": "rusty", "torso": ["eye 0 225 100 100"]}]})");
    const auto torso = [&](const Text& skin) {
        skins.Equip(robot, RobotModule::Torso, skin);
        engine.Frame({});
        return engine.TakePicture().At(960, 540);
    };
    const Pixel plain = torso("plain");
    EXPECT_EQ(torso("rusty"), plain & 0xffff0000);
    EXPECT_NE(torso({}), plain); // an unknown skin removes the drawing
    EXPECT_EQ(ToRobotModule(static_cast<ModuleType>(999)), RobotModule::RightHand) << "an index of arrays";
}

} // namespace
} // namespace vettle
