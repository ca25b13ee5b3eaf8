#include "Platform/Backend/PlayerFile.h"

#include "Platform/Backend/SealedFile.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

namespace {
constexpr int kFormat = 1;

SavedGame ReadGame(const SealedFile& file) {
    if (file.format == kFormat) return FromBytes<SavedGame>(file.content);
    SavedGame later; // a later build wrote the file in another format
    later.schemaVersion = std::numeric_limits<int>::max();
    return later;
}
} // namespace

std::string ToFileBytes(const SavedGame& game, int sequence) { return Seal({kFormat, sequence, ToBytes(game)}); }

std::vector<SavedGame> PlayerFile::Load() {
    std::vector<SealedFile> found;
    for (const int turn : {0, 1}) {
        const std::optional<std::string> bytes = ReadIfPossible(_files, FileName(turn));
        if (!bytes) continue;
        if (auto file = Unseal(*bytes))
            found.push_back(std::move(*file));
        else
            KeepDamagedCopy(_files, FileName(turn), *bytes);
    }
    std::ranges::sort(found, std::greater(), &SealedFile::sequence);
    std::vector<SavedGame> games;
    for (const SealedFile& file : found) games.emplace_back(ReadGame(file)).isTrusted = file.isTrusted;
    if (!found.empty()) _sequence = found.front().sequence;
    return games;
}

void PlayerFile::KeepCopyOfLatest() const {
    if (const auto bytes = ReadIfPossible(_files, FileName(_sequence)))
        KeepDamagedCopy(_files, FileName(_sequence), *bytes);
}

bool PlayerFile::Exists() const { return _files.Exists(FileName(0)) || _files.Exists(FileName(1)); }

bool PlayerFile::IsUnreadable() const {
    return std::ranges::any_of(std::array{0, 1}, [this](int turn) {
        return _files.Exists(FileName(turn)) && !ReadIfPossible(_files, FileName(turn));
    });
}

PlayerFile::Target PlayerFile::Next() {
    ++_sequence;
    return {FileName(_sequence), _sequence};
}

void PlayerFile::Delete() {
    for (const std::string& file : _files.Names()) // including damaged copies
        if (file.starts_with(_name + ".")) _files.Delete(file);
}

void SavedGame::Describe(Record<SavedGame>& record) {
    record.Member(1, "SchemaVersion", &SavedGame::schemaVersion);
    record.Member(2, "ModelTime", &SavedGame::modelTime);
    record.Member(3, "Player", &SavedGame::player);
    record.Member(4, "Division", &SavedGame::division);
    record.Member(5, "Features", &SavedGame::features);
    record.Member(6, "TotalStoreSpend", &SavedGame::totalStoreSpend);
    record.Member(7, "ClockAhead", &SavedGame::clockAhead);
    record.Member(8, "DivisionSchemaVersion", &SavedGame::divisionSchemaVersion);
    record.Member(9, "Purchases", &SavedGame::purchases);
    record.Member(10, "KeptRows", &SavedGame::keptRows);
    record.Member(11, "ClockSetAt", &SavedGame::clockSetAt);
    record.Member(12, "KeptNumberedRows", &SavedGame::keptNumberedRows);
}

} // namespace vettle
