#include "Services/GameServices.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Assets/IAssetResourceContainer.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Session/BackendClient.h"
#include "Tests/Services/TestBackend.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct NoResources : IAssetResourceContainer {
    IResourceProvider* FindResourceProvider(std::type_index) const override { return nullptr; }
};
struct NoSession : BackendClient {
    PlayerModel* PlayerUnchecked() const override { return nullptr; }
    ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>&) override { return PlatformResult::UnknownError; }
    ActionOutcome DryExecuteAction(const Poly<PlayerActionRoot>&) override { return PlatformResult::UnknownError; }
    bool Initialize() override { return true; }
    Session& Connection() override { return session; }
    ConnectionHealthType ConnectionHealth() const override { return ConnectionHealthType::NotConnected; }
    const Language* ActiveLanguage() const override { return language ? &*language : nullptr; }
    void SetCurrentLanguage(LanguageId) override {}

    std::optional<Language> language;
    IdleSession session;
};

struct GameServicesTest : testing::Test {
    Engine engine;
    TestDevice device{UtcTime()};
    NoSession backend;
    NoResources resources;
    std::optional<GameServices> services{GameFoundation{engine, device, backend, resources}};
};

TEST_F(GameServicesTest, ALabelFollowsTheLanguage) {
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

TEST_F(GameServicesTest, NodesEndBeforeTheServicesThatTheyUse) {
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
