#include "Services/Analytics/AnalyticsSenderService.h"

#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Analytics/AnalyticsRouter.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {
namespace {

constexpr Duration kSessionRestoreWait = std::chrono::seconds(5);
constexpr std::size_t kExperimentSlots = 4;

ConsentFlowMode ConsentFlowModeFor(const PlayerModel* player) {
    return player ? player->Config().globalOptions->GetConsentFlowMode(*player) : ConsentFlowMode::Normal;
}

void SendInteraction(Device& device, UIInteractionType action, const std::string& uiElement, const std::string& source,
                     std::optional<int> uiElementValue, const std::string& uiElementInfo) {
    ClientEventUIInteraction event;
    event.uiAction = action;
    event.source = source;
    event.uiElement = uiElement;
    event.uiElementValue = uiElementValue;
    event.uiElementInfo = uiElementInfo;
    SendAnalyticsEvent(device, event);
}

} // namespace

AnalyticsSenderService::AnalyticsSenderService(Device& device, ICustomAppStateManager& appState, BackendClient& backend)
    : _device(device), _backend(backend) {
    appState.onSessionStarted.Add<&AnalyticsSenderService::RefreshExperimentsData>(*this);
}

// Errors are only logged: the game continues without consent.
Task<> AnalyticsSenderService::InitializeConsentsAsync() {
    LogInfo("AnalyticsService : Initialize Consent Services");
    try {
        co_await _device.consent.UpdateAsync();
        const bool isEnforced = ConsentFlowModeFor(_backend.PlayerUnchecked()) == ConsentFlowMode::EnforceDeny;
        if (!isEnforced && !_device.consent.CanRequestAds()) co_await _device.consent.ShowIfRequiredAsync();
    } catch (const std::exception& error) {
        LogError(std::string("Failed to gather consent with error: ") + error.what());
    }
}

bool AnalyticsSenderService::IsAdsPrivacyOptionsRequired() const { return _device.consent.IsPrivacyOptionsRequired(); }

void AnalyticsSenderService::ShowPrivacyOptionsForm(std::function<void()> onFormClosed) {
    ShowPrivacyOptionsFormAsync(std::move(onFormClosed));
}

Task<> AnalyticsSenderService::ShowPrivacyOptionsFormAsync(std::function<void()> onFormClosed) {
    LogInfo("Showing privacy options form.");
    try {
        co_await _device.consent.ShowPrivacyOptionsAsync();
    } catch (const std::exception& error) {
        LogError(std::string("Privacy options form error: ") + error.what());
    }
    if (onFormClosed) onFormClosed();
}

Task<> AnalyticsSenderService::InitializeAsync() {
    co_await WaitForSessionRestoreAsync();
    if (std::exchange(_isAnalyticsInitialized, true)) {
        LogInfo("AnalyticsService: Update analytics user id");
        for (AnalyticsSender* provider : {&_device.productAnalytics, &_device.attribution, &_device.appAnalytics})
            SetupUserId(*provider);
    } else {
        LogInfo("AnalyticsService: Initialize Analytics Services");
        StartProductAnalytics();
        StartAttribution();
        StartAppAnalytics();
    }
    RefreshExperimentsData();
    if (_device.attribution.IsStarted() && !_device.system.id.empty())
        SetUserProperty("ad_tracker_id", _device.system.id);
}

Task<> AnalyticsSenderService::WaitForSessionRestoreAsync() {
    try {
        co_await Timeout(Until([this] { return _backend.Connection().IsConnected(); }), kSessionRestoreWait);
    } catch (const TimedOut&) {
        LogError("AnalyticsService error: Timeout waiting for session restore");
    }
}

void AnalyticsSenderService::StartProductAnalytics() {
    AnalyticsSender& provider = _device.productAnalytics;
    const ProviderAccess& access = _settings.productAnalytics;
    AnalyticsValues settings{{"version", _device.system.version},
                             {"log", std::string(access.IsDevelopment() ? "debug" : "info")}};
    if (const PlayerModel* const player = _backend.PlayerUnchecked()) {
        settings.emplace_back("level", std::int64_t{player->TrophyRoad().playerLevel});
        if (player->isDeveloper) settings.emplace_back("tester", true);
        for (const Text& address : player->Config().globalOptions->analyticsFallbackProxyUrls)
            settings.emplace_back("proxy", address.String());
    }
    SetupUserId(provider);
    try {
        provider.Start(access.Key().View(), std::move(settings));
    } catch (const std::exception&) {
        LogException(std::current_exception(), "start of product analytics");
    }
}

