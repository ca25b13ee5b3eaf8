#include "Tests/UI/TestScreen.h"

#include "App/ResourceProviders.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Texts/TextFiles.h"
#include "Tests/Services/UnreadableTexts.h"

#include <gmock/gmock.h>

namespace vettle {

TestScreen::TestScreen(const std::function<void(SharedGameConfig&)>& configure) {
    if (configure) configure(*backend.config);
    backend.language = ReadLanguage("en");
    player.playerName = "Ada";
    player.Messages().ConnectTo(&services->hub);
    AddGameData(engine.catalogue, ReadGameData());
    RegisterAllProviders(resources);
    const Task<> loading = resources.LoadAllAsync(services->assetLoader);
    while (!loading.IsDone()) Frame();
    loading.Result();
    services->all.RetainResources();
}

void TestScreen::Tap(const Node& node) {
    Frame();
    const Vector2 point = engine.screen.ToScreen(node, node.Rectangle().Centre());
    engine.input.Press(point);
    Frame();
    engine.input.Release(point);
    Frame();
}

Picture TestScreen::Keep(const std::string& name) {
    Frame();
    Picture picture = engine.TakePicture();
    std::filesystem::create_directories("build/Pictures");
    picture.SavePng("build/Pictures/" + name + ".png");
    return picture;
}

void TestScreen::ExpectAllSeen(const std::string& name) {
    const Picture picture = Keep(name);
    for (const Node* const widget : canvas.Children()) {
        if (!widget->IsActive()) continue;
        const Vector2 low = engine.screen.ToScreen(*widget, widget->Rectangle().min);
        const Vector2 high = engine.screen.ToScreen(*widget, widget->Rectangle().max);
        std::set<Pixel> colors;
        for (int y = std::max(0, static_cast<int>(low.y)); y < std::min<int>(picture.Height(), high.y); ++y)
            for (int x = std::max(0, static_cast<int>(low.x)); x < std::min<int>(picture.Width(), high.x); ++x)
                colors.insert(picture.At(x, picture.Height() - 1 - y));
        EXPECT_GT(colors.size(), 1) << widget->Path() << " can't be seen";
    }
    EXPECT_THAT(UnreadableTexts(engine.stage), testing::IsEmpty());
}

} // namespace vettle
