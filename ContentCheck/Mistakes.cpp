#include "ContentCheck/Mistakes.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/SuggestNames.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"

namespace vettle {

void Mistakes::Add(std::string_view table, const Text& row, const std::string& what, std::string_view column,
                   std::string_view value) {
    _tables.Error(table, row, what, column, value);
    all.push_back(ToLine(_tables.messages.back()));
}

void Mistakes::Note(std::string_view table, const Text& row, const std::string& what, std::string_view column) {
    _tables.Warning(table, row, what, column);
    notes.push_back(ToLine(_tables.messages.back()));
}

void Mistakes::RequireKnown(std::string_view table, const Text& row, std::string_view what, const Text& name,
                            const std::vector<std::string>& known) {
    if (!HasItem(known, name.String()))
        Add(table, row, Format("there is no {0} {1}", what, name) + SuggestNames(name.View(), known), {}, name.View());
}

std::string Mistakes::LineInFile(const std::string& file, std::string path, const std::string& what) {
    const std::string json = ReadGameFile(file);
    int line = LineOf(json, path);
    while (line == 0 && path.find('/') != path.npos) {
        path.erase(path.rfind('/'));
        line = LineOf(json, path);
    }
    return Format("{0}:{1}, {2}: {3}", file, line, path, what);
}

} // namespace vettle
