#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

class BackendClient;
class ICustomAppStateManager;
class LocalizationService;
class ProgressionEventHub;
class WallClock;
class WorkshopSteps;

struct AccountDeletionInfo {
    bool isScheduledForDeletion = false;
    EpochTime scheduledForDeletionAt; // once it is
    ModelDuration deletionDelay;      // from the request to the deletion
};

// The player may have his account deleted, and change his mind until the server does it.
class AccountDeletionService : public Service {
public:
    AccountDeletionService(ProgressionEventHub& hub, ICustomAppStateManager& appState,
                           LocalizationService& localization, BackendClient& backend, const WallClock& clock);

    std::optional<AccountDeletionInfo> GetDeletionInfo() const; // none without a session
    std::string GetDeletionDateText(const AccountDeletionInfo& info) const;

    // Whether the server has done so. They wait for it as long as there is a session.
    Task<bool> RequestDeletionAsync() { return RequestAsync(true); }
    Task<bool> CancelDeletionAsync() { return RequestAsync(false); }

    // While the deletion is scheduled, the workshop asks whether to take it back.
    std::optional<Task<>> TryShowCancelDeletionPopup();
    void RefreshCancelDeletionPopup();

    Event<> onScheduledForDeletionChanged;

private:
    Task<bool> RequestAsync(bool isWanted);
    bool IsDeletion(bool isWanted) const;
    Task<> ShowCancelDeletionPopupAsync(AccountDeletionInfo info);

    const ICustomAppStateManager& _appState;
    const LocalizationService& _localization;
    BackendClient& _backend;
    const WallClock& _clock;
    int _lostSessions = 0;
    Task<> _asking;
    std::function<void()> _closePopup; // while it waits or is shown
    const Subscription _changed;
};

void EnterAccountDeletionStep(WorkshopSteps& steps);

} // namespace vettle
