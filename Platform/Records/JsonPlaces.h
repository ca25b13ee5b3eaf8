// Finds the lines of values in JSON files that people edit, for messages about them.
#pragma once

namespace vettle {

struct JsonPlace {
    std::string path; // such as "title/color"; list elements are named by their index
    std::string name; // the last name in the path that is not an index: "color"
    std::string text; // the value, for strings, numbers, true and false
    bool isText = false;
    int line = 0;        // counted from 1
    std::size_t end = 0; // for numbers: the offset after the last digit
};

struct JsonValueError : std::invalid_argument { // Thrown for a value that does not fit its record.
    JsonValueError(const std::string& text, std::string path) : std::invalid_argument(text), path(std::move(path)) {}
    std::string path;
};

// A syntax error in a file, with an explanation for the person who has to correct it.
struct JsonSyntaxError {
    int line = 0;
    std::string text;
};
std::optional<JsonSyntaxError> FindSyntaxError(const std::string& json);

// Returns all values in the order of the file. If the file has a syntax error, returns those before it.
std::vector<JsonPlace> ReadJsonPlaces(const std::string& json);
int LineOf(const std::string& json, std::string_view path); // 0 if there is no such value

} // namespace vettle
