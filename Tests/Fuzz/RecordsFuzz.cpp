// Any bytes at all, read as any record of the game, end in a record or in an error that names the place.
#include "Platform/Records/Bytes.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/MadeUpConfig.h"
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

// The first two bytes choose the type, the third one the pass; the rest is read.
void Try(std::string_view input) {
    if (input.size() < 3) return;
    const auto byte = [&](std::size_t i) { return static_cast<std::uint8_t>(input[i]); };
    const ValueType& type = *Types()[(byte(0) + 256u * byte(1)) % Types().size()];
    constexpr Purpose purposes[]{Purpose::All, Purpose::Network, Purpose::Checksum, Purpose::Persisted};
    const MadeUpConfig config(SavedTypes(), {"gone"});
    const Pass pass{purposes[byte(2) % 4], 16, byte(2) & 4 ? nullptr : &config};

    const AnyValue value = type.make();
    std::string written;
    try {
        ReadValue(type, input.substr(3), value.get(), pass);
        written = WriteValue(type, value.get(), pass);
    } catch (const SerializationException&) {
        return;
    }
    // What was read is whole: it can be shown and walked, and comes back the same.
    WriteJson(type, value.get());
    WalkReferences(type, value.get(), [](const FoundReference&) {});
    const AnyValue again = type.make();
    ReadValue(type, written, again.get(), pass);
    if (WriteValue(type, again.get(), pass) != written) std::abort();
}

// A fresh value of each type, so that the search begins with whole records.
void WriteSeeds(const std::filesystem::path& folder) {
    for (std::size_t i = 0; i < Types().size(); ++i) {
        const ValueType& type = *Types()[i];
        const AnyValue fresh = type.make();
        if (type.shape == Shape::Owned) type.add(fresh.get()); // not null
        try {
            std::ofstream(folder / ("seed" + std::to_string(i)))
                << static_cast<char>(i) << static_cast<char>(i >> 8) << '\0' << WriteValue(type, fresh.get(), {});
        } catch (const SerializationException&) { // a row that can't be null is missing in it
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
