// Reads random bytes as any record type of the game. The result must be either a valid record or a
// `SerializationException`.
#include "Platform/Records/Bytes.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/PlaceholderConfig.h"
#include "Platform/Records/References.h"
#include "SharedCode/SavedTypes.h"

namespace vettle {

const std::vector<const ValueType*>& Types() {
    static const std::vector<const ValueType*> types = [] {
        std::vector<const ValueType*> all;
        for (const auto& [name, type] : SavedTypes().Types()) all.push_back(type);
        return all;
    }();
    return types;
}

// The first two bytes of the input select the type, the third one the pass. The rest is read as a record.
void Try(std::string_view input) {
    if (input.size() < 3) return;
    const auto byte = [&](std::size_t i) { return static_cast<std::uint8_t>(input[i]); };
    const ValueType& type = *Types()[(byte(0) + 256u * byte(1)) % Types().size()];
    constexpr Purpose purposes[]{Purpose::All, Purpose::Network, Purpose::Checksum, Purpose::Persisted};
    const PlaceholderConfig config(SavedTypes(), {"gone"});
    const Pass pass{purposes[byte(2) % 4], 16, byte(2) & 4 ? nullptr : &config};

    const AnyValue value = type.make();
    std::string written;
    try {
        ReadValue(type, input.substr(3), value.get(), pass);
        written = WriteValue(type, value.get(), pass);
    } catch (const SerializationException&) {
        return;
    }
    // A record that was read must be valid: it can be shown and walked, and writing and reading it again gives the same
    // bytes.
    WriteJson(type, value.get());
    WalkReferences(type, value.get(), [](const FoundReference&) {});
    const AnyValue again = type.make();
    ReadValue(type, written, again.get(), pass);
    if (WriteValue(type, again.get(), pass) != written) std::abort();
}

// Writes a new value of each type, so that the fuzzer starts with valid records.
void WriteSeeds(const std::filesystem::path& folder) {
    for (std::size_t i = 0; i < Types().size(); ++i) {
        const ValueType& type = *Types()[i];
        const AnyValue fresh = type.make();
        if (type.shape == Shape::Owned) type.add(fresh.get()); // so that the holder is not null
        try {
            std::ofstream(folder / ("seed" + std::to_string(i)))
                << static_cast<char>(i) << static_cast<char>(i >> 8) << '\0' << WriteValue(type, fresh.get(), {});
        } catch (const SerializationException&) { // types with a row that can't be null have no seed
        }
    }
}

} // namespace vettle

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    vettle::Try({reinterpret_cast<const char*>(data), size});
    return 0;
}

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    if (const char* folder = std::getenv("SEEDS")) vettle::WriteSeeds(folder);
    return 0;
}
