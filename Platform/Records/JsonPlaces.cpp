#include "Platform/Records/JsonPlaces.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using PlainJson = nlohmann::json;

struct TrackedLetters { // passes letters to the parser and remembers how far it has read
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char* at;
    const char** lastRead;

    const char& operator*() const { return *at; }
    TrackedLetters& operator++() {
        *lastRead = ++at;
        return *this;
    }
    bool operator==(const TrackedLetters& other) const { return at == other.at; }
    bool operator!=(const TrackedLetters& other) const { return at != other.at; }
};

class PlaceReader : public nlohmann::json_sax<PlainJson> {
public:
    PlaceReader(const char* start, const char* const* read) : _start(start), _read(read) {}
    std::vector<JsonPlace> places;

    bool null() override { return Add(); }
    bool boolean(bool isTrue) override { return AddScalar(isTrue ? "true" : "false"); }
    bool number_integer(number_integer_t number) override { return AddScalar(std::to_string(number)); }
    bool number_unsigned(number_unsigned_t number) override { return AddScalar(std::to_string(number)); }
    bool number_float(number_float_t, const string_t& text) override { return AddScalar(text); }
    bool string(string_t& text) override {
        Add();
        places.back().text = text;
        return places.back().isText = true;
    }
    bool binary(binary_t&) override { return Add(); }
    bool start_object(std::size_t) override { return Open(false); }
    bool start_array(std::size_t) override { return Open(true); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool parse_error(std::size_t, const std::string&, const PlainJson::exception&) override { return false; }
    bool key(string_t& name) override {
        _levels.back().name = name;
        return true;
    }

private:
    struct Level {
        bool isList;
        int index;
        std::string start;  // of the paths of its members, such as "title/"
        std::string member; // the name that all elements of a list get
        std::string name;
    };

    bool AddScalar(const std::string& text) {
        Add();
        places.back().text = text;
        return true;
    }
    bool Add() {
        JsonPlace& place = places.emplace_back();
        if (!_levels.empty()) {
            Level& level = _levels.back();
            if (level.isList) level.name = std::to_string(level.index++);
            place.path = level.start + level.name;
            place.name = level.isList ? level.member : level.name;
        }
        // The parser has read one letter further, to find the end of a number.
        _line += static_cast<int>(std::count(_counted, *_read - 1, '\n'));
        _counted = *_read - 1;
        place.line = _line;
        place.end = static_cast<std::size_t>(_counted - _start);
        return true;
    }
    bool Open(bool isList) {
        Add();
        const JsonPlace& place = places.back();
        _levels.push_back({isList, 0, _levels.empty() ? "" : place.path + "/", place.name, {}});
        return true;
    }
    bool Close() {
        _levels.pop_back();
        return true;
    }

    const char* const _start;
    const char* const* const _read;
    const char* _counted = _start;
    int _line = 1;
    std::vector<Level> _levels;
};

} // namespace

std::vector<JsonPlace> ReadJsonPlaces(const std::string& json) {
    const char* read = json.data();
    PlaceReader reader(json.data(), &read);
    PlainJson::sax_parse(TrackedLetters{json.data(), &read}, TrackedLetters{json.data() + json.size(), &read}, &reader);
    return std::move(reader.places);
}

static std::string ExplainSyntaxError(std::string_view problem) {
    struct Fault {
        const char* parserMessage; // part of the parser's message
        const char* advice;
    };
    constexpr Fault kFaults[]{
        {"ill-formed UTF-8", "its letters can't be read: save the file as UTF-8"},
        {"missing closing quote", "a text has no quote at its end"},
        {"control character", "a text has no quote at its end"},
        {"unexpected end of input", "the file ends too early: a bracket is not closed"},
        {"expected end of input", "something follows after the last bracket: one is closed too early"},
        {"parsing object separator", "a colon is missing after the name"},
        {"parsing object key", "a comma too many, or a name without quotes"},
        {"parsing object -", "a comma or a bracket is missing, here or on the line before"},
        {"parsing array -", "a comma or a bracket is missing, here or on the line before"},
        {"unexpected ']'", "a value is missing, or a comma too many"},
        {"unexpected '}'", "a value is missing, or a comma too many"},
        {"invalid literal", "a text stands in quotes; only numbers, true and false have none"},
    };
    const auto found = std::ranges::find_if(
        kFaults, [&](const Fault& fault) { return problem.find(fault.parserMessage) != std::string_view::npos; });
    return found == std::end(kFaults) ? std::string(problem) : found->advice;
}

std::optional<JsonSyntaxError> FindSyntaxError(const std::string& json) {
    try {
        (void)PlainJson::parse(json);
        return std::nullopt;
    } catch (const PlainJson::parse_error& fault) {
        const std::string_view read = std::string_view(json).substr(0, std::max<std::size_t>(fault.byte, 1) - 1);
        return JsonSyntaxError{static_cast<int>(std::ranges::count(read, '\n')) + 1, ExplainSyntaxError(fault.what())};
    }
}

int LineOf(const std::string& json, std::string_view path) {
    const std::vector<JsonPlace> places = ReadJsonPlaces(json);
    const auto found = std::ranges::find(places, path, &JsonPlace::path);
    return found == places.end() ? 0 : found->line;
}

} // namespace vettle
