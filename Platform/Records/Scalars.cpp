// Numbers, texts and other scalars: their bytes and their text form.
#include "Platform/Records/TypeOf.h"
#include "Platform/Values/ParseNumber.h"

namespace vettle {

namespace {
template <class T> const T& As(const void* value) { return *static_cast<const T*>(value); }
template <class T> T& As(void* value) { return *static_cast<T*>(value); }

template <class T> void WriteInteger(Writer& writer, const ValueType&, const void* value) {
    if constexpr (std::is_signed_v<T>)
        writer.Long(As<T>(value));
    else
        writer.UInt(As<T>(value));
}
template <class T> void ReadInteger(Reader& reader, const ValueType&, void* value) {
    const auto number = [&] {
        if constexpr (sizeof(T) == 8)
            return std::is_signed_v<T> ? static_cast<T>(reader.Long()) : static_cast<T>(reader.ULong());
        else if constexpr (std::is_signed_v<T>)
            return reader.Int();
        else
            return reader.UInt();
    }();
    if (!std::in_range<T>(number)) reader.Fail(Format("the number {0} is too large for its type", number));
    As<T>(value) = static_cast<T>(number);
}

// Fixed-point numbers and guids are stored with the highest byte first, floats with the lowest byte first.
constexpr std::uint32_t SwapBytes(std::uint32_t bits) { return __builtin_bswap32(bits); }
constexpr std::uint64_t SwapBytes(std::uint64_t bits) { return __builtin_bswap64(bits); }
template <class T> using BitsOf = std::conditional_t<sizeof(T) == 4, std::uint32_t, std::uint64_t>;
template <class T> constexpr bool kIsSwapped = !std::is_floating_point_v<T>;

template <class T> void WriteFixed(Writer& writer, const ValueType&, const void* value) {
    auto bits = std::bit_cast<BitsOf<T>>(As<T>(value));
    if constexpr (kIsSwapped<T>) bits = SwapBytes(bits);
    writer.Raw(&bits, sizeof(bits));
}
template <class T> void ReadFixed(Reader& reader, const ValueType&, void* value) {
    BitsOf<T> bits;
    std::memcpy(&bits, reader.Raw(sizeof(bits)).data(), sizeof(bits));
    if constexpr (kIsSwapped<T>) bits = SwapBytes(bits);
    As<T>(value) = std::bit_cast<T>(bits);
}

void WriteGuid(Writer& writer, const ValueType& type, const void* value) {
    WriteFixed<std::uint64_t>(writer, type, &As<ModelGuid>(value).high);
    WriteFixed<std::uint64_t>(writer, type, &As<ModelGuid>(value).low);
}
void ReadGuid(Reader& reader, const ValueType& type, void* value) {
    ReadFixed<std::uint64_t>(reader, type, &As<ModelGuid>(value).high);
    ReadFixed<std::uint64_t>(reader, type, &As<ModelGuid>(value).low);
}

void WriteBool(Writer& writer, const ValueType&, const void* value) { writer.Byte(As<bool>(value)); }
void ReadBool(Reader& reader, const ValueType&, void* value) { As<bool>(value) = reader.Byte() != 0; }

void WriteText(Writer& writer, const ValueType&, const void* value) {
    const Text& text = As<Text>(value);
    if (text.IsNull())
        writer.Int(-1);
    else
        writer.String(text);
}
void ReadText(Reader& reader, const ValueType&, void* value) {
    const auto text = reader.String();
    As<Text>(value) = text ? Text(*text) : Text();
}

void WriteBytes(Writer& writer, const ValueType&, const void* value) {
    const ByteArray& array = As<ByteArray>(value);
    writer.Int(array.IsNull() ? -1 : array.bytes.Size());
    writer.Raw(array.View().data(), array.View().size());
}
void ReadBytes(Reader& reader, const ValueType&, void* value) {
    const auto bytes = reader.ByteString();
    As<ByteArray>(value).bytes = bytes ? Text(*bytes) : Text();
}

template <class T> std::string TextOfScalar(const void* value) { return Format("{0}", As<T>(value)); }

template <class T> std::optional<T> Parse(std::string_view text) {
    if constexpr (std::same_as<T, bool>) {
        if (text == "true" || text == "True" || text == "1") return true;
        return text == "false" || text == "False" || text == "0" ? std::optional(false) : std::nullopt;
    } else if constexpr (std::same_as<T, Text>) {
        return Text(text);
    } else if constexpr (std::same_as<T, ByteArray>) {
        return ParseByteArray(text);
    } else if constexpr (std::same_as<T, ModelGuid>) {
        return ParseModelGuid(text);
    } else if constexpr (std::same_as<T, Fix64>) {
        return ParseFix64(text);
    } else if constexpr (std::same_as<T, Fix32>) {
        const std::optional<Fix64> exact = ParseFix64(text); // rounded to the nearest value
        const std::int64_t raw = exact ? ((exact->raw >> 15) + 1) >> 1 : 0;
        return exact && std::in_range<std::int32_t>(raw) ? std::optional(Fix32{static_cast<std::int32_t>(raw)})
                                                         : std::nullopt;
    } else {
        return ParseNumber<T>(text);
    }
}
template <class T> bool ParseScalar(std::string_view text, void* value) {
    const std::optional<T> parsed = Parse<T>(text);
    if (parsed) As<T>(value) = *parsed;
    return parsed.has_value();
}

template <class T>
constexpr ValueType Scalar(WireType wireType, std::string (*name)(), ValueType::Write write, ValueType::Read read) {
    return {.make = MakeValue<T>,
            .wireType = wireType,
            .name = name,
            .text = TextOfScalar<T>,
            .parse = ParseScalar<T>,
            .write = write,
            .read = read};
}
template <class T> constexpr ValueType Integer(std::string (*name)()) {
    return Scalar<T>(WireType::VarInt, name, WriteInteger<T>, ReadInteger<T>);
}
template <class T> constexpr ValueType Fixed(WireType wireType, std::string (*name)()) {
    return Scalar<T>(wireType, name, WriteFixed<T>, ReadFixed<T>);
}
#define NAME(text) [] { return std::string(text); }
} // namespace

constinit const ValueType kBool = Scalar<bool>(WireType::VarInt, NAME("Boolean"), WriteBool, ReadBool);
constinit const ValueType kInt8 = Integer<std::int8_t>(NAME("SByte"));
constinit const ValueType kUInt8 = Integer<std::uint8_t>(NAME("Byte"));
constinit const ValueType kInt16 = Integer<std::int16_t>(NAME("Int16"));
constinit const ValueType kUInt16 = Integer<std::uint16_t>(NAME("UInt16"));
constinit const ValueType kInt32 = Integer<std::int32_t>(NAME("Int32"));
constinit const ValueType kUInt32 = Integer<std::uint32_t>(NAME("UInt32"));
constinit const ValueType kInt64 = Integer<std::int64_t>(NAME("Int64"));
constinit const ValueType kUInt64 = Integer<std::uint64_t>(NAME("UInt64"));
constinit const ValueType kFloat = Fixed<float>(WireType::Float32, NAME("Single"));
constinit const ValueType kDouble = Fixed<double>(WireType::Float64, NAME("Double"));
constinit const ValueType kFix32 = Fixed<Fix32>(WireType::Fixed32, NAME("Fix32"));
constinit const ValueType kFix64 = Fixed<Fix64>(WireType::Fixed64, NAME("Fix64"));
constinit const ValueType kGuid = Scalar<ModelGuid>(WireType::Guid, NAME("ModelGuid"), WriteGuid, ReadGuid);
constinit const ValueType kText = Scalar<Text>(WireType::String, NAME("String"), WriteText, ReadText);
constinit const ValueType kBytes = Scalar<ByteArray>(WireType::Bytes, NAME("Byte[]"), WriteBytes, ReadBytes);

} // namespace vettle
