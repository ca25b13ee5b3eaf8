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

// All data about a player that is saved between sessions.
struct SavedGame {
    int schemaVersion = 0; // version of the player's data
    EpochTime modelTime;
    ByteArray player;
    ByteArray division; // null if the player is in none
    int divisionSchemaVersion = 1;
    OrderedMap<Text, ByteArray> features; // the states of server features, by name
    Fix64 totalStoreSpend;
    ModelDuration clockAhead; // how far the game's time is ahead of the device's clock
    EpochTime clockSetAt;     // when the player last changed the device's clock
    bool isTrusted = true;    // false: the file's header has no checksum, so it may be damaged; not saved
    List<Text> purchases;     // granted store transactions; the latest is last
    List<KeptRow> keptRows;   // terms of what the player has paid for or earned
    // rows whose keys are numbers; builds before c1aae9c7 (25 Dec 2026) can't read these in `keptRows`
    List<KeptRow> keptNumberedRows;

    static void Describe(Record<SavedGame>& record);
};

std::string ToFileBytes(const SavedGame& game, int sequence);

// The saved game of one player. Saves alternate between two files, so the previous one stays intact if writing fails.
class PlayerFile {
public:
    PlayerFile(Files& files, std::string name) : _files(files), _name(std::move(name)) {}

    // The latest saved game is first. Damaged files are copied and left out.
    std::vector<SavedGame> Load();
    void KeepCopyOfLatest() const; // called if this build can't read the latest saved game and uses the previous one
    bool Exists() const;
    bool IsUnreadable() const; // true if a file exists that the device can't read

    struct Target {
        std::string file;
        int sequence;
    };
    Target Next(); // the file for the next saved game

    void Delete();

private:
    std::string FileName(int turn) const { return _name + (turn % 2 == 0 ? ".0.save" : ".1.save"); }

    Files& _files;
    std::string _name;
    int _sequence = 0; // number of the latest saved game
};

} // namespace vettle
