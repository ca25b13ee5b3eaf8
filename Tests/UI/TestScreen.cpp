#include "Tests/UI/TestScreen.h"

#include "App/ResourceProviders.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Texts/TextFiles.h"
#include "Tests/Services/ExpectNoExceptions.h"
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

void TestScreen::Press(const Node& node, Duration span, Vector2 way) {
    Frame();
    const Vector2 point = engine.screen.ToScreen(node, node.Rectangle().Centre());
    engine.input.Press(point);
    Frame();
    for (int i = 1; i <= 4 && way != Vector2(); ++i) {
        engine.input.MoveTo(point + way * (static_cast<float>(i) / 4));
        Frame();
    }
    Run(span);
    engine.input.Release(point + way);
    Frame();
}

Picture TestScreen::SavePicture(const std::string& name) {
    Frame();
    Picture picture = engine.TakePicture();
    picture.SavePng("build/Pictures/" + name + ".png");
    return picture;
}

void TestScreen::ExpectAllVisible(const std::string& name) {
    const Picture picture = SavePicture(name);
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

void TestScreen::ExpectToSurviveRandomTouches(std::span<const MakeWidget> makers) {
    CapturedLog log;
    Random random(7);
    std::vector<Handle<Node>> widgets;
    for (int step = 0; step < 3000; ++step) {
        if (random.Range(0, 10) == 0) {
            Node& widget = makers[static_cast<std::size_t>(random.Range(0, static_cast<int>(makers.size())))](canvas);
            widget.SetLocalPosition({random.Range(-800.0f, 800.0f), random.Range(-400.0f, 400.0f)});
            widgets.emplace_back(widget);
        }
        if (widgets.size() > 8 || (!widgets.empty() && random.Range(0, 40) == 0)) {
            const auto gone = widgets.begin() + random.Range(0, static_cast<int>(widgets.size()));
            if (*gone) random.Range(0, 2) ? (*gone)->Destroy() : (*gone)->DestroyAtOnce();
            widgets.erase(gone);
        }
        const Vector2 finger{random.Range(0.0f, 1920.0f), random.Range(0.0f, 1080.0f)};
        const int action = random.Range(0, 3);
        if (action == 0) engine.input.Press(finger);
        if (action == 1) engine.input.MoveTo(finger);
        if (action == 2) engine.input.Release(finger);
        Frame();
    }
    ExpectNoExceptions(log);
}

} // namespace vettle
