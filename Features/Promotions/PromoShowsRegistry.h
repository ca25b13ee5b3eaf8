#pragma once

#include "Platform/Values/EpochTime.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

class Files;

// Remembers when each promotion opened by itself, for each account on this device. Each show is saved at once. If the
// file can't be read, the history starts empty.
class PromoShowsRegistry {
public:
    explicit PromoShowsRegistry(Files& files) : _files(files) { Load(); }

    std::span<const EpochTime> GetShows(std::uint64_t player, const std::string& key) const; // the oldest first
    void HitShown(std::uint64_t player, const std::string& key, EpochTime time);             // also removes old shows

private:
    void Load();
    void Save() const;
    void RemoveShowsBefore(EpochTime horizon);

    Files& _files;
    std::map<std::uint64_t, std::map<std::string, std::vector<EpochTime>>> _showsByPlayer;
};

} // namespace vettle
