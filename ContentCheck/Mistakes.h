// Collects errors and notes for designers, each with its file and line.
#pragma once

#include "Platform/Records/TypeOf.h"
#include "Platform/Values/Text.h"

namespace vettle {

class ConfigValidationResult;

class Mistakes {
public:
    explicit Mistakes(ConfigValidationResult& tables) : _tables(tables) {}

    std::vector<std::string> all;
    std::vector<std::string> notes; // odd values that may be intended

    // `value` is the text of the cell, by which its line is found if the row has several.
    void Add(std::string_view table, const Text& row, const std::string& what, std::string_view column = {},
             std::string_view value = {});
    void Note(std::string_view table, const Text& row, const std::string& what, std::string_view column = {});
    void RequireKnown(std::string_view table, const Text& row, std::string_view what, const Text& name,
                      const std::vector<std::string>& known);
    // The path leads to the value, such as "Junkyard_1/easyLevelData". If a part of the path is missing, the line of
    // the last existing part is reported.
    template <class Kind> void AddIn(const std::string& path, const std::string& what) {
        all.push_back(LineIn<Kind>(path, what));
    }
    template <class Kind> void NoteIn(const std::string& path, const std::string& what) {
        notes.push_back(LineIn<Kind>(path, what));
    }

private:
    template <class Kind> static std::string LineIn(const std::string& path, const std::string& what) {
        return LineInFile("Content/Data/" + TypeName<Kind>() + ".json", path, what);
    }
    static std::string LineInFile(const std::string& file, std::string path, const std::string& what);

    ConfigValidationResult& _tables;
};

template <class Rows> std::vector<std::string> KeysOf(const Rows& rows) {
    std::vector<std::string> keys;
    for (const auto& key : rows.Keys()) keys.push_back(key.String());
    return keys;
}

} // namespace vettle
