#include "Features/Promotions/PromoShowsRegistry.h"

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Offers/PromoSettings.h"

namespace vettle {
namespace {

constexpr const char* kPromoShowsFile = "promo_shows.bin";
constexpr std::int32_t kPromoShowsVersion = 1;
constexpr ModelDuration kShowsRetention{std::chrono::days(IPromoAutoShowSettings::ShowHistoryRetentionDays)};

// Numbers are little-endian. A key follows its length, which is written with seven bits in each byte.
class ShowsReader {
public:
    explicit ShowsReader(std::string_view bytes) : _left(bytes) {}
    bool IsAtEnd() const { return _left.empty(); }

    template <std::integral T> T Number() {
        std::uint64_t value = 0;
        const std::string_view bytes = Take(sizeof(T));
        for (std::size_t i = 0; i < sizeof(T); ++i)
            value |= static_cast<std::uint64_t>(static_cast<unsigned char>(bytes[i])) << (8 * i);
        return static_cast<T>(value);
    }
    std::string Key() {
        std::uint64_t length = 0;
        for (int shift = 0;; shift += 7) {
            if (shift > 28) throw std::runtime_error("the length of a key has no end");
            const auto byte = Number<std::uint8_t>();
            length |= static_cast<std::uint64_t>(byte & 0x7F) << shift;
            if (byte < 0x80) break;
        }
        return std::string(Take(length));
    }

private:
    std::string_view Take(std::uint64_t count) {
        if (count > _left.size()) throw std::runtime_error("a show is cut short");
        const std::string_view taken = _left.substr(0, count);
        _left.remove_prefix(count);
        return taken;
    }

    std::string_view _left;
};

void AppendNumber(std::string& bytes, std::integral auto number) {
    for (std::size_t i = 0; i < sizeof(number); ++i)
        bytes += static_cast<char>(static_cast<std::uint64_t>(number) >> (8 * i));
}

void AppendKey(std::string& bytes, const std::string& key) {
    std::size_t length = key.size();
    for (; length >= 0x80; length >>= 7) bytes += static_cast<char>(length | 0x80);
    bytes += static_cast<char>(length);
    bytes += key;
}

} // namespace

std::span<const EpochTime> PromoShowsRegistry::GetShows(std::uint64_t player, const std::string& key) const {
    const auto shows = _showsByPlayer.find(player);
    if (shows == _showsByPlayer.end()) return {};
    const auto found = shows->second.find(key);
    return found == shows->second.end() ? std::span<const EpochTime>() : found->second;
}

void PromoShowsRegistry::HitShown(std::uint64_t player, const std::string& key, EpochTime time) {
    _showsByPlayer[player][key].push_back(time);
    RemoveShowsBefore(time - kShowsRetention);
    Save();
}

void PromoShowsRegistry::RemoveShowsBefore(EpochTime horizon) {
    for (auto& [player, shows] : _showsByPlayer) {
        for (auto& [key, times] : shows) std::erase_if(times, [&](EpochTime time) { return time <= horizon; });
        std::erase_if(shows, [](const auto& each) { return each.second.empty(); });
    }
    std::erase_if(_showsByPlayer, [](const auto& each) { return each.second.empty(); });
}

void PromoShowsRegistry::Load() {
    try {
        const std::optional<std::string> bytes = _files.Read(kPromoShowsFile);
        if (!bytes) return;
        ShowsReader reader(*bytes);
        if (reader.Number<std::int32_t>() != kPromoShowsVersion) return;
        while (!reader.IsAtEnd()) {
            const auto player = reader.Number<std::uint64_t>();
            std::string key = reader.Key();
            _showsByPlayer[player][std::move(key)].push_back(EpochTime(reader.Number<std::int64_t>()));
        }
    } catch (const std::exception& error) {
        _showsByPlayer.clear();
        LogError(Format("Failed to read promo shows file {0}, starting with an empty history: {1}", kPromoShowsFile,
                        error.what()));
    }
}

void PromoShowsRegistry::Save() const {
    std::string bytes;
    AppendNumber(bytes, kPromoShowsVersion);
    for (const auto& [player, shows] : _showsByPlayer)
        for (const auto& [key, times] : shows)
            for (const EpochTime time : times) {
                AppendNumber(bytes, player);
                AppendKey(bytes, key);
                AppendNumber(bytes, time.milliseconds);
            }
    try {
        _files.Write(kPromoShowsFile, bytes);
    } catch (const std::exception& error) {
        LogError(Format("Failed to write promo shows file {0}: {1}", kPromoShowsFile, error.what()));
    }
}

} // namespace vettle
