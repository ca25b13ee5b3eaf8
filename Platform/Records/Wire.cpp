#include "Platform/Records/Table.h"
#include "Platform/Records/Wire.h"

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

// How many bytes the sequence at the start of `text` has; 0 if it is not valid.
std::size_t SequenceLength(std::string_view text) {
    const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<std::uint8_t>(text[i]) : 0u; };
    const auto follows = [&](std::size_t i) { return (byte(i) & 0xC0) == 0x80; };
    const unsigned first = byte(0), second = byte(1);
    if (first < 0x80) return 1;
    if (first < 0xC2 || !follows(1)) return 0; // a continuation, or longer than needed
    if (first < 0xE0) return 2;
    if (first < 0xF0) {
        const bool isOverlong = first == 0xE0 && second < 0xA0, isSurrogate = first == 0xED && second >= 0xA0;
        return isOverlong || isSurrogate || !follows(2) ? 0 : 3;
    }
    const bool isOverlong = first == 0xF0 && second < 0x90, isTooLarge = first == 0xF4 && second >= 0x90;
    return first > 0xF4 || isOverlong || isTooLarge || !follows(2) || !follows(3) ? 0 : 4;
}

bool IsAscii(std::string_view text) { // eight bytes at a time, the last ones once more
    constexpr std::uint64_t highBits = 0x8080808080808080u;
    const auto eightAt = [&](std::size_t at) {
        std::uint64_t eight;
        std::memcpy(&eight, text.data() + at, 8);
        return eight;
    };
    std::uint64_t bits = 0;
    if (text.size() < 8) {
        for (const char c : text) bits |= static_cast<std::uint64_t>(c);
        return (bits & highBits) == 0;
    }
    for (std::size_t at = 0; at + 8 < text.size(); at += 8) bits |= eightAt(at);
    return ((bits | eightAt(text.size() - 8)) & highBits) == 0;
}

bool IsUtf8(std::string_view text) {
    if (IsAscii(text)) return true;
    while (!text.empty()) {
        const std::size_t length = SequenceLength(text);
        if (length == 0) return false;
        text.remove_prefix(length);
    }
    return true;
}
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

int& PassState::Deeper(std::size_t offset) {
    if (_depth == pass.maxDepth)
        throw DepthExceededException(Format("Depth limit exceeded. Depth is at least {0}.", _depth), MemberName(),
                                     offset);
    ++_depth;
    return _depth;
}

void Writer::String(std::string_view text) {
    if (text.size() > static_cast<std::size_t>(kNoLimit)) Fail("a text is too long to be written");
    if (!IsUtf8(text)) Fail("a text that is not valid UTF-8 can't be written");
    Reserve(kLongestVarInt + text.size());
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

// Bits that don't fit are dropped.
std::uint64_t Reader::VarInt(int mostBytes) {
    const std::size_t start = Offset();
    std::uint64_t value = 0;
    for (int i = 0; i < mostBytes; ++i) {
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
