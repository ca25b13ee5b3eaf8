#include "Platform/Engine/Render/GameFiles.h"

namespace vettle {

std::filesystem::path GameFile(const std::string& name) {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    for (std::filesystem::path folder = program.parent_path();; folder = folder.parent_path()) {
        if (std::filesystem::exists(folder / name)) return folder / name;
        if (!folder.has_relative_path()) throw std::runtime_error("the game lacks its file " + name);
    }
}

std::string ReadGameFile(const std::string& name) {
    const std::filesystem::path path = GameFile(name);
    std::string text(std::filesystem::file_size(path), '\0');
    std::ifstream(path, std::ios::binary).read(text.data(), std::ssize(text));
    return text;
}

} // namespace vettle
