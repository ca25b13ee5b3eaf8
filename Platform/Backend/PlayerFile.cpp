#include "Platform/Backend/PlayerFile.h"

#include "Platform/Engine/Core/Files.h"
#include "Platform/Model/ContentHash.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

namespace {
constexpr std::string_view kMagic = "VTLX";
constexpr int kFormat = 1;

// Before the saved game, so that a file can be judged without reading a player.
struct Header {
    int format = kFormat;
    int sequence = 0;
    std::uint64_t length = 0, hash = 0; // of what follows

    static void Describe(Record<Header>& record) {
        record.Member(1, "Format", &Header::format);
        record.Member(2, "Sequence", &Header::sequence);
        record.Member(3, "Length", &Header::length);
        record.Member(4, "Hash", &Header::hash);
    }
};

struct ReadFile {
    int sequence;
    SavedGame game;
};

std::optional<ReadFile> Parse(const std::optional<std::string>& file) {
    if (!file || !file->starts_with(kMagic)) return std::nullopt;
    try {
        Reader reader(std::string_view(*file).substr(kMagic.size()), {});
        Header header;
        ReadMembers(reader, TableOf<Header>(), &header);
        const std::string_view content = reader.Raw(reader.Remaining());
        if (header.format != kFormat || header.length != content.size() || header.hash != Hash64(content))
            return std::nullopt;
        return ReadFile{header.sequence, FromBytes<SavedGame>(content)};
    } catch (const std::exception&) {
        return std::nullopt; // damaged: the other file takes its place
    }
}
} // namespace

std::string ToFileBytes(const SavedGame& game, int sequence) {
    const std::string content = ToBytes(game);
    const Header header{kFormat, sequence, content.size(), Hash64(content)};
    Writer writer({});
    writer.Raw(kMagic.data(), kMagic.size());
    WriteMembers(writer, TableOf<Header>(), &header);
    return writer.Take() + content;
}

std::vector<SavedGame> PlayerFile::Load() {
    std::vector<ReadFile> found;
    for (const int turn : {0, 1})
        if (auto file = Parse(_files.Read(FileName(turn)))) found.push_back(std::move(*file));
    std::ranges::sort(found, std::greater(), &ReadFile::sequence);
    std::vector<SavedGame> games;
    for (ReadFile& file : found) games.push_back(std::move(file.game));
    if (!found.empty()) _sequence = found.front().sequence;
    return games;
}

bool PlayerFile::Exists() const { return _files.Read(FileName(0)) || _files.Read(FileName(1)); }

PlayerFile::Target PlayerFile::Next() {
    ++_sequence;
    return {FileName(_sequence), _sequence};
}

void PlayerFile::SetAside(EpochTime now) {
    for (const int turn : {0, 1})
        if (const auto bytes = _files.Read(FileName(turn)))
            _files.Write(Format("{0}.aside-{1}", FileName(turn), now.milliseconds), *bytes);
    Delete();
}

void PlayerFile::Delete() {
    for (const int turn : {0, 1}) _files.Delete(FileName(turn));
}

void SavedGame::Describe(Record<SavedGame>& record) {
    record.Member(1, "SchemaVersion", &SavedGame::schemaVersion);
    record.Member(2, "ModelTime", &SavedGame::modelTime);
    record.Member(3, "Player", &SavedGame::player);
    record.Member(4, "Division", &SavedGame::division);
    record.Member(5, "Features", &SavedGame::features);
    record.Member(6, "TotalStoreSpend", &SavedGame::totalStoreSpend);
}

} // namespace vettle
