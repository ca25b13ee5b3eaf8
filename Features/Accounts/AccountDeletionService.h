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
    EpochTime scheduledForDeletionAt; // set while a deletion is scheduled
    ModelDuration deletionDelay;      // from the request to the deletion
};

// Lets the player request the deletion of the account, and cancel it until the server deletes the account.
class AccountDeletionService : public Service {
public:
    AccountDeletionService(ProgressionEventHub& hub, ICustomAppStateManager& appState,
                           LocalizationService& localization, BackendClient& backend, const WallClock& clock);

    std::optional<AccountDeletionInfo> GetDeletionInfo() const; // none without a session
    std::string GetDeletionDateText(const AccountDeletionInfo& info) const;

    // Wait until the server has confirmed the change. False if there is no session, or if it is lost meanwhile.
    Task<bool> RequestDeletionAsync() { return RequestAsync(true); }
    Task<bool> CancelDeletionAsync() { return RequestAsync(false); }

    // Shows the pop-up that offers to cancel the scheduled deletion. Returns no task if no deletion is scheduled.
    std::optional<Task<>> TryShowCancelDeletionPopup();
    void RefreshCancelDeletionPopup();

    Event<> onScheduledForDeletionChanged;

private:
    Task<bool> RequestAsync(bool isWanted);
    bool HasDeletionState(bool isWanted) const;
    Task<> ShowCancelDeletionPopupAsync(AccountDeletionInfo info);

    const ICustomAppStateManager& _appState;
    const LocalizationService& _localization;
    BackendClient& _backend;
    const WallClock& _clock;
    int _lostSessions = 0;
    Task<> _cancelQuestion;
    std::function<void()> _closePopup; // set while the pop-up is queued or open
    const Subscription _changed;
};

void RegisterAccountDeletionStep(WorkshopSteps& steps);

} // namespace vettle
