// A built configuration as one file: the bytes of each entry under its name.
#pragma once

#include "Platform/Model/ContentHash.h"
#include "Platform/Records/RecordFwd.h"

namespace vettle {

class ConfigValidationResult;
class GameConfigBase;
struct ConfigEntry;

class ConfigArchive {
public:
    ConfigArchive() = default;
    // Without what is only the server's, if the purpose is the network.
    explicit ConfigArchive(const GameConfigBase& config, Purpose purpose = Purpose::All);

    static ConfigArchive FromBytes(std::string_view bytes); // throws if they are damaged
    std::string ToBytes() const;
    BackendContentHash Hash() const; // the same for the same content

    // Fills the empty configuration. An entry that is missing or broken is noted under its name; the others are read.
    void ImportInto(GameConfigBase& config, ConfigValidationResult& problems) const;
    void ImportEntry(GameConfigBase& config, const ConfigEntry& entry) const;
    void Add(const GameConfigBase& config, Purpose purpose = Purpose::All); // a second one, like the server's own

private:
    std::map<std::string, std::string, std::less<>> _entries;
};

} // namespace vettle