// Passes on the consent that the player gave in the form, unless the configuration overrides it.
void AnalyticsSenderService::StartAttribution() {
    const ProviderAccess& access = _settings.attribution;
    AnalyticsValues settings{{"debug", access.IsDevelopment()}};
    const ConsentFlowMode mode = ConsentFlowModeFor(_backend.PlayerUnchecked());
    if (mode == ConsentFlowMode::Normal) {
        settings.emplace_back("consent", _device.consent.storedText);
    } else {
        const bool isAllowed = mode == ConsentFlowMode::EnforceAllow;
        settings.emplace_back("gdpr", !isAllowed);
        for (const char* const purpose : {"data_usage", "ads_personalization", "ad_storage"})
            settings.emplace_back(purpose, isAllowed);
    }
    SetupUserId(_device.attribution);
    _device.attribution.Start(access.Key().View(), std::move(settings));
}

void AnalyticsSenderService::StartAppAnalytics() {
    const ConsentFlowMode mode = ConsentFlowModeFor(_backend.PlayerUnchecked());
    const bool isGranted =
        mode == ConsentFlowMode::Normal ? _device.consent.CanRequestAds() : mode == ConsentFlowMode::EnforceAllow;
    SetupUserId(_device.appAnalytics);
    _device.appAnalytics.Start(_settings.appAnalytics.Key().View(),
                               {{"ad_storage", isGranted}, {"analytics_storage", isGranted}});
    for (const auto& [key, value] : std::exchange(_pendingCrashReportCustomKeys, {}))
        SetCrashReportCustomKey(key, value);
}

void AnalyticsSenderService::SetupUserId(AnalyticsSender& provider) {
    if (const PlayerModel* const player = _backend.PlayerUnchecked())
        provider.Send({"user id", std::to_string(player->playerId.value)});
    else if (&provider == &_device.appAnalytics) // the other providers accept only players
        provider.Send({"user id", _device.system.id});
}

void AnalyticsSenderService::RefreshExperimentsData() {
    const auto& experiments = _backend.Connection().Config().experiments;
    for (std::size_t i = 0; i < kExperimentSlots; ++i)
        SetUserProperty("ExperimentSlot" + std::to_string(i + 1),
                        i < experiments.size() ? experiments[i].first.String() + ":" + experiments[i].second.String()
                                               : "");
}

void AnalyticsSenderService::SetUserProperty(std::string name, const std::string& value) {
    _device.productAnalytics.Send({"user property", std::move(name), {{"value", value}}});
}

void AnalyticsSenderService::HandleScreenShow(const std::string& uiElement, const std::string& source,
                                              std::optional<int> uiElementValue, const std::string& uiElementInfo) {
    SendInteraction(_device, UIInteractionType::ScreenShow, uiElement, source, uiElementValue, uiElementInfo);
}

void AnalyticsSenderService::HandleClick(const std::string& uiElement, const std::string& source,
                                         std::optional<int> uiElementValue, const std::string& uiElementInfo) {
    SendInteraction(_device, UIInteractionType::Click, uiElement, source, uiElementValue, uiElementInfo);
}

void AnalyticsSenderService::SetCrashReportCustomKey(const std::string& key, const std::string& value) {
    if (_device.appAnalytics.IsStarted())
        _device.appAnalytics.Send({"crash key", key, {{"value", value}}});
    else
        _pendingCrashReportCustomKeys.insert_or_assign(key, value);
}

void AnalyticsSenderService::TrySendFirstStartEvent(const std::string& step) {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (player && !player->Tutorial().IsBattlePhaseCompleted()) SendTutorialStep(step, step);
}

// `appEvent` is the step's own event in app analytics, empty if it has none. These events require a parameter.
void AnalyticsSenderService::SendTutorialStep(const std::string& step, const std::string& appEvent) {
    AnalyticsValues values;
    if (!step.empty()) values.emplace_back("step", step);
    _device.productAnalytics.SendEvent("Tutorial_progress", std::move(values));
    if (!appEvent.empty()) _device.appAnalytics.SendEvent(appEvent, {{"undefined", std::string()}});
}

} // namespace vettle
