// The player's folder. A file is written anew, flushed and renamed, so a crash leaves the old one or the new one.
#pragma once

namespace vettle {

class Files {
public:
    virtual ~Files() = default;
    virtual std::optional<std::string> Read(const std::string& name) const = 0; // nothing when there is no such file
    virtual void Write(const std::string& name, std::string_view bytes) = 0;
    virtual void Delete(const std::string& name) = 0;
};

class DiskFiles : public Files {
public:
    explicit DiskFiles(std::filesystem::path folder) : _folder(std::move(folder)) {}

    std::optional<std::string> Read(const std::string& name) const override;
    void Write(const std::string& name, std::string_view bytes) override;
    void Delete(const std::string& name) override;

private:
    std::filesystem::path PathOf(const std::string& name) const; // never outside the folder

    const std::filesystem::path _folder;
};

// Gone with the game. A test reads and changes it as it likes, and can make the next writes fail.
class MemoryFiles : public Files {
public:
    std::optional<std::string> Read(const std::string& name) const override;
    void Write(const std::string& name, std::string_view bytes) override;
    void Delete(const std::string& name) override { all.erase(name); }

    std::map<std::string, std::string> all;
    bool isFull = false;
};

} // namespace vettle
