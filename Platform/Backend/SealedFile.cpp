#include "Platform/Backend/SealedFile.h"

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/ContentHash.h"
#include "Platform/Model/GameMagic.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

namespace {
struct Header {
    int format = 0, sequence = 0;
    std::uint64_t length = 0, hash = 0; // of the content after the header
    std::uint64_t seal = 0;             // hash of the members above; 0 if saved before 005f2941 (24 Dec 2026)

    static void Describe(Record<Header>& record) {
        record.Member(1, "Format", &Header::format);
        record.Member(2, "Sequence", &Header::sequence);
        record.Member(3, "Length", &Header::length);
        record.Member(4, "Hash", &Header::hash);
        record.Member(5, "Seal", &Header::seal);
    }
    std::uint64_t MakeSeal() const { return Hash64(Format("{0} {1} {2} {3}", format, sequence, length, hash)); }
};
} // namespace

std::string Seal(const SealedFile& file) {
    Header header{file.format, file.sequence, file.content.size(), Hash64(file.content)};
    header.seal = header.MakeSeal();
    Writer writer({});
    writer.Raw(kGameMagic.data(), kGameMagic.size());
    WriteMembers(writer, TableOf<Header>(), &header);
    return writer.Take() + file.content;
}

std::optional<SealedFile> Unseal(std::string_view bytes) {
    if (!bytes.starts_with(kGameMagic)) return std::nullopt;
    try {
        Reader reader(bytes.substr(kGameMagic.size()), {});
        Header header;
        ReadMembers(reader, TableOf<Header>(), &header);
        const std::string_view content = reader.Raw(reader.Remaining());
        if (header.length != content.size() || header.hash != Hash64(content)) return std::nullopt;
        if (header.seal != 0 && header.seal != header.MakeSeal()) return std::nullopt;
        return SealedFile{header.format, header.sequence, std::string(content), header.seal != 0};
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

void WriteTwice(Files& files, const TwoFiles& names, const std::string& content) {
    const std::string sealed = Seal({.content = content});
    for (const char* name : names) files.Write(name, sealed);
}

bool ReadEither(Files& files, const TwoFiles& names, const std::function<bool(const std::string& content)>& take) {
    std::vector<std::pair<std::string, std::string>> unsealed;
    for (const std::string name : names) {
        const std::optional<std::string> bytes = ReadIfPossible(files, name);
        if (!bytes) continue;
        if (const std::optional<SealedFile> file = Unseal(*bytes)) {
            if (take(file->content)) return true;
        } else if (bytes->starts_with(kGameMagic)) {
            KeepDamagedCopy(files, name, *bytes);
        } else {
            unsealed.emplace_back(name, *bytes);
        }
    }
    for (const auto& [name, bytes] : unsealed)
        if (take(bytes)) return true;
    for (const auto& [name, bytes] : unsealed) KeepDamagedCopy(files, name, bytes);
    return false;
}

void KeepDamagedCopy(Files& files, const std::string& name, std::string_view bytes) {
    // The name depends on the content, so the same damaged file is copied only once.
    const std::string copy = Format("{0}.aside-{1}", name, Hash64(bytes));
    LogError(Format("{0} is damaged. A copy is kept as {1}", name, copy));
    try {
        files.Write(copy, bytes);
    } catch (const std::exception& error) {
        LogError(Format("The copy could not be written: {0}", error.what()));
    }
}

} // namespace vettle
