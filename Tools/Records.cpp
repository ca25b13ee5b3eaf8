// Reads bytes as a type of the game, shows the members as JSON, and writes them as bytes again.
#include "Platform/Records/Bytes.h"
#include "Platform/Records/IndexedTypes.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/PlaceholderConfig.h"
#include "SharedCode/SavedTypes.h"

using namespace vettle;

namespace {
constexpr char kUsage[] =
    "records TYPE [--purpose network|checksum|persisted|all] [--version N] [--unknown KEY]... [--no-config]\n"
    "Reads the bytes of one value from the standard input, in hexadecimal form.\n";

struct Options {
    std::string type;
    Pass pass;
    std::set<std::string> unknownKeys; // keys that the configuration does not have
    bool hasConfig = true;
};

std::optional<Purpose> PurposeOf(std::string_view name) {
    if (name == "network") return Purpose::Network;
    if (name == "checksum") return Purpose::Checksum;
    if (name == "persisted") return Purpose::Persisted;
    return name == "all" ? std::optional(Purpose::All) : std::nullopt;
}

std::optional<Options> Parse(std::span<char*> arguments) {
    Options options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view argument = arguments[i];
        const std::string_view value = i + 1 < arguments.size() ? arguments[i + 1] : "";
        if (argument == "--no-config") {
            options.hasConfig = false;
        } else if (!argument.starts_with("--") && options.type.empty()) {
            options.type = argument;
        } else if (value.empty()) {
            return {};
        } else if (++i; argument == "--unknown") {
            options.unknownKeys.emplace(value);
        } else if (int version = 0; argument == "--version" && ParseText(*kTypeOf<int>, value, &version)) {
            options.pass.version = version;
        } else if (const auto purpose = PurposeOf(value); argument == "--purpose" && purpose) {
            options.pass.purpose = *purpose;
        } else {
            return {};
        }
    }
    return options.type.empty() ? std::nullopt : std::optional(options);
}

std::string FromHex(std::istream& input) {
    std::string digits, bytes;
    for (char c; input >> c;) digits += c;
    if (digits.size() % 2 != 0) throw std::invalid_argument("the last byte has only one digit");
    for (std::size_t i = 0; i < digits.size(); i += 2) {
        std::uint8_t byte = 0;
        const char* const end = digits.data() + i + 2;
        if (std::from_chars(end - 2, end, byte, 16).ptr != end)
            throw std::invalid_argument("not a hexadecimal byte: " + digits.substr(i, 2));
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

void PrintHex(std::string_view bytes) {
    for (std::size_t i = 0; i < bytes.size(); ++i)
        std::printf("%s%02X", i == 0 ? "" : " ", static_cast<unsigned char>(bytes[i]));
    std::printf("\n");
}

// Types with an index are read by it, because then arrays of rows have a second format.
AnyValue Read(Reader& reader, const std::string& name, const ValueType& type) {
    const IndexedTypes types(SavedTypes(), ListOfSavedTypes());
    if (const int index = types.IndexOf(name); index >= 0) return types.DeserializeObject(reader, index);
    AnyValue value = type.make();
    Expect(reader, reader.Type(), type);
    type.read(reader, type, value.get());
    return value;
}

void Run(const Options& options) {
    const ValueType* const type = SavedTypes().Find(options.type);
    if (!type) throw std::invalid_argument("no type is called " + options.type);
    const PlaceholderConfig config(SavedTypes(), options.unknownKeys);
    Pass pass = options.pass;
    if (options.hasConfig) pass.resolver = &config;

    const std::string bytes = FromHex(std::cin);
    Reader reader(bytes, pass);
    const AnyValue value = Read(reader, options.type, *type);
    if (reader.Remaining() > 0) std::fprintf(stderr, "%zu more bytes follow the value\n", reader.Remaining());
    std::puts(WriteJson(*type, value.get()).c_str());
    PrintHex(WriteValue(*type, value.get(), pass));
}
} // namespace

int main(int count, char** arguments) {
    const std::optional<Options> options = Parse(std::span(arguments, static_cast<std::size_t>(count)).subspan(1));
    if (!options) {
        std::fputs(kUsage, stderr);
        return 1;
    }
    try {
        Run(*options);
    } catch (const SerializationException& error) {
        const char* const member = error.member.empty() ? "the value itself" : error.member.c_str();
        std::fprintf(stderr, "%s\n(at %s, offset %zu)\n", error.what(), member, error.offset);
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
