#include "Platform/Model/ConfigArchive.h"

#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/GameConfigBase.h"
#include "Platform/Records/Table.h"

namespace vettle {

namespace {
constexpr std::string_view kMagic = "VTLC";
constexpr int kFormat = 1;

void WriteBytes(Writer& writer, std::string_view bytes) {
    writer.Int(static_cast<std::int32_t>(bytes.size()));
    writer.Raw(bytes.data(), bytes.size());
}
std::string_view ReadBytes(Reader& reader) {
    const auto bytes = reader.ByteString();
    if (!bytes) reader.Fail("the archive has a part without bytes");
    return *bytes;
}

std::string Export(const GameConfigBase& config, const ConfigEntry& entry, Purpose purpose) {
    Writer writer({.purpose = purpose});
    if (const ConfigLibraryBase* const library = entry.LibraryOf(config)) {
        writer.Int(library->Count());
        for (int i = 0; i < library->Count(); ++i) WriteMembers(writer, entry.record(), library->RowAt(i));
    } else {
        WriteMembers(writer, entry.record(), entry.ObjectOf(config));
    }
    return writer.Take();
}
} // namespace

ConfigArchive::ConfigArchive(const GameConfigBase& config, Purpose purpose) { Add(config, purpose); }

void ConfigArchive::Add(const GameConfigBase& config, Purpose purpose) {
    for (const ConfigEntry& entry : config.Entries())
        if (!_entries.emplace(entry.name, Export(config, entry, purpose)).second)
            throw std::logic_error("two entries are called " + std::string(entry.name));
}

void ConfigArchive::ImportEntry(GameConfigBase& config, const ConfigEntry& entry) const {
    const auto found = _entries.find(entry.name);
    if (found == _entries.end()) throw std::runtime_error("the archive lacks the entry");
    Reader reader(found->second, {});
    if (entry.object) return ReadMembers(reader, entry.record(), entry.object(config));
    for (int count = reader.Int(); count > 0; --count) {
        const bool isNew = entry.library(config)->AddRow([&](void* row) { ReadMembers(reader, entry.record(), row); });
        if (!isNew) reader.Fail("two rows have the same key");
    }
}

void ConfigArchive::ImportInto(GameConfigBase& config, ConfigValidationResult& problems) const {
    for (const ConfigEntry& entry : config.Entries()) {
        try {
            ImportEntry(config, entry);
        } catch (const std::exception& error) {
            problems.Error(entry.name, "", error.what());
        }
    }
}

std::string ConfigArchive::ToBytes() const {
    Writer writer({});
    writer.Raw(kMagic.data(), kMagic.size());
    writer.Int(kFormat);
    writer.Int(static_cast<std::int32_t>(_entries.size()));
    for (const auto& [name, bytes] : _entries) {
        WriteBytes(writer, name);
        WriteBytes(writer, bytes);
    }
    std::string bytes = writer.Take();
    const std::uint64_t hash = Hash64(bytes);
    return bytes.append(reinterpret_cast<const char*>(&hash), sizeof(hash));
}

ConfigArchive ConfigArchive::FromBytes(std::string_view bytes) {
    std::uint64_t hash = 0;
    if (!bytes.starts_with(kMagic) || bytes.size() < kMagic.size() + sizeof(hash))
        throw std::runtime_error("this is no archive of a configuration");
    std::memcpy(&hash, bytes.data() + bytes.size() - sizeof(hash), sizeof(hash));
    bytes.remove_suffix(sizeof(hash));
    if (hash != Hash64(bytes)) throw std::runtime_error("the archive is damaged");

    Reader reader(bytes.substr(kMagic.size()), {});
    if (const int format = reader.Int(); format != kFormat)
        reader.Fail(Format("the archive has the unknown format {0}", format));
    ConfigArchive archive;
    for (int count = reader.Int(); count > 0; --count) {
        const std::string name(ReadBytes(reader));
        archive._entries[name] = ReadBytes(reader);
    }
    return archive;
}

BackendContentHash ConfigArchive::Hash() const { return ContentHashOf(ToBytes()); }

} // namespace vettle
