#include "App/CodeTexts.h"

#include "Platform/Engine/Render/GameFiles.h"

namespace vettle {
namespace {

constexpr std::array kFolders{"Features", "Gameplay", "Services", "UI"};
constexpr std::array kBeginnings{"\"common_", "\"feature_"};

std::string Read(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return std::string(std::istreambuf_iterator(stream), {});
}

// Whole keys only: "feature_task_" waits for its end.
void FindKeys(const std::string& source, std::string_view beginning, std::set<std::string>& keys) {
    for (std::size_t start = source.find(beginning); start != source.npos; start = source.find(beginning, start + 1)) {
        const std::size_t end = source.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_", start + 1);
        if (end != source.npos && source[end] == '"' && source[end - 1] != '_')
            keys.insert(source.substr(start + 1, end - start - 1));
    }
}

} // namespace

std::set<std::string> TextsNamedByCode() {
    std::set<std::string> keys;
    const std::filesystem::path root = GameFile("Content").parent_path();
    for (const char* folder : kFolders) {
        if (!std::filesystem::exists(root / folder)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder)) {
            if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
            const std::string source = Read(entry.path());
            for (const char* beginning : kBeginnings) FindKeys(source, beginning, keys);
        }
    }
    return keys;
}

} // namespace vettle
