#include "Platform/Device/Device.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"

#include <gtest/gtest.h>
#include <regex>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct SlowFiles : MemoryFiles {
    void Write(const std::string& name, std::string_view bytes) override {
        for (int i = 0; i < 5000 && isBusy; ++i) std::this_thread::sleep_for(1ms);
        MemoryFiles::Write(name, bytes);
        ++written;
    }
    bool IsSlow() const override { return true; }

    std::atomic<bool> isBusy = true; // if true, writes take five seconds
    std::atomic<int> written = 0;
};

struct DeviceTest : testing::Test {
    std::string Saved() { return device.memory.Read("preferences.json").value_or(""); }
    template <class T> T Answer(const Task<T>& task) {
        EXPECT_FALSE(task.IsDone()); // answers never arrive during the call
        loop.Frame(16ms);
        return task.Result();
    }

    Loop loop;
    TestDevice device{std::chrono::sys_days(2024y / 3 / 10)};
};

TEST_F(DeviceTest, PreferencesAreSavedAutomatically) {
    device.preferences.SetInt("Settings.SoundState", 1);
    EXPECT_EQ(Saved(), "");
    loop.Frame(1s);
    const std::string first = Saved();
    EXPECT_NE(first.find("Settings.SoundState"), std::string::npos);

    device.preferences.SetText("name", "Ann");
    loop.application.focusChanged.Raise(false);
    const std::string second = Saved();
    EXPECT_NE(second, first);
    // Set by a listener while the game loses the focus.
    device.preferences.SetText("Notifications.LastActiveTime", "now");
    EXPECT_NE(Saved(), second);

    const Preferences again(device.memory);
    EXPECT_EQ(again.GetInt("Settings.SoundState"), 1);
    EXPECT_EQ(again.GetText("name"), "Ann");
    EXPECT_EQ(again.GetInt("name", 7), 7); // the value has another type
    EXPECT_FALSE(again.Has("missing"));
}

TEST_F(DeviceTest, GamePlaysOnWhilePreferencesAreWritten) {
    SlowFiles files;
    Preferences preferences(files);
    for (const char* key : {"first", "second"}) {
        preferences.SetInt(key, 1);
        loop.Frame(1s);
    }
    EXPECT_EQ(files.written, 0) << "the game has waited for the file";
    files.isBusy = false;
    for (int i = 0; i < 5000 && files.written < 2; ++i) {
        std::this_thread::sleep_for(1ms);
        loop.Frame(1ms);
    }
    EXPECT_EQ(files.written, 2);
    EXPECT_EQ(Preferences(files).GetInt("second"), 1);
}

TEST_F(DeviceTest, GameStartsDespiteBrokenPreferencesAndAFullDisk) {
    const CapturedLog log;
    device.memory.Write("preferences.json", "{\"name\": \"An");
    Preferences preferences(device.memory);
    EXPECT_EQ(device.memory.Read("preferences.json.broken"), "{\"name\": \"An");
    preferences.SetInt("level", 3);
    device.memory.isFull = true;
    preferences.Save();
    Preferences(device.memory).GetInt("level"); // the game starts although the file can't be written
    device.memory.isFull = false;
    preferences.Save();
    EXPECT_EQ(Preferences(device.memory).GetInt("level"), 3);
    EXPECT_EQ(log.Count(LogLevel::Error), 4);
}

TEST_F(DeviceTest, OpensOnlyWebAndMailAddresses) {
    const CapturedLog log;
    EXPECT_TRUE(device.system.OpenAddress("mailto:help@example.org?subject=" + EscapeForAddress("1+1 = ü?")));
    EXPECT_FALSE(device.system.OpenAddress("file:///etc/passwd"));
    EXPECT_FALSE(device.system.OpenAddress("-help"));
    EXPECT_EQ(device.recorded.opened, std::vector<std::string>{"mailto:help@example.org?subject=1%2B1+%3D+%C3%BC%3F"});
}

