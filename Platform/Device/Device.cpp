#include "Platform/Device/Device.h"

#include <fmt/format.h>

namespace vettle {

// Of this installation, made when it is first asked for.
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

Device::Device(Files& files, WallClock& clock, DeviceSystem& system, const std::filesystem::path& analytics)
    : files(files), clock(clock), preferences(files), system(system),
      signIn(preferences, system.id = system.id.empty() ? IdFrom(preferences) : system.id),
      games(preferences, system.id), productAnalytics(In(analytics, "product.log")),
      appAnalytics(In(analytics, "application.log")), attribution(In(analytics, "attribution.log")) {}

} // namespace vettle
