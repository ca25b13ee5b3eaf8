#include "Platform/Records/Wire.h"

namespace vettle {

namespace {
struct OpenValue {
    std::uint32_t left;     // number of values to skip; unused for a record, which has an end mark
    WireType first, second; // the types alternate, as in a map
    bool isRecord = false;
};
} // namespace

void Reader::FailSkip(WireType type) const {
    Fail(Format("Unknown wire type at offset {0}: {1}", Offset() - 1, ToText(type)));
}

void Reader::SkipScalar(WireType type) {
    switch (type) {
    case WireType::Null: return;
    case WireType::VarInt: VarInt(10); return;
    case WireType::VarInt128: VarInt(19); return;
    case WireType::Fixed32:
    case WireType::Float32: Raw(4); return;
    case WireType::Fixed32Vec2:
    case WireType::Fixed64:
    case WireType::Float64: Raw(8); return;
    case WireType::Fixed32Vec3: Raw(12); return;
    case WireType::Fixed64Vec2:
    case WireType::Guid: Raw(16); return;
    case WireType::Fixed64Vec3: Raw(24); return;
    case WireType::String:
    case WireType::Bytes: Raw(static_cast<std::size_t>(std::max(Int(), 0))); return;
    case WireType::NullableGuid:
        if (Int() != 0) Raw(16);
        return;
    default: break;
    }
    if (type < WireType::NullableVarInt || type > WireType::NullableFloat64) FailSkip(type);
    if (Int() != 0) SkipScalar(static_cast<WireType>(static_cast<int>(type) - kNullableOffset));
}

// Nested values are kept in a list instead of using recursion: two bytes of input open a level, so bad data could
// exhaust the stack.
void Reader::Skip(WireType type) {
    constexpr OpenValue kRecord{0, {}, {}, true};
    std::vector<OpenValue> levels;
    for (;;) {
        switch (type) {
        case WireType::Struct: levels.push_back(kRecord); break;
        case WireType::NullableStruct:
            if (Byte() != 0) levels.push_back(kRecord);
            break;
        case WireType::AbstractStruct:
            if (Int() != 0) levels.push_back(kRecord);
            break;
        case WireType::ValueCollection:
        case WireType::KeyValueCollection: {
            const std::int32_t count = Int();
            if (count < 0) break;
            const bool isMap = type == WireType::KeyValueCollection;
            const WireType first = Type(), second = isMap ? Type() : first;
            // Null values take no bytes, so there is nothing to skip.
            if (first == WireType::Null && second == WireType::Null) break;
            if (count > 0) levels.push_back({(isMap ? 2u : 1u) * static_cast<std::uint32_t>(count), first, second});
            break;
        }
        default: SkipScalar(type);
        }

        for (;;) { // finds the next value to skip
            if (levels.empty()) return;
            OpenValue& level = levels.back();
            if (!level.isRecord) {
                type = level.left % 2 == 0 ? level.first : level.second;
                if (--level.left == 0) levels.pop_back();
                break;
            }
            type = Type();
            if (type != WireType::EndStruct) {
                Int(); // the tag
                break;
            }
            levels.pop_back();
        }
    }
}

} // namespace vettle
