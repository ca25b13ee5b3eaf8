#include "Services/GameServices.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Scene/UpdateService.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestResources.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct GameServicesTest : testing::Test {
    Engine engine;
    TestDevice device{UtcTime()};
    TestBackend backend; // without a session
    NoResources resources;
    std::optional<GameServices> services{GameFoundation{engine, device, backend, resources}};
};

TEST_F(GameServicesTest, LabelFollowsTheLanguage) {
    engine.stage.layouts.Set("Label", R"({"": {"key": "common_btn_continue"}})");
    const auto& label = Build<Label>(engine.stage.Root(), "title");
    EXPECT_EQ(label.text.Get(), "");
    backend.language.emplace().translations = {{"common_btn_continue", "Continue"}};
    backend.onInitialLanguageSet.Raise();
    EXPECT_EQ(label.text.Get(), "Continue");
    backend.language->translations = {{"common_btn_continue", "Weiter"}};
    backend.onActiveLanguageChanged.Raise();
    EXPECT_EQ(label.text.Get(), "Weiter");
}

TEST_F(GameServicesTest, NodesAreDestroyedBeforeTheirServices) {
    struct Clock : Node {
        void OnEnabled() override { Listen<&Clock::Tick>(Services().update.onUpdate); }
        void OnDestroyed() override { Services().update.Pause(); }
        void Tick() { ++ticks; }
        int ticks = 0;
    };
    services->all.RetainResources();
    const auto& clock = Build<Clock>(engine.stage.Root(), "clock");
    engine.Frame(Seconds(0.1));
    EXPECT_EQ(clock.ticks, 1);
    services.reset();
    EXPECT_EQ(engine.loop.services, nullptr);
    engine.Frame(Seconds(0.1));
}

} // namespace
} // namespace vettle
