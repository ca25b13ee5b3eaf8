#pragma once

#include "Platform/Device/Analytics.h"
#include "Platform/Engine/Core/Flows.h"
#include "Services/Analytics/ProviderSettings.h"

namespace vettle {

class BackendClient;
class ICustomAppStateManager;
struct Device;

// Starts the analytics providers, keeps the player's data there up to date, and reports the progress of new players.
class AnalyticsSenderService : public Service {
public:
    AnalyticsSenderService(Device& device, ICustomAppStateManager& appState, BackendClient& backend);

    Task<> InitializeConsentsAsync(); // shows the form if the law requires it
    Task<> InitializeAsync();         // call this for each new session: only the first call starts the providers
    bool IsAdsPrivacyOptionsRequired() const;
    void ShowPrivacyOptionsForm(std::function<void()> onFormClosed);
    void TrySendFirstStartEvent(const std::string& step); // only until the player completes the first tutorial
    void SendTutorialStep(const std::string& step, const std::string& appEvent);
    // Reports that a screen has opened. `source` is where the player came from.
    void HandleScreenShow(const std::string& uiElement, const std::string& source,
                          std::optional<int> uiElementValue = {}, const std::string& uiElementInfo = {});
    // Reports a tap on `uiElement`. `source` is the screen.
    void HandleClick(const std::string& uiElement, const std::string& source, std::optional<int> uiElementValue = {},
                     const std::string& uiElementInfo = {});
    void SetCrashReportCustomKey(const std::string& key,
                                 const std::string& value); // added to crash reports from now on

private:
    Task<> ShowPrivacyOptionsFormAsync(std::function<void()> onFormClosed);
    Task<> WaitForSessionRestoreAsync();
    void StartProductAnalytics();
    void StartAttribution();
    void StartAppAnalytics();
    void SetupUserId(AnalyticsSender& provider);
    void RefreshExperimentsData();
    void SetUserProperty(std::string name, const std::string& value); // an empty value removes the property

    Device& _device;
    BackendClient& _backend;
    const ProviderSettings _settings = ProviderSettings::Read();
    bool _isAnalyticsInitialized = false;
    std::map<std::string, std::string> _pendingCrashReportCustomKeys; // set before app analytics have started
};

} // namespace vettle
