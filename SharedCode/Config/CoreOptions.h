// The facts about this game that the backend needs.
#pragma once

#include "Platform/Model/GameMagic.h"

namespace vettle {

inline constexpr int kLogicVersion = 16; // client and server must have the same version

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
