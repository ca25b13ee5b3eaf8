// Additional fonts for characters that the game's own fonts do not contain, in texts and in the names of players.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/LocalizedText.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

struct FontAsset {
    Text file;
    int face = 0; // the index of the font, if the file contains several

    static void Describe(Record<FontAsset>& record);
};

struct FontsStaticData { // searched in this order
    List<DataRef<FontAsset>> fonts;

    static void Describe(Record<FontsStaticData>& record);
};

// Returns the key of the font that this language requires. Null: the game's own fonts are enough.
const char* GetExtraFontKeyForLanguage(const LanguageId& language);
Task<> LoadExtraFontAsync(ByWaiter, std::string key); // throws if the font is missing

// Loads all fonts in `FontsStaticData`. Errors are logged.
Task<> LoadFontsAndApplyFallbacksAsync(ByWaiter);

} // namespace vettle
