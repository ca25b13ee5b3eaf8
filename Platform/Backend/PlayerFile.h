#pragma once

#include "Platform/Model/KeptRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Text.h"

namespace vettle {

class Files;

// Everything that is kept of one player between two sessions.
struct SavedGame {
    int schemaVersion = 0; // of the player
    EpochTime modelTime;
    ByteArray player;
    ByteArray division; // null outside of one
    int divisionSchemaVersion = 1;
    OrderedMap<Text, ByteArray> features; // the states of server features, by name
    Fix64 totalStoreSpend;
    ModelDuration clockAhead;       // of the device's
    EpochTime clockSetAt;           // by hand, the last time
    bool isTrusted = true;          // what the file says of itself; not saved
    List<Text> purchases;           // transactions of the store that were granted; the latest last
    List<KeptRow> keptRows;         // the terms of what he has paid for, or earned
    List<KeptRow> keptNumberedRows; // those with numbers as keys: builds before c1aae9c7 (25 Dec 2026) refuse them

    static void Describe(Record<SavedGame>& record);
};

std::string ToFileBytes(const SavedGame& game, int sequence); // ready to be written, on any thread

// The saved game of one player. Two files take turns, so the one before the latest stays whole whatever happens.
class PlayerFile {
public:
    PlayerFile(Files& files, std::string name) : _files(files), _name(std::move(name)) {}

    // The latest one first. Those that are damaged are kept aside.
    std::vector<SavedGame> Load();
    void KeepLatestAside() const; // this build can't read it and goes on with the one before
    bool Exists() const;
    bool IsOutOfReach() const; // something is there, but the device can't read it

    struct Target {
        std::string file;
        int sequence;
    };
    Target Next(); // where the next saved game goes

    void Delete();

private:
    std::string FileName(int turn) const { return _name + (turn % 2 == 0 ? ".0.save" : ".1.save"); }

    Files& _files;
    std::string _name;
    int _sequence = 0; // of the latest one
};

} // namespace vettle
