#include "Platform/Records/JsonPlaces.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using PlainJson = nlohmann::json;

struct CountingLetters { // as the parser reads them
    using iterator_category = std::input_iterator_tag;
    using value_type = char;
    using difference_type = std::ptrdiff_t;
    using pointer = const char*;
    using reference = const char&;

    const char* at;
    const char** furthest;

    const char& operator*() const { return *at; }
    CountingLetters& operator++() {
        *furthest = ++at;
        return *this;
    }
    bool operator==(const CountingLetters& other) const { return at == other.at; }
    bool operator!=(const CountingLetters& other) const { return at != other.at; }
};

class PlaceReader : public nlohmann::json_sax<PlainJson> {
public:
    PlaceReader(const char* start, const char* const* read) : _start(start), _read(read) {}
    std::vector<JsonPlace> places;

    bool null() override { return Add(); }
    bool boolean(bool) override { return Add(); }
    bool number_integer(number_integer_t) override { return Add(); }
    bool number_unsigned(number_unsigned_t) override { return Add(); }
    bool number_float(number_float_t, const string_t&) override { return Add(); }
    bool string(string_t& text) override { return Add(&text); }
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
        std::string name;
    };

    bool Add(const std::string* text = nullptr) {
        JsonPlace& place = places.emplace_back();
        if (!_levels.empty() && _levels.back().isList) _levels.back().name = std::to_string(_levels.back().index++);
        for (const Level& level : _levels) {
            place.path += (&level == &_levels.front() ? "" : "/") + level.name;
            if (!level.isList) place.name = level.name;
        }
        place.isText = text != nullptr;
        if (text) place.text = *text;
        _line += static_cast<int>(std::count(_counted, *_read - 1, '\n')); // a number's end is known one letter later
        _counted = *_read - 1;
        place.line = _line;
        return true;
    }
    bool Open(bool isList) {
        Add();
        _levels.push_back({isList, 0, {}});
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

std::vector<JsonPlace> PlacesIn(const std::string& json) {
    const char* read = json.data();
    PlaceReader reader(json.data(), &read);
    PlainJson::sax_parse(CountingLetters{json.data(), &read}, CountingLetters{json.data() + json.size(), &read},
                         &reader);
    return std::move(reader.places);
}

int LineOf(const std::string& json, std::string_view path) {
    const std::vector<JsonPlace> places = PlacesIn(json);
    const auto found = std::ranges::find(places, path, &JsonPlace::path);
    return found == places.end() ? 0 : found->line;
}

} // namespace vettle
