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

    std::string GetTextByKey(const LocalizationKey& key) const; // the key itself if the language lacks it
    std::string GetText(const LocalizedText& text) const;       // in another language if it lacks the player's
    const Language* ActiveLanguage() const { return _backend.ActiveLanguage(); }

    void SetLanguage(LanguageId language) { _backend.SetCurrentLanguage(std::move(language)); }
    // By the name under which the device knows it: "ChineseSimplified". English if the game does not know that.
    void SetDeviceLanguage(std::string_view name) { SetLanguage(GetLanguageId(name)); }
    static LanguageId GetLanguageId(std::string_view deviceLanguage);
    static std::optional<LanguageId> TryGetLanguageFromCultureFallback(std::string_view culture); // "ms-MY"

    // What the configuration offers: none of these before the first session.
    const ConfigLibrary<LanguageId, LanguageInfo>& GetAvailableLanguages() const;
    const LanguageInfo* GetCurrentLanguageInfo() const; // null if it is not offered
    bool IsLanguageExist(std::string_view deviceLanguage) const;

    Event<> onInitialLanguageSet;
    Event<> onLanguageChanged;

private:
    BackendClient& _backend;
};

} // namespace vettle
