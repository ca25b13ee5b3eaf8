// Files that tell whether they are whole: a checksum stands before their content.
#pragma once

namespace vettle {

class Files;

struct SealedFile {
    int format = 1;   // of the content
    int sequence = 0; // the higher, the later it was written
    std::string content;
    bool isTrusted = true; // false if format and sequence are not sealed: saved before 005f2941 (24 Dec 2026)
};

std::string Seal(const SealedFile& file);
std::optional<SealedFile> Unseal(std::string_view bytes); // none if they are damaged

// What must not get lost is written twice. `ReadEither` reads the first file that `take` accepts, last those without a
// header (saved before 98516dfa, 24 Dec 2026). It returns false if there is none, and keeps damaged files aside.
using TwoFiles = std::array<const char*, 2>;
void WriteTwice(Files& files, const TwoFiles& names, const std::string& content);
bool ReadEither(Files& files, const TwoFiles& names, const std::function<bool(const std::string& content)>& take);

// A damaged file is overwritten sooner or later. This keeps a copy for whoever wants to look into it.
void KeepAside(Files& files, const std::string& name, std::string_view bytes);

} // namespace vettle
