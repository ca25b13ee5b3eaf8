// Draws all modules and skeletons. Look at the pictures in build/Pictures after a change.
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/ModuleData.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct RobotGalleryTest : testing::Test {
    RobotGalleryTest() { canvas.Attach<Canvas>(); }

    RobotFigure& Add(Vector2 middle, Vector2 size) {
        auto& figure = Build<RobotFigure>(canvas, "figure");
        figure.SetSize(size);
        figure.SetLocalPosition({middle.x - 960, 540 - middle.y});
        figure.breathes = false;
        return figure;
    }
    void EquipSkin(RobotFigure& figure, const SkinData& skin, const std::string& element) const {
        figure.SetElement(element);
        const Color accent = engine.stage.look.GetColor(element + "Glow");
        for (const RobotModule module : ValuesOf<RobotModule>())
            if (module != RobotModule::Skeleton) data->Get<SkinsData>().Equip(figure, module, skin.skinName, accent);
    }
    Picture SavePicture(const std::string& name) {
        engine.Frame({});
        Picture picture = engine.TakePicture();
        picture.SavePng("build/Pictures/" + name + ".png");
        return picture;
    }

    static MaterialPointer Grey() {
        auto material = std::make_shared<Material>();
        material->Set("_Grayscale", true);
        return material;
    }

    const std::shared_ptr<StaticDataFiles> data = ReadGameData();
    Engine engine;
    Node& canvas = Build(engine.stage.Root(), "UI");
};

// Returns the share of the covered area in which the two figures differ.
float Difference(const Picture& picture, Vector2 a, Vector2 b, int half) {
    const Pixel back = picture.At(0, 0);
    int covered = 0, different = 0;
    for (int y = -half; y < half; ++y)
        for (int x = -half; x < half; ++x) {
            const Pixel first = picture.At(static_cast<int>(a.x) + x, static_cast<int>(a.y) + y);
            const Pixel second = picture.At(static_cast<int>(b.x) + x, static_cast<int>(b.y) + y);
            covered += first != back || second != back;
            different += std::abs(static_cast<int>(first & 0xff) - static_cast<int>(second & 0xff)) > 24;
        }
    return static_cast<float>(different) / static_cast<float>(std::max(covered, 1));
}

TEST_F(RobotGalleryTest, ModulesOfATypeLookDifferentEvenWithoutColours) {
    const std::vector<SkinData> skins(data->Get<SkinsData>().skins.begin(), data->Get<SkinsData>().skins.end());
    const float step = 1876 / static_cast<float>(skins.size()); // all in one row
    const auto place = [&](std::size_t column, std::size_t row) {
        return Vector2{17 + step * (static_cast<float>(column) + 0.5f), 76 + 124 * static_cast<float>(row)};
    };
    for (std::size_t column = 0; column < skins.size(); ++column)
        for (std::size_t row = 0; row < 5; ++row) {
            if (!skins[column].drawings[row + 1]) continue; // some sets do not have all parts
            RobotFigure& figure = Add(place(column, row), {step - 18, 108});
            const auto module = static_cast<RobotModule>(row + 1);
            figure.SetBuild(FigureBuild::ForModule(module));
            figure.SetDrawing(module, skins[column].drawings[row + 1], nullptr, {0.85f, 0.85f, 0.85f, 1});
            figure.SetElement("steel");
            figure.material = Grey();
            figure.fits = true;
        }
    float x = 200;
    for (const auto& [name, skeleton] : data->All<SkeletonStaticData>()) {
        if (!skeleton.build.figure || x > 1800) continue;
        RobotFigure& figure = Add({x, 860}, {270, 400});
        figure.SetBuild(skeleton.build.figure);
        EquipSkin(figure, skins[0], "steel");
        figure.material = Grey();
        x += 250;
    }
    const Picture picture = SavePicture("modules");
    for (std::size_t row = 0; row < 5; ++row)
        for (std::size_t a = 0; a < skins.size(); ++a)
            for (std::size_t b = a + 1; b < skins.size(); ++b)
                if (skins[a].drawings[row + 1] && skins[b].drawings[row + 1])
                    EXPECT_GT(Difference(picture, place(a, row), place(b, row), static_cast<int>(step / 2) - 11), 0.2f)
                        << "row " << row << ": " << skins[a].skinName.View() << " and " << skins[b].skinName.View();
}

TEST_F(RobotGalleryTest, RobotsOfDifferentSetsLookDifferent) {
    constexpr std::array elements{"steel", "steel", "fire",  "fire",  "fire",  "fire",  "water",
                                  "water", "water", "water", "earth", "earth", "earth", "earth"};
    const std::vector<SkinData> skins(data->Get<SkinsData>().skins.begin(), data->Get<SkinsData>().skins.end());
    std::vector<FigureBuildPointer> builds;
    for (const auto& [name, skeleton] : data->All<SkeletonStaticData>())
        if (skeleton.build.figure) builds.push_back(skeleton.build.figure);
    const auto place = [](std::size_t i) {
        return Vector2{140 + 273 * static_cast<float>(i % 7), 140 + 268 * static_cast<float>(i / 7)};
    };
    const std::size_t robots = skins.size() * 2;
    for (std::size_t i = 0; i < robots; ++i) {
        RobotFigure& figure = Add(place(i), {173, 260});
        const std::size_t skin = i % skins.size();
        figure.SetBuild(builds[i < skins.size() ? i % 7 : (i + 3) % 7]);
        figure.SetFace("robot " + std::to_string(i));
        EquipSkin(figure, skins[skin], elements[skin % elements.size()]);
    }
    const Picture picture = SavePicture("robots");
    for (std::size_t a = 0; a < robots; ++a) {
        EXPECT_NE(picture.At(static_cast<int>(place(a).x), static_cast<int>(place(a).y)), picture.At(0, 0))
            << a << " can't be seen";
        for (std::size_t b = a + 1; b < robots; ++b)
            if (a % skins.size() != b % skins.size())
                EXPECT_GT(Difference(picture, place(a), place(b), 86), 0.1f) << a << " and " << b << " look alike";
    }
}

} // namespace
} // namespace vettle
