#include "Platform/Records/Wire.h"

#include "Platform/Records/Table.h"
#include "Platform/Values/Utf8.h"

namespace vettle {

namespace {
constexpr std::int32_t kMaxText = 64 * 1024 * 1024;
constexpr std::int32_t kMaxId = 1024;

constexpr std::array kWireTypeNames{"Invalid",
                                    "Null",
                                    "VarInt",
                                    "VarInt128",
                                    "Fixed32",
                                    "Fixed32Vec2",
                                    "Fixed32Vec3",
                                    "Fixed64",
                                    "Fixed64Vec2",
                                    "Fixed64Vec3",
                                    "Float32",
                                    "Float64",
                                    "String",
                                    "Bytes",
                                    "AbstractStruct",
                                    "NullableStruct",
                                    "Struct",
                                    "EndStruct",
                                    "ValueCollection",
                                    "KeyValueCollection",
                                    "ObjectTable",
                                    "NullableVarInt",
                                    "NullableVarInt128",
                                    "NullableFixed32",
                                    "NullableFixed32Vec2",
                                    "NullableFixed32Vec3",
                                    "NullableFixed64",
                                    "NullableFixed64Vec2",
                                    "NullableFixed64Vec3",
                                    "NullableFloat32",
                                    "NullableFloat64",
                                    "Guid",
                                    "NullableGuid"};
} // namespace

std::string ToText(WireType type) {
    const auto number = static_cast<std::size_t>(type);
    return number < kWireTypeNames.size() ? kWireTypeNames[number] : std::to_string(number);
}

PassState::PassState(const Pass& pass) : pass(pass) {
    if (pass.maxDepth < 0)
        throw std::invalid_argument(Format("Max depth must be non-negative, got {0}", pass.maxDepth));
}

std::string PassState::MemberName() const { return member ? member->FullName() : std::string(); }

int PassState::Limit() const { return member ? member->limit : MemberInfo::kDefaultLimit; }

void PassState::FailCount(std::ptrdiff_t count, std::size_t offset) const {
    throw SerializationException(Format("Invalid value collection size {0} (maximum allowed is {1}). Collection size "
                                        "limit can be controlled with [MaxCollectionSize()].",
                                        count, Limit()),
                                 MemberName(), offset);
}

int& PassState::IncreaseDepth(std::size_t offset) {
    if (_depth == pass.maxDepth)
        throw DepthExceededException(Format("Depth limit exceeded. Depth is at least {0}.", _depth), MemberName(),
                                     offset);
    ++_depth;
    return _depth;
}

void Writer::String(std::string_view text) {
    if (text.size() > static_cast<std::size_t>(kNoLimit)) Fail("a text is too long to be written");
    if (!IsUtf8(text)) Fail("a text that is not valid UTF-8 can't be written");
    Reserve(kMaxVarIntSize + text.size());
    PutUInt(static_cast<std::uint64_t>(text.size()) << 1);
    std::memcpy(_next, text.data(), text.size());
    _next += text.size();
}

std::string Writer::Take() {
    _bytes.resize(Offset());
    _next = _end = nullptr;
    return std::move(_bytes);
}

void Writer::Grow(std::size_t size) {
    const std::size_t used = Offset();
    _bytes.resize(std::max(2 * _bytes.size() + 64, used + size));
    _next = _bytes.data() + used;
    _end = _bytes.data() + _bytes.size();
}

void Reader::FailEnd() const { throw IODecodingError("reading past end-of-buffer", MemberName(), Offset()); }

// Bits that don't fit into the result are dropped.
std::uint64_t Reader::VarInt(int maxBytes) {
    const std::size_t start = Offset();
    std::uint64_t value = 0;
    for (int i = 0; i < maxBytes; ++i) {
        const std::uint8_t byte = Byte();
        if (i < 10) value |= static_cast<std::uint64_t>(byte & 0x7F) << (7 * i);
        if (byte < 0x80) return value;
    }
    throw IODecodingError(Format("Invalid data found in IOBuffer (at offset {0})", start), MemberName(), Offset());
}

std::optional<std::string_view> Reader::String() {
    const std::int32_t size = Int();
    if (size == -1) return std::nullopt;
    if (size < -1) Fail(Format("Invalid String size: {0}", size));
    if (size > kMaxText) Fail(Format("String size too large: {0} (max={1})", size, kMaxText));
    if (static_cast<std::size_t>(size) > Remaining())
        Fail(Format("String size larger than remaining input: size={0}, remaining={1})", size, Remaining()));
    return Utf8(size);
}

std::optional<std::string_view> Reader::StringId() {
    const std::int32_t size = Int();
    if (size == -1) return std::nullopt;
    if (size < -1 || size > kMaxId) Fail(Format("invalid stringid size {0}", size));
    return Utf8(size);
}

std::optional<std::string_view> Reader::ByteString() {
    const std::int32_t size = Int();
    if (size < 0) return std::nullopt;
    if (static_cast<std::size_t>(size) > Remaining())
        Fail(Format("Byte array larger than remaining input: length={0}, remaining={1})", size, Remaining()));
    if (size > kMaxText) Fail(Format("Deserialized byte array too large: {0} (max={1})", size, kMaxText));
    return Raw(static_cast<std::size_t>(size));
}

std::string_view Reader::Utf8(std::int32_t size) {
    const std::string_view text = Raw(static_cast<std::size_t>(size));
    if (!IsUtf8(text)) Fail("ReadString(): string did not terminate properly");
    return text;
}

} // namespace vettle
