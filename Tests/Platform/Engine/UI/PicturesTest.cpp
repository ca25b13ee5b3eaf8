// Draws screens and saves their pictures in build/Pictures, so that a developer can look at them.
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Dropdown.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/InputField.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Engine/UI/Slider.h"
#include "Platform/Engine/UI/Toggle.h"
#include "Tests/Support/AreApart.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

struct PicturesTest : testing::Test {
    PicturesTest() { canvas.Attach<Canvas>(); }

    Picture Keep(const std::string& name) {
        engine.Frame(Seconds(0.016));
        Picture picture = engine.TakePicture();
        picture.SavePng("build/Pictures/" + name + ".png");
        return picture;
    }
    Color ColorAt(const Picture& picture, const Node& node, Vector2 local = {}) const {
        const Vector2 pixel = engine.screen.ToPixels(node)(local);
        const Pixel value = picture.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
        const auto part = [value](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
        return {part(16), part(8), part(0), 1};
    }

    Engine engine;
    Node& canvas = Build(engine.stage.Root(), "UI");
};

class WidgetsWindow : public View {
public:
    Part<Button> closeButton{this, "closeButton"};
    Part<Label> title{this, "title"};
    Part<Label> line{this, "line"};
    Part<Button> claimRewardButton{this, "claimRewardButton"};
    Part<Button> lockedButton{this, "lockedButton"};
    Part<Button> settingsButton{this, "settingsButton"};
    Part<Toggle> musicToggle{this, "musicToggle"};
    Part<Toggle> soundToggle{this, "soundToggle"};
    Part<Slider> volume{this, "volume"};
    Part<InputField> playerName{this, "playerName"};
    Part<Dropdown> language{this, "language"};
    Part<Image> vettle{this, "vettle"};
    Part<RobotFigure> robot{this, "robot"};

private:
    void OnCreated() override {
        title->SetStyle("title");
        title->text = "All widgets";
        line->SetStyle("line");
        line->text = "A second line with <color=#5FFF65>(+42%)</color> and <sprite name=infinity> power";
        lockedButton->interactable = false;
        settingsButton->sprite = "cog";
        settingsButton->text = "";
        soundToggle->SetOn(true);
        volume->SetValue(0.6f);
        playerName->SetText("Ada");
        language->options = {"English", "Deutsch", "Polski"};
        language->SetWithoutEvent(0);
        vettle->sprite = "vettle";
    }
};

TEST_F(PicturesTest, ArrangesAllWidgetsWithoutALayout) {
    auto& window = Build<WidgetsWindow>(canvas, "WidgetsWindow");
    const Picture picture = Keep("widgets");
    const Look& look = engine.stage.look;
    EXPECT_EQ(ColorAt(picture, *window.claimRewardButton, {0, 38}), look.BoxOnCream(look.GetColor("plate")));
    window.language->Open();
    Keep("dropdown");
    window.language->Close();
    // No widget covers another one.
    const std::vector<Node*> parts = window.title->Parent()->Children();
    for (const Node* part : parts)
        for (const Node* other : parts)
            if (part != other) EXPECT_TRUE(AreApart(*part, *other)) << part->name << " and " << other->name;
}

class CellView : public View {
public:
    Part<Image> icon{this, "icon"};
    Part<Label> title{this, "title"};
    Part<Button> pickButton{this, "pickButton"};
};

TEST_F(PicturesTest, ShowsAListOf500Cells) {
    auto& list = Build<ScrollView>(canvas, "list");
    list.SetSize({1000, 900});
    for (int i = 0; i < 500; ++i) {
        auto& cell = Build<CellView>(list.Content(), std::to_string(i));
        cell.icon->sprite = i % 2 ? "robot" : "vettle";
        cell.title->text = "Cell " + std::to_string(i);
    }
    engine.Frame(Seconds(0.016));
    list.SetNormalizedPosition({0, 0.5f});
    Keep("list");
    EXPECT_EQ(list.Content().ChildCount(), 500);
    EXPECT_GT(list.Content().Size().y, 500 * 100);
}

class CurrencyView : public View {
public:
    Part<Image> icon{this, "icon"};
    Part<Label> amount{this, "amount"};
    Part<Button> addButton{this, "addButton"};
};

class HubView : public View {
public:
    Part<Label> playerName{this, "playerName"};
    Part<Image> experience{this, "experience"};
    Part<Label> level{this, "level"};
    PartList<CurrencyView> currencies{this, "currencies", 3};
    Part<Button> mailButton{this, "mailButton"};
    Part<Button> settingsButton{this, "settingsButton"};
    Part<RobotFigure> robot{this, "robot"};
    Part<Label> robotName{this, "robotName"};
    Part<Button> robotButton{this, "robotButton"};
    Part<Button> squadButton{this, "squadButton"};
    Part<Button> shopButton{this, "shopButton"};
    Part<Button> battleButton{this, "battleButton"};
};

constexpr const char* kCurrencyLayout = R"({
    "backdrop": {"add": "Image", "margins": 0, "box": "pill"},
    "icon": {"anchor": "left", "at": [18, 0], "size": [44, 44]},
    "amount": {"anchor": "left", "at": [78, 0], "size": [110, 40], "style": "value"},
    "addButton": {"anchor": "right", "at": [8, 0], "size": [52, 52], "box": "add", "sprite": "plus-thick edge"}
})";

