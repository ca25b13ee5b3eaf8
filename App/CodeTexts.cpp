#include "App/CodeTexts.h"

#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/NearestNames.h"
#include "Services/Texts/TextFiles.h"

namespace vettle {
namespace {

constexpr std::array kFolders{"Features", "Gameplay", "Services", "UI"};
std::string Read(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return std::string(std::istreambuf_iterator(stream), {});
}

// Words in quotes, as keys are written: "feature_task_" waits for its end.
void FindKeys(const std::string& source, std::set<std::string>& keys) {
    for (std::size_t start = source.find('"'); start != source.npos; start = source.find('"', start + 1)) {
        const std::size_t end = source.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_", start + 1);
        if (end == source.npos || source[end] != '"' || end == start + 1 || source[end - 1] == '_') continue;
        const std::string word = source.substr(start + 1, end - start - 1);
        if (word.find('_') != word.npos) keys.insert(word);
    }
}

std::set<std::string> KeysInCode() {
    std::set<std::string> keys;
    const std::filesystem::path root = GameFile("Content").parent_path();
    for (const char* folder : kFolders) {
        if (!std::filesystem::exists(root / folder)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder))
            if (entry.path().extension() == ".cpp" || entry.path().extension() == ".h")
                FindKeys(Read(entry.path()), keys);
    }
    return keys;
}

} // namespace

std::vector<std::string> FindTextsMissingInCode(const Language& english) {
    std::vector<std::string> known, problems;
    for (const auto& [key, text] : english.translations) known.push_back(key.String());
    const std::set<std::string> sorted(known.begin(), known.end());
    for (const std::string& word : KeysInCode()) {
        if (sorted.contains(word)) continue;
        const auto isNear = [&](const std::string& key) { return IsMisprint(word, key); };
        const auto isPartOf = [&](const std::string& key) {
            return key.starts_with(word);
        }; // the name of something else
        const bool isKey = word.starts_with("common_") || word.starts_with("feature_") ||
                           (std::ranges::any_of(known, isNear) && std::ranges::none_of(known, isPartOf));
        if (isKey)
            problems.push_back(Format("the game asks for {0}, which is in none of the files", word) +
                               NearestNames(word, known));
    }
    return problems;
}

} // namespace vettle
