// A game with one player, all services and an empty screen. A test builds widgets on `canvas`, taps them and checks the
// result.
#pragma once

#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/View.h"
#include "Services/Assets/AssetResourceContainer.h"
#include "Services/GameServices.h"
#include "Services/StaticData/GameData.h"
#include "Tests/Services/TestBackend.h"
#include "UI/Windows/UICoreProvider.h"

#include <gtest/gtest.h>

namespace vettle {

using namespace std::chrono_literals;

struct TestScreen : testing::Test {
    explicit TestScreen(const std::function<void(SharedGameConfig&)>& configure = {});

    void Frame(Duration passed = 16ms) { engine.Frame(passed); }
    void Run(Duration span) {
        for (Duration passed; passed < span; passed = passed + 16ms) Frame();
    }
    // Taps the middle of the node.
    void Tap(const Node& node);
    // Presses the node, moves the finger by `way` and releases it after `span`.
    void Press(const Node& node, Duration span, Vector2 way = {});
    // `place` is the middle of the widget, counted from the upper left corner.
    template <class Widget> Widget& Show(Vector2 place, std::string name = "widget") {
        auto& widget = Build<Widget>(canvas, std::move(name));
        widget.SetLocalPosition({place.x - 960, 540 - place.y});
        return widget;
    }
    // Touches the canvas at random places while widgets are built and destroyed. Each maker builds one widget on the
    // canvas.
    using MakeWidget = Node& (*)(Node& canvas);
    void ExpectToSurviveRandomTouches(std::span<const MakeWidget> makers);
    // Saves a picture of the screen in build/Pictures.
    Picture SavePicture(const std::string& name);
    // Saves a picture, too. Checks that each widget on the canvas is visible and that its texts are readable.
    void ExpectAllVisible(const std::string& name);

    Engine engine;
    TestDevice device{UtcTime()};
    TestBackend backend;
    AssetResourceContainer resources;
    std::optional<GameServices> services{GameFoundation{engine, device, backend, resources}};
    PlayerModel& player = backend.StartSession();
    Node& canvas = services->uiCore.uiCanvas;
};

} // namespace vettle
