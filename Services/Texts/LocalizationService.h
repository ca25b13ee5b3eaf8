#pragma once

#include "Services/Session/BackendClient.h"
#include "Services/Texts/LocalizationKey.h"

namespace vettle {

struct LanguageInfo;
template <class Key, class Row> class ConfigLibrary;

// Turns keys into texts of the player's language.
class LocalizationService : public Service {
public:
    explicit LocalizationService(BackendClient& backend);

    // Returns the key itself if the language has no such text.
    std::string GetTextByKey(const LocalizationKey& key) const;
    // In another language if there is no text in the player's.
    std::string GetText(const LocalizedText& text) const;
    const Language* ActiveLanguage() const { return _backend.ActiveLanguage(); }

    void SetLanguage(LanguageId language) { _backend.SetCurrentLanguage(std::move(language)); }
    // Sets the language by its name on the device, such as "ChineseSimplified". For an unknown name, the game uses
    // English.
    void SetDeviceLanguage(std::string_view name) { SetLanguage(GetLanguageId(name)); }
    static LanguageId GetLanguageId(std::string_view deviceLanguage);
    static std::optional<LanguageId> TryGetLanguageFromCultureFallback(std::string_view culture); // such as "ms-MY"

    // The languages in the configuration. These functions throw before the first session.
    const ConfigLibrary<LanguageId, LanguageInfo>& GetAvailableLanguages() const;
    const LanguageInfo* GetCurrentLanguageInfo() const; // null: the configuration does not contain the current language
    bool IsLanguageExist(std::string_view deviceLanguage) const;

    Event<> onInitialLanguageSet;
    Event<> onLanguageChanged;

private:
    BackendClient& _backend;
};

} // namespace vettle
