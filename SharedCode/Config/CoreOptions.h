// What the backend has to know of the game that it runs.
#pragma once

#include "Platform/Model/GameMagic.h"

namespace vettle {

inline constexpr int kLogicVersion = 16; // client and server must agree on it

struct CoreOptions {
    std::string_view projectName = "Brassmoor";
    std::string_view gameMagic = kGameMagic;
    std::string_view defaultLanguage = "en";
    int oldestLogicVersion = kLogicVersion;
    int newestLogicVersion = kLogicVersion;
    int clientPatchVersion = 1;
};
inline constexpr CoreOptions kCoreOptions;

} // namespace vettle
