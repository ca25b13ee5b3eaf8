// Gathers what a designer has to mend, each with the file and line where it stands.
#pragma once

#include "Platform/Records/TypeOf.h"
#include "Platform/Values/Text.h"

namespace vettle {

class ConfigValidationResult;

class Mistakes {
public:
    explicit Mistakes(ConfigValidationResult& tables) : _tables(tables) {}

    std::vector<std::string> all;

    // With what stands in the cell, its own line is told.
    void Add(std::string_view table, const Text& row, const std::string& what, std::string_view column = {},
             std::string_view value = {});
    void RequireKnown(std::string_view table, const Text& row, std::string_view what, const Text& name,
                      const std::vector<std::string>& known);
    // The path leads to the value: "Junkyard_1/easyLevelData". Where it ends too early, the last one that is there.
    template <class Kind> void AddIn(const std::string& path, const std::string& what) {
        AddInFile("Content/Data/" + TypeName<Kind>() + ".json", path, what);
    }

private:
    void AddInFile(const std::string& file, std::string path, const std::string& what);

    ConfigValidationResult& _tables;
};

template <class Rows> std::vector<std::string> KeysOf(const Rows& rows) {
    std::vector<std::string> keys;
    for (const auto& key : rows.Keys()) keys.push_back(key.AsText().String());
    return keys;
}

} // namespace vettle
