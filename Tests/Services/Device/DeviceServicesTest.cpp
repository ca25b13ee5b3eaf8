#include "Platform/Device/Preferences.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Device/GamingServicesInitService.h"
#include "Services/Device/LogService.h"
#include "Services/Device/VibrationService.h"
#include "Services/Scene/UpdateService.h"
#include "Tests/Services/TestResources.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct VibrationServiceTest : testing::Test {
    VibrationServiceTest() { update.Retain(resources); }
    int Played() const {
        return haptics.played.contains(HapticPreset::LightImpact) ? haptics.played.at(HapticPreset::LightImpact) : 0;
    }

    Engine engine;
    NoResources resources;
    MemoryFiles files;
    Preferences preferences{files};
    Haptics haptics;
    UpdateService update;
};

TEST_F(VibrationServiceTest, IsOffUntilThePlayerSwitchesItOn) {
    VibrationService vibration(update, preferences, haptics);
    EXPECT_EQ(preferences.GetInt("Settings.VibrationState", -1), 0);
    vibration.Vibrate();
    EXPECT_EQ(Played(), 0);
    vibration.SetVibrationState(true);
    EXPECT_TRUE(VibrationService(update, preferences, haptics).GetVibrationState());
    preferences.SetInt("Settings.VibrationState", 2);
    EXPECT_FALSE(VibrationService(update, preferences, haptics).GetVibrationState());
}

TEST_F(VibrationServiceTest, PlaysAtMostOneEffectInATenthOfASecond) {
    VibrationService vibration(update, preferences, haptics);
    vibration.SetVibrationState(true);
    vibration.Vibrate();
    vibration.Vibrate();
    EXPECT_EQ(Played(), 1);
    engine.Frame(0.2s);
    vibration.Vibrate();
    EXPECT_EQ(Played(), 2);

    engine.loop.clocks.timeScale = 0;
    engine.Frame(1s);
    vibration.Vibrate();
    EXPECT_EQ(Played(), 2);
}

TEST(LogService, WritesMessagesOnlyWhileItIsEnabled) {
    Loop loop;
    const CapturedLog log;
    LogService service(true);
    service.LogDebug("one");
    service.LogWarning("two");
    service.LogError("three");
    service.isLogEnabled = false;
    service.LogError("four");
    ASSERT_EQ(log.entries.size(), 3u);
    EXPECT_EQ(log.entries[1].text, "two");
    EXPECT_EQ(log.entries[1].level, LogLevel::Warning);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST(GamingServicesInitService, AFailedStartIsOnlyLogged) {
    Loop loop;
    const CapturedLog log;
    LogService service(true);
    OnlinePlatform platform;
    platform.startError = "no network";
    GamingServicesInitService gamingServices(service, platform);
    for (int i = 0; i < 3; ++i) loop.Frame(10ms);
    EXPECT_EQ(platform.environment, "production");
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
    EXPECT_TRUE(log.Has("no network"));
}

} // namespace
} // namespace vettle
