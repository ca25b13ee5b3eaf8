#include "Platform/Device/Device.h"

#include "Platform/Device/RunsAlready.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

namespace vettle {

// The id of this installation, created at the first call.
static std::string IdFrom(Preferences& preferences) {
    static constexpr const char* kId = "Device.Id";
    if (preferences.Has(kId)) return preferences.GetText(kId);
    std::array<char, 16> bytes{};
    std::ifstream("/dev/urandom", std::ios::binary).read(bytes.data(), bytes.size());
    std::string id;
    for (const char byte : bytes) id += fmt::format("{:02x}", static_cast<unsigned char>(byte));
    preferences.SetText(kId, id);
    return id;
}

static std::filesystem::path In(const std::filesystem::path& folder, const char* file) {
    return folder.empty() ? folder : folder / file;
}

static int OpenLock(const std::filesystem::path& folder) {
    std::error_code failure; // ignored: if the folder can't be written, there are no saved games to protect
    std::filesystem::create_directories(folder, failure);
    return ::open((folder / "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
}

OnlyGame::OnlyGame(const std::filesystem::path& folder) : _lock(OpenLock(folder)) {
    if (::flock(_lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    ::close(_lock);
    throw RunsAlready();
}

OnlyGame::~OnlyGame() {
    if (_lock >= 0) ::close(_lock);
}

Device::Device(Files& files, WallClock& clock, DeviceSystem& system, const std::filesystem::path& analytics)
    : files(files), clock(clock), preferences(files), system(system),
      signIn(preferences, clock, system.id = system.id.empty() ? IdFrom(preferences) : system.id),
      games(preferences, system.id), productAnalytics(In(analytics, "product.log")),
      appAnalytics(In(analytics, "application.log"), {.mostCharacters = 100, .knowsFlags = false}),
      attribution(In(analytics, "attribution.log")), store(files, system) {}

} // namespace vettle