constexpr const char* kHubLayout = R"({
    "": {"anchor": "fill"},
    "scenery": {"add": "Scenery", "place": "Workshop"},
    "player": {"add": "Image", "anchor": "top left", "at": [28, 24], "size": [420, 104], "box": "panel"},
    "portrait": {"add": "Image", "anchor": "top left", "at": [40, 36], "size": [80, 80], "box": "steel", "sprite": "robot-happy"},
    "playerName": {"anchor": "top left", "at": [140, 40], "size": [280, 44], "style": "value", "align": [0, 0.5], "text": "Ada"},
    "bar": {"add": "Image", "anchor": "top left", "at": [140, 88], "size": [230, 20], "box": "pill"},
    "experience": {"anchor": "top left", "at": [140, 88], "size": [230, 20], "box": "fill", "fill": 0.65},
    "level": {"anchor": "top left", "at": [374, 78], "size": [50, 40], "color": "brass", "text": "12"},
    "currencies": {"anchor": "top", "at": [144, 40], "size": [840, 68], "arrange": "row", "spacing": 30},
    "currencies/0": {"size": [250, 68]},
    "currencies/0/icon": {"sprite": "vettle"},
    "currencies/0/amount": {"text": "24,310"},
    "currencies/1": {"size": [250, 68]},
    "currencies/1/icon": {"sprite": "diamond"},
    "currencies/1/amount": {"text": "385"},
    "currencies/2": {"size": [250, 68]},
    "currencies/2/icon": {"sprite": "battery"},
    "currencies/2/amount": {"text": "8/10"},
    "mailButton": {"anchor": "top right", "at": [132, 32], "size": [88, 84], "sprite": "email"},
    "settingsButton": {"anchor": "top right", "at": [28, 32], "size": [88, 84], "sprite": "cog"},
    "robotName": {"anchor": "top", "at": [0, 180], "size": [700, 80], "style": "title", "text": "Scrapjaw"},
    "plate": {"add": "Image", "anchor": "bottom", "at": [0, 104], "size": [540, 60], "box": "pill", "color": "#ffffff60"},
    "robot": {"anchor": "bottom", "at": [0, 120], "size": [400, 600]},
    "robotButton": {"anchor": "bottom left", "at": [28, 32], "size": [176, 148], "text": "Robot", "textSize": 30, "sprite": "wrench brass"},
    "squadButton": {"anchor": "bottom left", "at": [224, 32], "size": [176, 148], "text": "Squad", "textSize": 30, "sprite": "account-group brass"},
    "shopButton": {"anchor": "bottom left", "at": [420, 32], "size": [176, 148], "text": "Shop", "textSize": 30, "sprite": "store brass"},
    "battleButton": {"anchor": "bottom right", "at": [28, 32], "size": [452, 148], "box": "primary", "text": "Battle", "textSize": 72, "sprite": "sword-cross brassInk"}
})";

class RewardView : public View {
public:
    Part<Image> picture{this, "picture"};
    Part<Label> amount{this, "amount"};
};

class VictoryPopup : public View {
public:
    Part<Label> title{this, "title"};
    PartList<Image> stars{this, "stars", 3};
    PartList<RewardView> rewards{this, "rewards", 4};
    Part<Button> collectButton{this, "collectButton"};
};

constexpr const char* kRewardLayout = R"({
    "backdrop": {"add": "Image", "margins": 0, "box": "well"},
    "picture": {"anchor": "top", "at": [0, 8], "size": [200, 160], "box": "tile", "iconShare": 0.62},
    "amount": {"anchor": "bottom", "at": [0, 12], "size": [190, 46], "style": "value"}
})";

