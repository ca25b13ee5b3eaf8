// Where things stand in a JSON file that people write, for messages about them.
#pragma once

namespace vettle {

struct JsonPlace {
    std::string path; // the names on the way to it, "title/color"; elements of a list by their number
    std::string name; // the last of them that is no number: "color"
    std::string text; // of a string, a number, true or false
    bool isText = false;
    int line = 0;        // counted from 1
    std::size_t end = 0; // of a number: the offset behind its last digit
};

struct JsonProblem : std::invalid_argument { // of a value that a record can't take
    JsonProblem(const std::string& text, std::string path) : std::invalid_argument(text), path(std::move(path)) {}
    std::string path;
};

// What keeps a file from being read, in the words of somebody who has to mend it: a comma, a quote, a bracket.
struct JsonFault {
    int line = 0;
    std::string text;
};
std::optional<JsonFault> FindFault(const std::string& json);

// Every value, in the order of the file; up to the fault in one that can't be read.
std::vector<JsonPlace> PlacesIn(const std::string& json);
int LineOf(const std::string& json, std::string_view path); // 0 if it isn't there

} // namespace vettle
