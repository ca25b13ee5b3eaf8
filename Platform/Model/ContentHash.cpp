#include "Platform/Model/ContentHash.h"

#include "Platform/Records/Record.h"

namespace vettle {

std::uint64_t Hash64(std::string_view bytes, std::uint64_t seed) {
    constexpr std::uint64_t kFactor = 0x9E3779B97F4A7C15u;
    // Combines both halves of the product, so that every bit has an effect.
    const auto mix = [](std::uint64_t hash, std::uint64_t word) {
        const auto product = static_cast<unsigned __int128>(hash ^ word ^ kFactor) * 0xD6E8FEB86659FD93u;
        return static_cast<std::uint64_t>(product) ^ static_cast<std::uint64_t>(product >> 64);
    };
    std::uint64_t hash = mix(seed, bytes.size());
    for (; bytes.size() >= sizeof(std::uint64_t); bytes.remove_prefix(sizeof(std::uint64_t))) {
        std::uint64_t word;
        std::memcpy(&word, bytes.data(), sizeof(word));
        hash = mix(hash, word) + kFactor;
    }
    std::uint64_t rest = 0;
    std::memcpy(&rest, bytes.data(), bytes.size());
    return mix(mix(hash, rest), kFactor);
}

BackendContentHash ContentHashOf(std::string_view bytes) { return {Hash64(bytes, 1), Hash64(bytes, 2)}; }

std::string ToText(const BackendContentHash& hash) { return Format("{0:x16}-{1:x16}", hash.high, hash.low); }

void BackendContentHash::Describe(Record<BackendContentHash>& record) {
    record.Member(1, "High", &BackendContentHash::high);
    record.Member(2, "Low", &BackendContentHash::low);
}

} // namespace vettle
