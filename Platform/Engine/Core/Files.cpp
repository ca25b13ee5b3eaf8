#include "Platform/Engine/Core/Files.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"

#include <fcntl.h>
#include <unistd.h>

namespace vettle {

namespace fs = std::filesystem;

std::optional<std::string> ReadIfPossible(const Files& files, const std::string& name) {
    try {
        return files.Read(name);
    } catch (const std::exception& error) {
        LogError(Format("{0} can't be read: {1}", name, error.what()));
        return std::nullopt;
    }
}

std::future<void> WriteInBackground(Files& files, const std::string& name, const std::string& bytes) {
    const auto write = [&files, name, bytes] { files.Write(name, bytes); };
    // With both policies, the work is deferred if the system can't start a thread.
    const auto policy = files.IsSlow() ? std::launch::async | std::launch::deferred : std::launch::deferred;
    std::future<void> writing = std::async(policy, write);
    if (writing.wait_for(std::chrono::seconds(0)) == std::future_status::deferred) writing.wait(); // writes it now
    return writing;
}

static void Flush(const fs::path& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    const bool isFlushed = file >= 0 && ::fsync(file) == 0;
    const int error = errno;
    if (file >= 0) ::close(file);
    if (!isFlushed) throw std::system_error(error, std::generic_category(), path);
}

fs::path DiskFiles::PathOf(const std::string& name) const {
    const fs::path path = fs::path(name).lexically_normal();
    const bool isInside = !path.empty() && path.is_relative() && *path.begin() != ".." && path != ".";
    if (!isInside) throw std::invalid_argument("not a file of the player's folder: " + name);
    return _folder / path;
}

std::optional<std::string> DiskFiles::Read(const std::string& name) const {
    const fs::path path = PathOf(name);
    if (!fs::exists(path)) return std::nullopt;
    // Another player who shares this folder may have replaced it by a link to any file.
    if (!fs::is_regular_file(fs::symlink_status(path))) throw std::runtime_error(path.string() + " is no regular file");
    constexpr std::uintmax_t kLimit = 64 << 20; // an archive of a few KB may contain a file of 1 TB, which is all zeros
    if (fs::file_size(path) > kLimit) throw std::system_error(EFBIG, std::generic_category(), path);
    std::ifstream file(path, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(file), {});
    if (!file) throw std::system_error(errno, std::generic_category(), path);
    return bytes;
}

void DiskFiles::Write(const std::string& name, std::string_view bytes) {
    const fs::path path = PathOf(name);
    const fs::path draft = path.string() + ".new";
    fs::create_directories(path.parent_path());
    fs::remove(draft); // in a folder from another player, it may be a link to any file
    {
        std::ofstream file(draft, std::ios::binary | std::ios::trunc);
        file << bytes;
        file.close();
        if (!file) throw std::system_error(errno, std::generic_category(), draft);
    }
    Flush(draft);
    fs::rename(draft, path);
    Flush(path.parent_path()); // otherwise a power failure could undo the renaming
}

void DiskFiles::Delete(const std::string& name) { fs::remove(PathOf(name)); }

std::vector<std::string> DiskFiles::Names() const {
    std::vector<std::string> names;
    std::error_code none; // a missing folder has no files
    for (const auto& entry : fs::directory_iterator(_folder, none))
        if (entry.is_regular_file(none)) names.push_back(entry.path().filename());
    return names;
}

LogFile::LogFile(const fs::path& file) {
    std::error_code failure; // a missing file has no names
    const bool isLink = fs::is_symlink(file, failure) || (fs::hard_link_count(file, failure) > 1 && !failure);
    if (isLink && !fs::remove(file, failure)) return;
    _file.reset(std::fopen(file.c_str(), "a"));
    if (_file) std::setbuf(_file.get(), nullptr); // without a buffer, `fwrite` returns how much is on the disk
}

void LogFile::Write(const std::string& line) {
    constexpr std::size_t kLimit = 1 << 16;
    if (_waiting.size() < kLimit) _waiting += line;
    if (_file) _waiting.erase(0, std::fwrite(_waiting.data(), 1, _waiting.size(), _file.get()));
}

std::optional<std::string> MemoryFiles::Read(const std::string& name) const {
    const auto file = all.find(name);
    return file == all.end() ? std::nullopt : std::optional(file->second);
}

void MemoryFiles::Write(const std::string& name, std::string_view bytes) {
    if (isFull) throw std::system_error(ENOSPC, std::generic_category(), name);
    all[name] = bytes;
}

} // namespace vettle
