// Letters that the game's own typefaces lack: of other scripts, for texts and for the names of players.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/LocalizedText.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

struct FontAsset {
    Text file;
    int face = 0; // of a file that has several

    static void Describe(Record<FontAsset>& record);
};

struct FontsStaticData { // asked in this order
    List<DataRef<FontAsset>> fonts;

    static void Describe(Record<FontsStaticData>& record);
};

// The font without which a text in that language can't be shown; none for most.
const char* GetExtraFontKeyForLanguage(const LanguageId& language);
Task<> LoadExtraFontAsync(ByWaiter, std::string key); // fails when the font is missing

// All of `FontsStaticData`. What is wrong with them is logged.
Task<> LoadFontsAndApplyFallbacksAsync(ByWaiter);

} // namespace vettle