TEST_F(DeviceTest, SilentSignInSucceedsAfterAManualOne) {
    EXPECT_EQ(Answer(device.signIn.SignInAsync("client", false)).code, SignInCode::NoCredential);
    EXPECT_TRUE(Answer(device.signIn.SignInAsync("client", true)).IsSuccess());
    EXPECT_TRUE(Answer(device.signIn.SignInAsync("client", false)).IsSuccess());
    device.signIn.answer = SignInAnswer{.idToken = ""};
    EXPECT_FALSE(Answer(device.signIn.SignInAsync("client", true)).IsSuccess());
    for (const auto& [errorCode, code] : {std::pair(0, SignInCode::Unknown), std::pair(1, SignInCode::Cancelled),
                                          std::pair(2, SignInCode::NoCredential), std::pair(3, SignInCode::Unknown)}) {
        device.signIn.answer = SignInAnswer{.errorCode = errorCode, .message = "no"};
        EXPECT_EQ(Answer(device.signIn.SignInAsync("client", true)).code, code) << errorCode;
    }
    EXPECT_EQ(Answer(device.games.SignInAsync(false)), GamesSignInStatus::Cancelled);
    EXPECT_EQ(Answer(device.games.ServerCodeAsync()), "");
    EXPECT_EQ(Answer(device.games.SignInAsync(true)), GamesSignInStatus::Success);
    EXPECT_EQ(Answer(device.games.ServerCodeAsync()), "local:test-device");
}

TEST_F(DeviceTest, NotificationsHaveNumbersAndAreCancelledTogether) {
    device.notifications.answer = PermissionAnswer::Denied;
    EXPECT_EQ(Answer(device.notifications.RequestPermissionAsync("post")).answer, PermissionAnswer::Denied);
    EXPECT_FALSE(device.notifications.HasPermission());
    const int first =
        device.notifications.Schedule({.title = "Ready", .text = "Come back", .fireTime = device.clock.LocalNow()});
    EXPECT_NE(device.notifications.Schedule({.title = "Ready", .text = "Come back"}), first);
    device.notifications.CancelAll();
    EXPECT_TRUE(device.notifications.scheduled.empty());
}

TEST(DesktopDeviceTest, KeepsItsIdAndWritesAnalyticsInOrder) {
    ::setenv("SDL_VIDEODRIVER", "dummy", 1);
    const Loop loop;
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / Format("vettle-device-{0}", ::getpid());
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder / "analytics");
    std::ofstream(folder / "lock");
    std::filesystem::permissions(folder / "lock", std::filesystem::perms::owner_read); // from a restored backup
    std::ofstream(folder / "private") << "mine";
    std::filesystem::create_hard_link(folder / "private", folder / "analytics" / "product.log"); // from another player
    std::string id;
    for (int start = 0; start < 2; ++start) {
        DesktopDevice device(folder);
        if (start == 0) id = device.system.id;
        EXPECT_EQ(device.system.id, id);
        EXPECT_EQ(id.size(), 32u);
        EXPECT_THROW(DesktopDevice{folder}, std::runtime_error) << "they would overwrite each other's player";
        device.productAnalytics.SendEvent("battle", {{"won", true}, {"damage", 7.5}, {"level", std::int64_t{3}}});
        // The event waits until the sender has started.
        device.productAnalytics.Start("secret-key", {{"log", std::string("debug")}});
    }
    std::ifstream file(folder / "analytics" / "product.log");
    const std::string lines(std::istreambuf_iterator<char>(file), {});
    const std::string ofOneRun =
        "{\"time\":\"now\",\"start\":\"\",\"values\":{\"log\":\"debug\"}}\n"
        "{\"time\":\"now\",\"event\":\"battle\",\"values\":{\"won\":true,\"damage\":7.5,\"level\":3}}\n";
    EXPECT_EQ(std::regex_replace(lines, std::regex("20[^\"]+ Z"), "now"), ofOneRun + ofOneRun);
    EXPECT_EQ(std::filesystem::file_size(folder / "private"), 4u) << "the game wrote into another file";
    std::ofstream(folder / "preferences.json") << "damaged";
    DesktopDevice{folder};
    EXPECT_GT(std::filesystem::file_size(folder / "game.log"), 0u) << "the log does not name the damaged file";
    std::filesystem::remove_all(folder);
}

TEST_F(DeviceTest, ConsentFormIsShownOnlyOnce) {
    ConsentForm& consent = device.consent;
    consent.requiredStatus = ConsentStatus::Required;
    for (int start = 0; start < 2; ++start) {
        const Task<> update = consent.UpdateAsync();
        loop.Frame(16ms);
        const Task<> show = consent.ShowIfRequiredAsync();
        for (int frame = 0; frame < 4; ++frame) loop.Frame(16ms);
        EXPECT_TRUE(update.IsDone() && show.IsDone());
        EXPECT_EQ(consent.shown, 1);
    }
    EXPECT_TRUE(consent.CanRequestAds());
}

} // namespace
} // namespace vettle
