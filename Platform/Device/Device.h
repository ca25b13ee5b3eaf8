// All that the device does for the game. Its answers come in a later turn.
#pragma once

#include "Platform/Device/Accounts.h"
#include "Platform/Device/Analytics.h"
#include "Platform/Device/DeviceSystem.h"
#include "Platform/Device/Haptics.h"
#include "Platform/Device/Notifications.h"
#include "Platform/Device/Preferences.h"
#include "Platform/Device/Prompts.h"
#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/Files.h"

namespace vettle {

struct Device {
    // Senders write into files of this folder; without one their calls can be read here.
    Device(Files& files, WallClock& clock, DeviceSystem& system, const std::filesystem::path& analytics = {});

    Files& files;
    WallClock& clock;
    Preferences preferences;
    DeviceSystem& system;

    Haptics haptics;
    Notifications notifications;
    SignInBridge signIn;
    GamesAccount games;
    OnlinePlatform platform;
    AnalyticsSender productAnalytics, appAnalytics, attribution;
    ConsentForm consent;
    StoreReview review;
    Store store;
};

// Two games that save the same player would undo each other's progress.
class OnlyGame {
public:
    explicit OnlyGame(const std::filesystem::path& folder); // throws while another one runs there
    ~OnlyGame();
    OnlyGame(const OnlyGame&) = delete;

private:
    const int _lock; // which the system opens however the game ends
};

struct DesktopParts {
    OnlyGame only;
    DiskFiles disk;
    SystemClock systemClock;
    DesktopSystem desktop;
};
struct DesktopDevice : private DesktopParts, Device {
    explicit DesktopDevice(const std::filesystem::path& folder)
        : DesktopParts{OnlyGame(folder), DiskFiles(folder), {}, {}},
          Device(disk, systemClock, desktop, folder / "analytics") {}
};

// Forgets everything, and a test can look into it and change it.
struct TestParts {
    MemoryFiles memory;
    SetClock setClock;
    RecordedSystem recorded;
};
struct TestDevice : TestParts, Device {
    explicit TestDevice(UtcTime now, MemoryFiles files = {})
        : TestParts{std::move(files), SetClock(now), {}}, Device(memory, setClock, recorded) {}
};

} // namespace vettle
