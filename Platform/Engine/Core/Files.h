// The player's folder. A file is written anew, flushed and renamed, so a crash leaves the old one or the new one.
#pragma once

namespace vettle {

class Files {
public:
    virtual ~Files() = default;
    virtual bool Exists(const std::string& name) const = 0;                     // readable or not
    virtual std::optional<std::string> Read(const std::string& name) const = 0; // nothing when there is no such file
    virtual void Write(const std::string& name, std::string_view bytes) = 0;
    virtual void Delete(const std::string& name) = 0;
    virtual std::vector<std::string> Names() const = 0; // in no order
    virtual bool AreSlow() const { return true; }       // so that nobody waits for them who needn't
};

// Nothing, too, when the device can't read it, which is logged: no other file suffers for it.
std::optional<std::string> ReadIfPossible(const Files& files, const std::string& name);

class DiskFiles : public Files {
public:
    explicit DiskFiles(std::filesystem::path folder) : _folder(std::move(folder)) {}

    bool Exists(const std::string& name) const override { return std::filesystem::exists(PathOf(name)); }
    std::optional<std::string> Read(const std::string& name) const override;
    void Write(const std::string& name, std::string_view bytes) override;
    void Delete(const std::string& name) override;
    std::vector<std::string> Names() const override;

private:
    std::filesystem::path PathOf(const std::string& name) const; // never outside the folder

    const std::filesystem::path _folder;
};

// Gone with the game. A test reads and changes it as it likes, and can make the next writes fail.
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
    bool AreSlow() const override { return false; }

    std::map<std::string, std::string> all;
    bool isFull = false;
};

} // namespace vettle
