#include "Services/Texts/FallbackFonts.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Records/DescribeByName.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/GameServices.h"

namespace vettle {

VETTLE_DESCRIBE(FontAsset, file, face);
VETTLE_DESCRIBE(FontsStaticData, fonts);

static void AddFontToFallback(const FontAsset& font) {
    Stage::Current().look.fonts.AddFallback({font.file.String(), font.face});
}

const char* GetExtraFontKeyForLanguage(const LanguageId& language) {
    constexpr std::array<std::pair<std::string_view, const char*>, 4> kFonts{
        {{"ja", "Japanese"}, {"ko", "Korean"}, {"zh-Hans", "SimplifiedChinese"}, {"zh-Hant", "TraditionalChinese"}}};
    for (const auto& [id, font] : kFonts)
        if (language.View() == id) return font;
    return nullptr;
}

Task<> LoadExtraFontAsync(ByWaiter, std::string key) {
    const auto font = co_await Services().assetLoader.LoadAsync<FontAsset>("FontAsset/" + key);
    if (!font) throw std::runtime_error("Failed to load font: " + key);
    AddFontToFallback(font.Asset());
}

Task<> LoadFontsAndApplyFallbacksAsync(ByWaiter) {
    const auto data = co_await Services().assetLoader.LoadAsync<FontsStaticData>("FontsStaticData");
    if (!data || data->fonts.IsEmpty()) co_return LogError("There are no fonts in FontsStaticData");
    for (const DataRef<FontAsset>& font : data->fonts) {
        try {
            AddFontToFallback(*font);
        } catch (const std::exception& error) { // continues, because the other fonts may work
            LogError(std::string("Error loading FontsStaticData: ") + error.what());
        }
    }
}

} // namespace vettle
