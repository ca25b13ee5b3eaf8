#include "Services/Session/GameBackend.h"

#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Records/Table.h"
#include "Services/Session/GameOnServer.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/Config/CoreOptions.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

namespace {
constexpr const char* kLanguage = "Language"; // the preference that stores the player's choice on this device
} // namespace

LanguageId GetInitialLanguage(const Preferences& preferences, const DeviceSystem& system) {
    const LanguageId wanted(preferences.GetText(kLanguage, system.language));
    return IsTranslatedTo(wanted) ? wanted : LanguageId(kCoreOptions.defaultLanguage);
}

GameBackend::GameBackend(Device& device, std::function<LoadedConfig()> loadConfig)
    : _device(device), _game(DescribeGame(device.system, std::move(loadConfig))),
      _session(_game, device.files, device.clock, device.system.id) {
    _session.started.Add<&GameBackend::OnSessionStarted>(*this);
}

bool GameBackend::Initialize() {
    if (_language) return false;
    _language = ReadLanguage(GetInitialLanguage(_device.preferences, _device.system));
    onInitialLanguageSet.Raise();

    Application& application = Loop::Current().application;
    _subscriptions.push_back(application.focusChanged.Listen([this](bool hasFocus) {
        if (!hasFocus) _session.Save();
    }));
    _subscriptions.push_back(application.quitting.Listen([this] { _session.Save(); }));
    _updates = Running(UpdateEachFrame());
    return true;
}

Task<> GameBackend::UpdateEachFrame() {
    while (true) {
        co_await NextFrameStart();
        try {
            _session.Update();
        } catch (const std::exception&) { // thrown by a listener of the session
            LogException(std::current_exception());
        }
    }
}

const PlayerModel* GameBackend::PlayerUnchecked() const { return static_cast<const PlayerModel*>(_session.Player()); }

ActionOutcome GameBackend::ExecuteAction(const Poly<PlayerActionRoot>& action) {
    const ActionOutcome outcome = _session.ExecuteAction(action);
    if (outcome == PlatformResult::Success) return outcome;
    const PlayerActionRoot& refused = *action;
    LogWarning(Format("{0} was refused: {1}", NameOf(typeid(refused)), outcome.Name()));
    return outcome;
}

ConnectionHealthType GameBackend::ConnectionHealth() const {
    if (!_session.IsConnected()) return ConnectionHealthType::NotConnected;
    return _session.IsAnswerLate() ? ConnectionHealthType::Unhealthy : ConnectionHealthType::Healthy;
}

Task<> GameBackend::SwitchTo(LanguageId language) {
    co_await NextFrameStart();
    _language = ReadLanguage(language);
    _isLanguageTemporary = false;
    _device.preferences.SetText(kLanguage, language.String());
    SetPlayersLanguage(BackendLanguageSelectionSource::UserSelected);
    onActiveLanguageChanged.Raise();
}

void GameBackend::SetTemporaryLanguage(const LanguageId& language) {
    _language = ReadLanguage(language);
    _isLanguageTemporary = true;
    onActiveLanguageChanged.Raise();
}

void GameBackend::OnSessionStarted() {
    const PlayerModel& player = Player();
    if (_isLanguageTemporary || player.language == _language->languageId) return;
    if (_device.preferences.Has(kLanguage)) // the player chose it while there was no session
        SetPlayersLanguage(BackendLanguageSelectionSource::UserSelected);
    // The player chose it on another device.
    else if (player.languageSelectionSource == BackendLanguageSelectionSource::UserSelected)
        SetCurrentLanguage(player.language);
    else
        SetPlayersLanguage(BackendLanguageSelectionSource::UserDeviceAutomatic);
}

void GameBackend::SetPlayersLanguage(BackendLanguageSelectionSource source) {
    SetLanguageAction action;
    action.language = _language->languageId;
    action.source = source;
    (void)ExecuteAction(Poly<PlayerActionRoot>(action)); // fails without a session; the next one repeats it
}

} // namespace vettle
