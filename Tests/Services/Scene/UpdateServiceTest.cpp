#include "Services/Scene/UpdateService.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Session/ConnectionHealthService.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestResources.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct UpdateServiceTest : testing::Test {
    std::string Frame() {
        engine.Frame(std::chrono::milliseconds(20));
        return std::exchange(journal, {});
    }

    Engine engine;
    NoResources resources;
    UpdateService update;
    std::string journal;
};

TEST_F(UpdateServiceTest, RaisesFrameEventsWhileItIsNotPaused) {
    update.onLateUpdate.Add([&] { journal += "late "; });
    update.onUpdate.Add([&] { journal += "update "; });
    update.onFixedUpdate.Add([&] { journal += "fixed "; });
    update.onAlwaysUpdate.Add([&] { journal += "always "; });
    update.Resume();
    EXPECT_EQ(Frame(), ""); // no events before `Retain`
    update.Pause();
    update.Retain(resources);
    EXPECT_EQ(Frame(), "fixed always update late ");
    update.Pause();
    update.Pause();
    update.Retain(resources); // a reload changes nothing
    EXPECT_EQ(Frame(), "always ");
    update.Resume();
    EXPECT_EQ(Frame(), "fixed always update late ");
}

TEST_F(UpdateServiceTest, ReportsChangesOfTheConnection) {
    TestBackend backend;
    ConnectionHealthService connection(update, backend);
    connection.onHealthChanged.Add([&](ConnectionHealthType health) { journal += ToName(health) + ' '; });
    update.Retain(resources);
    update.Pause();
    for (const auto health : {ConnectionHealthType::Healthy, ConnectionHealthType::Healthy,
                              ConnectionHealthType::Unhealthy, ConnectionHealthType::NotConnected}) {
        backend.health = health;
        engine.Frame({});
    }
    EXPECT_EQ(journal, "Healthy Unhealthy NotConnected ");
}

} // namespace
} // namespace vettle
