// What the backend has to know of the game that it runs.
#pragma once

namespace vettle {

inline constexpr int kLogicVersion = 16; // client and server must agree on it

struct CoreOptions {
    std::string_view projectName = "Brassmoor";
    std::string_view gameMagic = "VTLX"; // the first bytes of whatever belongs to this game
    std::string_view defaultLanguage = "en";
    int oldestLogicVersion = kLogicVersion;
    int newestLogicVersion = kLogicVersion;
    int clientPatchVersion = 1;
};
inline constexpr CoreOptions kCoreOptions;

} // namespace vettle
