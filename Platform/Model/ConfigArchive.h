// A built configuration as one file. It contains the bytes of each entry by name.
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
    // `Purpose::Network` leaves out the members that only the server may have.
    explicit ConfigArchive(const GameConfigBase& config, Purpose purpose = Purpose::All);

    static ConfigArchive FromBytes(std::string_view bytes); // throws if the bytes are damaged
    std::string ToBytes() const;
    BackendContentHash Hash() const; // equal for equal content

    // Fills an empty configuration. If an entry is missing or damaged, the problem is added under its name, and the
    // other entries are still read.
    void ImportInto(GameConfigBase& config, ConfigValidationResult& problems) const;
    void ImportEntry(GameConfigBase& config, const ConfigEntry& entry) const;
    // Adds the entries of another configuration, such as the server's own.
    void Add(const GameConfigBase& config, Purpose purpose = Purpose::All);

private:
    std::map<std::string, std::string, std::less<>> _entries;
};

} // namespace vettle
