// The services of the device. Their asynchronous answers arrive in a later frame.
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
    // `analytics` is the folder for the files of the analytics senders. If it is empty, the senders keep their calls in
    // memory.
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

// Prevents a second game in the same folder: two games that save the same player would undo each other's progress.
class SingleGameLock {
public:
    // Throws `AlreadyRunningError` if another game uses the folder.
    explicit SingleGameLock(const std::filesystem::path& folder);
    ~SingleGameLock();
    SingleGameLock(const SingleGameLock&) = delete;

private:
    const int _lock; // a file lock, which the system releases even if the game crashes
};

// Writes the log of the running loop to a file in the folder, for the analysis of problems that players report.
struct GameLog {
    explicit GameLog(const std::filesystem::path& folder);
};

struct DesktopParts {
    SingleGameLock gameLock;
    GameLog log; // starts before the saved files are read, since they may be damaged
    DiskFiles disk;
    SystemClock systemClock;
    DesktopSystem desktop;
};
struct DesktopDevice : private DesktopParts, Device {
    explicit DesktopDevice(const std::filesystem::path& folder)
        : DesktopParts{SingleGameLock(folder), GameLog(folder), DiskFiles(folder), {}, {}},
          Device(disk, systemClock, desktop, folder / "analytics") {}
};

// Keeps everything in memory, where a test can read and change it.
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
