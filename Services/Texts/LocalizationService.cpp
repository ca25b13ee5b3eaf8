#include "Services/Texts/LocalizationService.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Utils/Texts.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

struct DeviceLanguage {
    std::string_view name;
    const char* id;
};

constexpr std::array kDeviceLanguages{
    DeviceLanguage{"Melayu", "ms"},
    DeviceLanguage{"Bahasa Melayu", "ms"},
    DeviceLanguage{"Arabic", "ar"},
    DeviceLanguage{"Chinese", "zh"},
    DeviceLanguage{"ChineseSimplified", "zh-Hans"},
    DeviceLanguage{"ChineseTraditional", "zh-Hant"},
    DeviceLanguage{"Czech", "cs"},
    DeviceLanguage{"Danish", "da"},
    DeviceLanguage{"Dutch", "nl"},
    DeviceLanguage{"English", "en"},
    DeviceLanguage{"Finnish", "fi"},
    DeviceLanguage{"French", "fr"},
    DeviceLanguage{"German", "de"},
    DeviceLanguage{"Greek", "el"},
    DeviceLanguage{"Hungarian", "hu"},
    DeviceLanguage{"Indonesian", "id"},
    DeviceLanguage{"Italian", "it"},
    DeviceLanguage{"Japanese", "ja"},
    DeviceLanguage{"Korean", "ko"},
    DeviceLanguage{"Norwegian", "no"},
    DeviceLanguage{"Polish", "pl"},
    DeviceLanguage{"Portuguese", "pt"},
    DeviceLanguage{"Romanian", "ro"},
    DeviceLanguage{"Russian", "ru"},
    DeviceLanguage{"Spanish", "es"},
    DeviceLanguage{"Swedish", "sv"},
    DeviceLanguage{"Thai", "th"},
    DeviceLanguage{"Turkish", "tr"},
    DeviceLanguage{"Ukrainian", "uk"},
    DeviceLanguage{"Vietnamese", "vi"},
};

static const DeviceLanguage* Find(std::string_view name) {
    const auto language = std::ranges::find(kDeviceLanguages, name, &DeviceLanguage::name);
    return language == kDeviceLanguages.end() ? nullptr : &*language;
}

LocalizationService::LocalizationService(BackendClient& backend) : _backend(backend) {
    backend.onInitialLanguageSet.Add([this] { onInitialLanguageSet.Raise(); });
    backend.onActiveLanguageChanged.Add([this] { onLanguageChanged.Raise(); });
}

std::string LocalizationService::GetText(const LocalizedText& text) const {
    const Language* const language = ActiveLanguage();
    const Text* const own = language ? text.localizations.Find(language->languageId) : nullptr;
    if (own) return own->String();
    if (!text.localizationKey.IsEmpty()) return GetTextByKey(LocalizationKey(text.localizationKey));
    return text.localizations.IsEmpty() ? "" : (*text.localizations.begin()).Value().String();
}

std::string LocalizationService::GetTextByKey(const LocalizationKey& key) const {
    const Language* language = ActiveLanguage();
    const Text name = key.IsEmpty() ? Text("none") : key.AsText();
    const Text* text = language ? language->translations.Find(name) : nullptr;
    if (text) return text->String();
    LogError(Format("Localization for key '{0}' not found in language {1}", name,
                    language ? language->languageId : LanguageId()));
    return name.String();
}

LanguageId LocalizationService::GetLanguageId(std::string_view deviceLanguage) {
    const DeviceLanguage* language = Find(deviceLanguage);
    return language ? language->id : "en";
}

std::optional<LanguageId> LocalizationService::TryGetLanguageFromCultureFallback(std::string_view culture) {
    const std::string_view malay = "ms"; // the only language for which devices use several names
    return AreEqualIgnoringCase(culture.substr(0, malay.size()), malay) ? std::optional<LanguageId>(malay)
                                                                        : std::nullopt;
}

const ConfigLibrary<LanguageId, LanguageInfo>& LocalizationService::GetAvailableLanguages() const {
    return _backend.Player().Config().languages;
}

const LanguageInfo* LocalizationService::GetCurrentLanguageInfo() const {
    const auto& languages = GetAvailableLanguages();
    return ActiveLanguage() ? languages.Find(ActiveLanguage()->languageId) : nullptr;
}

bool LocalizationService::IsLanguageExist(std::string_view deviceLanguage) const {
    const DeviceLanguage* language = Find(deviceLanguage);
    return GetAvailableLanguages().ContainsKey(language ? language->id : LanguageId());
}

} // namespace vettle
