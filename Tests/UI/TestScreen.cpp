#include "Tests/UI/TestScreen.h"

#include "App/ResourceProviders.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Texts/TextFiles.h"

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

} // namespace vettle
