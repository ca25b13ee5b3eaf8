// Reading and writing of the basic parts of saved data: integers, texts, wire types. Readers can skip unknown values.
#pragma once

#include "Platform/Records/Errors.h"
#include "Platform/Records/RecordFwd.h"

namespace vettle {

class ConfigResolver;
struct MemberInfo;
struct ValueType;

// Written before each value, so that a reader can skip values that it does not know.
enum class WireType : std::uint8_t {
    Invalid,
    Null,
    VarInt,
    VarInt128,
    Fixed32,
    Fixed32Vec2,
    Fixed32Vec3,
    Fixed64,
    Fixed64Vec2,
    Fixed64Vec3,
    Float32,
    Float64,
    String,
    Bytes,
    AbstractStruct,
    NullableStruct,
    Struct,
    EndStruct,
    ValueCollection,
    KeyValueCollection,
    ObjectTable,
    NullableVarInt,
    NullableVarInt128,
    NullableFixed32,
    NullableFixed32Vec2,
    NullableFixed32Vec3,
    NullableFixed64,
    NullableFixed64Vec2,
    NullableFixed64Vec3,
    NullableFloat32,
    NullableFloat64,
    Guid,
    NullableGuid
};
std::string ToText(WireType type); // its name, or its number if it has no name
// The difference between the wire type of a number and that of the same number as an optional value.
constexpr int kNullableOffset = static_cast<int>(WireType::NullableVarInt) - static_cast<int>(WireType::VarInt);

constexpr int kNoLimit = std::numeric_limits<std::int32_t>::max();

// Settings for writing or reading one value. Read it with the purpose that it was written with.
struct Pass {
    Purpose purpose = Purpose::All;
    std::optional<int> version = {};          // of the game rules; without a version, removed members are written too
    const ConfigResolver* resolver = nullptr; // finds rows of the configuration by their keys
    int maxDepth = 256;                       // nesting limit for records that contain their own kind
};

// The common part of writing and reading: the settings and the current position.
class PassState {
public:
    explicit PassState(const Pass& pass);

    const Pass pass;
    // The member that was entered last, at any depth; its limit applies to every collection.
    const MemberInfo* member = nullptr;

    std::string MemberName() const;
    int Limit() const;
    [[noreturn]] void FailCount(std::ptrdiff_t count, std::size_t offset) const;

    // Counts one level of nesting while it exists. Used for records that may contain their own kind.
    class Level {
    public:
        Level(PassState& state, bool counts, std::size_t offset)
            : _depth(counts ? &state.IncreaseDepth(offset) : nullptr) {}
        ~Level() {
            if (_depth) --*_depth;
        }
        Level(const Level&) = delete;

    private:
        int* const _depth;
    };

private:
    int& IncreaseDepth(std::size_t offset);

    int _depth = 0;
};

class Writer : public PassState {
public:
    explicit Writer(const Pass& pass) : PassState(pass) {}

    void Byte(int byte) {
        Reserve(1);
        *_next++ = static_cast<char>(byte);
    }
    void Type(WireType type) { Byte(static_cast<int>(type)); }
    void Int(std::int32_t value) { // 0, -1, 1, -2 are written as 0, 1, 2, 3, so that small numbers are short
        const auto bits = static_cast<std::uint32_t>(value);
        UInt(bits << 1 ^ (0 - (bits >> 31)));
    }
    void Long(std::int64_t value) {
        const auto bits = static_cast<std::uint64_t>(value);
        UInt(bits << 1 ^ (0 - (bits >> 63)));
    }
    void UInt(std::uint64_t value) {
        Reserve(kMaxVarIntSize);
        PutUInt(value);
    }
    void Header(WireType type, int tag) { // tags are positive
        Reserve(1 + kMaxVarIntSize);
        *_next++ = static_cast<char>(type);
        PutUInt(static_cast<std::uint64_t>(tag) << 1);
    }
    void Raw(const void* bytes, std::size_t size) {
        Reserve(size);
        std::memcpy(_next, bytes, size);
        _next += size;
    }
    void String(std::string_view text); // throws unless the text is valid UTF-8

    std::size_t Offset() const { return static_cast<std::size_t>(_next - _bytes.data()); }
    std::string Take();
    [[noreturn]] void Fail(const std::string& text) const {
        throw SerializationException(text, MemberName(), Offset());
    }

private:
    static constexpr std::size_t kMaxVarIntSize = 10;

    void Reserve(std::size_t size) {
        if (static_cast<std::size_t>(_end - _next) < size) [[unlikely]]
            Grow(size);
    }
    [[gnu::noinline]] void Grow(std::size_t size);
    void PutUInt(std::uint64_t value) {
        for (; value >= 0x80; value >>= 7) *_next++ = static_cast<char>(value | 0x80);
        *_next++ = static_cast<char>(value);
    }

    std::string _bytes; // may be longer than the written part
    char *_next = _bytes.data(), *_end = _next;
};

class Reader : public PassState {
public:
    Reader(std::string_view bytes, const Pass& pass)
        : PassState(pass), _begin(bytes.data()), _next(_begin), _end(_begin + bytes.size()) {}

    std::uint8_t Byte() {
        if (_next == _end) FailEnd();
        return static_cast<std::uint8_t>(*_next++);
    }
    WireType Type() { return static_cast<WireType>(Byte()); }
    [[noreturn]] void FailType(WireType found, const ValueType& type) const;
    std::int32_t Int() {
        const std::uint32_t bits = UInt();
        return static_cast<std::int32_t>(bits >> 1 ^ (0 - (bits & 1)));
    }
    std::int64_t Long() {
        const std::uint64_t bits = ULong();
        return static_cast<std::int64_t>(bits >> 1 ^ (0 - (bits & 1)));
    }
    std::uint32_t UInt() { return _next != _end && !(*_next & 0x80) ? Byte() : static_cast<std::uint32_t>(VarInt(5)); }
    std::uint64_t ULong() { return _next != _end && !(*_next & 0x80) ? Byte() : VarInt(10); }
    std::string_view Raw(std::size_t size) {
        if (size > Remaining()) FailEnd();
        _next += size;
        return {_next - size, size};
    }
    std::optional<std::string_view> String(); // nothing if the text is null
    std::optional<std::string_view> StringId();
    std::optional<std::string_view> ByteString();

    void Skip(WireType type);

    std::size_t Offset() const { return static_cast<std::size_t>(_next - _begin); }
    std::size_t Remaining() const { return static_cast<std::size_t>(_end - _next); }
    void Seek(std::size_t offset) { _next = _begin + offset; }
    [[noreturn]] void Fail(const std::string& text) const {
        throw SerializationException(text, MemberName(), Offset());
    }

private:
    std::uint64_t VarInt(int maxBytes);
    std::string_view Utf8(std::int32_t size);
    void SkipScalar(WireType type);
    [[noreturn]] void FailEnd() const;
    [[noreturn]] void FailSkip(WireType type) const;

    const char *_begin, *_next, *_end;
};

} // namespace vettle
