// One player's game with all services and an empty screen: build a widget on `canvas`, tap it, look at it.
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
    // Presses what lies in the middle of the node.
    void Tap(const Node& node);
    // A finger goes down on the node, moves that way and leaves after a while.
    void Press(const Node& node, Duration span, Vector2 way = {});
    // Places count from the upper left corner to the widget's middle.
    template <class Widget> Widget& Show(Vector2 place, std::string name = "widget") {
        auto& widget = Build<Widget>(canvas, std::move(name));
        widget.SetLocalPosition({place.x - 960, 540 - place.y});
        return widget;
    }
    // Fingers touch the canvas at random while widgets come and go on it. Each maker builds one on the canvas.
    using MakeWidget = Node& (*)(Node& canvas);
    void ExpectToSurviveRandomFingers(std::span<const MakeWidget> makers);
    // Kept in build/Pictures: open it.
    Picture Keep(const std::string& name);
    // Keeps the picture, too: each widget on the canvas has been drawn, and its texts can be read.
    void ExpectAllSeen(const std::string& name);

    Engine engine;
    TestDevice device{UtcTime()};
    TestBackend backend;
    AssetResourceContainer resources;
    std::optional<GameServices> services{GameFoundation{engine, device, backend, resources}};
    PlayerModel& player = backend.StartSession();
    Node& canvas = services->uiCore.uiCanvas;
};

} // namespace vettle
