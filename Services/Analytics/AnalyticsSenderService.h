#pragma once

#include "Platform/Device/Analytics.h"
#include "Platform/Engine/Core/Flows.h"
#include "Services/Analytics/ProviderSettings.h"

namespace vettle {

class BackendClient;
class ICustomAppStateManager;
struct Device;

// Starts the providers of analytics, keeps them up to date about the player, and tells them how far a new one gets.
class AnalyticsSenderService : public Service {
public:
    AnalyticsSenderService(Device& device, ICustomAppStateManager& appState, BackendClient& backend);

    Task<> InitializeConsentsAsync(); // asks the player where the law wants it
    Task<> InitializeAsync();         // with the session. Again after a reload, when only the player may be another
    bool IsAdsPrivacyOptionsRequired() const;
    void ShowPrivacyOptionsForm(std::function<void()> onFormClosed);
    void TrySendFirstStartEvent(const std::string& step); // until he has completed the first tutorial
    void SendTutorialStep(const std::string& step, const std::string& appEvent);
    // What the player looks at now, and from where he came.
    void HandleScreenShow(const std::string& uiElement, const std::string& source,
                          std::optional<int> uiElementValue = {}, const std::string& uiElementInfo = {});
    // What he has pressed, and on which screen.
    void HandleClick(const std::string& uiElement, const std::string& source, std::optional<int> uiElementValue = {},
                     const std::string& uiElementInfo = {});
    void SetCrashReportCustomKey(const std::string& key,
                                 const std::string& value); // stands in crash reports from now on

private:
    Task<> ShowPrivacyOptionsFormAsync(std::function<void()> onFormClosed);
    Task<> WaitForSessionRestoreAsync();
    void StartProductAnalytics();
    void StartAttribution();
    void StartAppAnalytics();
    void SetupUserId(AnalyticsSender& provider);
    void RefreshExperimentsData();
    void SetUserProperty(std::string name, const std::string& value); // an empty one takes it back

    Device& _device;
    BackendClient& _backend;
    const ProviderSettings _settings = ProviderSettings::Read();
    bool _isAnalyticsInitialized = false;
    std::map<std::string, std::string> _pendingCrashReportCustomKeys; // until crash reports are there
};

} // namespace vettle
