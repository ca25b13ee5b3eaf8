// Files with a checksum before their content, so that damage is detected.
#pragma once

namespace vettle {

class Files;

struct SealedFile {
    int format = 1;   // of the content
    int sequence = 0; // a higher number was written later
    std::string content;
    bool isTrusted = true; // false if `format` and `sequence` have no checksum: saved before 005f2941 (24 Dec 2026)
};

std::string Seal(const SealedFile& file);
std::optional<SealedFile> Unseal(std::string_view bytes); // nothing if the bytes are damaged

// For data that must not be lost, which is written to two files. `ReadEither` passes the contents to `take` until it
// returns true; files without a header (saved before 98516dfa, 24 Dec 2026) come last. It returns false if no content
// was accepted, and keeps copies of damaged files.
using TwoFiles = std::array<const char*, 2>;
void WriteTwice(Files& files, const TwoFiles& names, const std::string& content);
bool ReadEither(Files& files, const TwoFiles& names, const std::function<bool(const std::string& content)>& take);

// Keeps a copy of a damaged file for later analysis, since the file itself will be overwritten.
void KeepDamagedCopy(Files& files, const std::string& name, std::string_view bytes);

} // namespace vettle
