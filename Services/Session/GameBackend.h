#pragma once

#include "Platform/Backend/Session.h"
#include "Services/Session/BackendClient.h"

namespace vettle {

class DeviceSystem;
class Preferences;
struct Device;

// The player's choice, otherwise the device's language.
LanguageId GetInitialLanguage(const Preferences& preferences, const DeviceSystem& system);

// The session with this game's server, which runs in the same process and saves its players on the device.
class GameBackend : public BackendClient {
public:
    GameBackend(Device& device, std::function<LoadedConfig()> loadConfig);

    const PlayerModel* PlayerUnchecked() const override;
    ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>& action) override; // logs each refusal
    ActionOutcome DryExecuteAction(const Poly<PlayerActionRoot>& action) override {
        return _session.DryExecuteAction(*action);
    }
    bool Initialize() override;
    Session& Connection() override { return _session; }
    ConnectionHealthType ConnectionHealth() const override;
    const Language* ActiveLanguage() const override { return _language ? &*_language : nullptr; }
    void SetCurrentLanguage(LanguageId language) override { _languageSwitch = Running(SwitchTo(std::move(language))); }
    void SetTemporaryLanguage(const LanguageId& language); // does not change the language that the player has chosen

private:
    Task<> UpdateEachFrame();
    Task<> SwitchTo(LanguageId language);
    void OnSessionStarted();
    void SetPlayersLanguage(BackendLanguageSelectionSource source);

    Device& _device;
    const BackendGame _game;
    Session _session;
    std::optional<Language> _language;
    bool _isLanguageTemporary = false;
    Running _updates, _languageSwitch;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