constexpr const char* kVictoryLayout = R"({
    "": {"anchor": "fill"},
    "shade": {"add": "Image", "margins": 0, "box": "shade"},
    "panel": {"add": "Image", "anchor": "center", "size": [1060, 720], "box": "popup"},
    "head": {"add": "Image", "anchor": "center", "at": [0, 300], "size": [1060, 120], "box": "head"},
    "title": {"anchor": "center", "at": [0, 292], "size": [900, 90], "style": "title", "textSize": 64, "color": "brass", "text": "Victory!"},
    "stars": {"anchor": "center", "at": [0, 152], "size": [420, 120], "arrange": "row", "spacing": 20},
    "stars/0": {"sprite": "star legendary", "size": [110, 110]},
    "stars/1": {"sprite": "star legendary", "size": [110, 110]},
    "stars/2": {"sprite": "star plateLight", "size": [110, 110]},
    "rewards": {"anchor": "center", "at": [0, -68], "size": [1000, 236], "arrange": "row", "spacing": 24},
    "rewards/0": {"size": [216, 236]},
    "rewards/0/picture": {"sprite": "hexagon-multiple edge", "color": "common"},
    "rewards/0/amount": {"text": "250"},
    "rewards/1": {"size": [216, 236]},
    "rewards/1/picture": {"sprite": "robot-industrial edge", "color": "epic"},
    "rewards/1/amount": {"text": "×1"},
    "rewards/2": {"size": [216, 236]},
    "rewards/2/picture": {"sprite": "file-document-outline edge", "color": "rare"},
    "rewards/2/amount": {"text": "×12"},
    "rewards/3": {"size": [216, 236]},
    "rewards/3/picture": {"sprite": "star-circle edge", "color": "uncommon"},
    "rewards/3/amount": {"text": "×60"},
    "collectButton": {"anchor": "center", "at": [0, -274], "size": [600, 108], "box": "primary", "textSize": 56}
})";

TEST_F(PicturesTest, ShowsAPopupOverADimmedScreen) {
    Layouts& layouts = engine.stage.layouts;
    layouts.Set("CurrencyView", kCurrencyLayout);
    layouts.Set("HubView", kHubLayout);
    layouts.Set("RewardView", kRewardLayout);
    layouts.Set("VictoryPopup", kVictoryLayout);
    Build<HubView>(canvas, "HubView");
    Keep("hub");
    auto& popup = Build<VictoryPopup>(canvas, "VictoryPopup");
    const Picture picture = Keep("popup");
    EXPECT_EQ(ColorAt(picture, *popup.collectButton, {200, 0}), engine.stage.look.GetColor("brass"));
}

TEST_F(PicturesTest, ShowsEveryScenery) {
    auto& scenery = Build<Scenery>(canvas, "Scenery");
    for (const auto& file : std::filesystem::directory_iterator(GameFile("Content/Sceneries"))) {
        if (file.path().extension() != ".json") continue;
        scenery.Show(file.path().stem());
        const Picture picture = Keep("place-" + file.path().stem().string());
        const Vector2 corner = scenery.Rectangle().min, step = scenery.Rectangle().Size() * 0.05f;
        bool isSeen = false; // some sceneries are only a piece of furniture and leave most of the screen empty
        for (int x = 1; x < 20; ++x)
            for (int y = 1; y < 20; ++y)
                isSeen |= ColorAt(picture, scenery, corner + Vector2{step.x * x, step.y * y}) !=
                          engine.stage.look.GetColor("night");
        EXPECT_TRUE(isSeen) << file.path();
    }
}

TEST_F(PicturesTest, SceneryLayersFollowTheCameraAndAcceptMaterials) {
    auto& scenery = Build<Scenery>(canvas, "Scenery");
    scenery.ShowJson(R"({"far": {"depth": 0.5, "shapes": [{"box": [-50, -50, 100, 100], "color": "good"}]},
                         "near": {"from": [0, 0.5], "shapes": [{"box": [0, -50, 100, 100], "color": "good"}]}})",
                     "test");
    const Color night = engine.stage.look.GetColor("night");
    const Color good = engine.stage.look.GetColor("good");
    const auto colors = [&, nearMiddle = Vector2{-910, 0}] {
        const Picture picture = Keep("layers");
        return std::array{ColorAt(picture, scenery), ColorAt(picture, scenery, {200, 0}),
                          ColorAt(picture, scenery, nearMiddle)};
    };
    EXPECT_EQ(colors(), (std::array{good, night, good}));
    scenery.Slide({400, 0});
    EXPECT_EQ(colors(), (std::array{night, good, good}));
    const auto gone = std::make_shared<Material>();
    gone->Set("_Fade", 1.0f);
    scenery.SetMaterial(gone, "far");
    EXPECT_EQ(colors(), (std::array{night, night, good}));
    scenery.SetMaterial({});
    EXPECT_EQ(colors(), (std::array{night, good, good}));
}

TEST_F(PicturesTest, NodesWithTheirOwnSortingFadeAsOneLayer) {
    Node& panel = Build(canvas, "panel");
    SetSorting(panel, SortingLayer::UI, 1);
    for (const char* color : {"#FF0000", "#0000FF"}) {
        auto& sheet = Build<Image>(panel, color);
        sheet.SetSize({400, 400});
        BoxStyle paint;
        paint.color = engine.stage.look.GetColor(color);
        sheet.box = paint;
    }
    engine.Frame(Seconds(0.016));
    const Color behind = ColorAt(engine.TakePicture(), canvas, {-800, 0});
    panel.group.alpha = 0.5f;
    const Color seen = ColorAt(Keep("FadingPanel"), panel);
    EXPECT_NEAR(seen.r, behind.r / 2, 0.02) << "the red sheet lies behind the blue one";
    EXPECT_NEAR(seen.b, 0.5f + behind.b / 2, 0.02);
}

} // namespace
} // namespace vettle
