#include "Platform/Device/Device.h"

#include "Platform/Device/AlreadyRunningError.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/ByteArray.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace vettle {

// The id of this installation, created at the first call.
static std::string GetOrCreateId(Preferences& preferences) {
    static constexpr const char* kId = "Device.Id";
    if (preferences.Has(kId)) return preferences.GetText(kId);
    std::string bytes(16, '\0');
    std::ifstream("/dev/urandom", std::ios::binary).read(bytes.data(), std::ssize(bytes));
    const std::string id = ToText(ByteArray{bytes});
    preferences.SetText(kId, id);
    return id;
}

static std::filesystem::path JoinUnlessEmpty(const std::filesystem::path& folder, const char* file) {
    return folder.empty() ? folder : folder / file;
}

static int OpenLock(const std::filesystem::path& folder) {
    std::error_code failure; // ignored: if the folder can't be written, there are no saved games to protect
    std::filesystem::create_directories(folder, failure);
    const std::string file = folder / "lock";
    const int lock = ::open(file.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    return lock >= 0 ? lock : ::open(file.c_str(), O_RDONLY | O_CLOEXEC); // read-only in some restored backups
}

SingleGameLock::SingleGameLock(const std::filesystem::path& folder) : _lock(OpenLock(folder)) {
    if (::flock(_lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    ::close(_lock);
    throw AlreadyRunningError();
}

SingleGameLock::~SingleGameLock() {
    if (_lock >= 0) ::close(_lock);
}

GameLog::GameLog(const std::filesystem::path& folder) { Loop::Current().log = LogToFile(folder / "game.log"); }

Device::Device(Files& files, WallClock& clock, DeviceSystem& system, const std::filesystem::path& analytics)
    : files(files), clock(clock), preferences(files), system(system),
      signIn(preferences, clock, system.id = system.id.empty() ? GetOrCreateId(preferences) : system.id),
      games(preferences, system.id), productAnalytics(JoinUnlessEmpty(analytics, "product.log")),
      appAnalytics(JoinUnlessEmpty(analytics, "application.log"), {.maxCharacters = 100, .acceptsBooleans = false}),
      attribution(JoinUnlessEmpty(analytics, "attribution.log")), store(files, system) {}

} // namespace vettle
