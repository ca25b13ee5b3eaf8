// The files in the player's folder. `Write` replaces the whole file: after a crash, either the old or the new one
// exists.
#pragma once

#include <future>

namespace vettle {

class Files {
public:
    virtual ~Files() = default;
    virtual bool Exists(const std::string& name) const = 0;                     // also true for an unreadable file
    virtual std::optional<std::string> Read(const std::string& name) const = 0; // null if the file does not exist
    virtual void Write(const std::string& name, std::string_view bytes) = 0;
    virtual void Delete(const std::string& name) = 0;
    virtual std::vector<std::string> Names() const = 0; // in no particular order
    virtual bool IsSlow() const { return true; }        // if true, `WriteInBackground` uses another thread
};

// Returns null if the file does not exist or can't be read. The latter is logged, so that the caller can continue with
// the other files.
std::optional<std::string> ReadIfPossible(const Files& files, const std::string& name);

// The caller must call `get` on the result, which throws if the file was not written.
std::future<void> WriteInBackground(Files& files, const std::string& name, const std::string& bytes);

inline bool IsWriting(const std::future<void>& writing) {
    return writing.valid() && writing.wait_for(std::chrono::seconds(0)) == std::future_status::timeout;
}

class DiskFiles : public Files {
public:
    explicit DiskFiles(std::filesystem::path folder) : _folder(std::move(folder)) {}

    bool Exists(const std::string& name) const override {
        std::error_code failure; // in a folder that can't be entered, each file is unreadable
        return std::filesystem::exists(PathOf(name), failure) || failure;
    }
    std::optional<std::string> Read(const std::string& name) const override;
    void Write(const std::string& name, std::string_view bytes) override;
    void Delete(const std::string& name) override;
    std::vector<std::string> Names() const override;

private:
    std::filesystem::path PathOf(const std::string& name) const; // throws if the path leaves the folder

    const std::filesystem::path _folder;
};

// Appends to a log. If the file is a link or has other names (hard links), a new file takes its place: the others may
// belong to a backup or, in a folder from another player, be any file of this user. If this fails, the log is closed.
class LogFile {
public:
    LogFile() = default; // closed
    explicit LogFile(const std::filesystem::path& file);
    bool IsOpen() const { return _file != nullptr; }
    void Write(const std::string& line); // at once, so that a crash loses nothing

private:
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> _file{nullptr, &std::fclose};
    std::string _waiting; // text that did not fit on the disk
};

// Files that only exist in memory. Tests can read and change them, and make writes fail with `isFull`.
class MemoryFiles : public Files {
public:
    bool Exists(const std::string& name) const override { return all.contains(name); }
    std::optional<std::string> Read(const std::string& name) const override;
    void Write(const std::string& name, std::string_view bytes) override;
    void Delete(const std::string& name) override { all.erase(name); }
    std::vector<std::string> Names() const override {
        const auto names = std::views::keys(all);
        return {names.begin(), names.end()};
    }
    bool IsSlow() const override { return false; }

    std::map<std::string, std::string> all;
    bool isFull = false;
};

} // namespace vettle
