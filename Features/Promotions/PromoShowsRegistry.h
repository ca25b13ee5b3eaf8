#pragma once

#include "Platform/Values/EpochTime.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

class Files;

// When each promotion opened by itself, for each account on this device. The file is a copy that is written with every
// show; one that can't be read is forgotten.
class PromoShowsRegistry {
public:
    explicit PromoShowsRegistry(Files& files) : _files(files) { Load(); }

    std::span<const EpochTime> GetShows(std::uint64_t player, const std::string& key) const; // in their order
    void HitShown(std::uint64_t player, const std::string& key, EpochTime time); // and forgets what is two days old

private:
    void Load();
    void Save() const;
    void RemoveShowsBefore(EpochTime horizon);

    Files& _files;
    std::map<std::uint64_t, std::map<std::string, std::vector<EpochTime>>> _showsByPlayer;
};

} // namespace vettle
