#include "Features/Accounts/AccountDeletionService.h"

#include "Features/Accounts/AccountDeletionPopup.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Culture.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Engine/Scene/Behaviour.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Session/AccountMessages.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

AccountDeletionService::AccountDeletionService(ProgressionEventHub& hub, ICustomAppStateManager& appState,
                                               LocalizationService& localization, BackendClient& backend,
                                               const WallClock& clock)
    : _appState(appState), _localization(localization), _backend(backend), _clock(clock),
      _changed(hub.Listen<ScheduledForDeletionChangedMessage>(
          [this](const auto&) { onScheduledForDeletionChanged.Raise(); })) {
    appState.onSessionLost.Add([this](const ConnectionLost&) { ++_lostSessions; });
}

std::optional<AccountDeletionInfo> AccountDeletionService::GetDeletionInfo() const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player || _appState.AppState() != ApplicationState::Game) return std::nullopt;
    return AccountDeletionInfo{IsScheduledForDeletion(player->deletionStatus), player->scheduledForDeletionAt,
                               _backend.Connection().deletionDelay};
}

std::string AccountDeletionService::GetDeletionDateText(const AccountDeletionInfo& info) const {
    const PlayerTime time(_clock, _backend.Connection().TimeAhead());
    const EpochTime deletion =
        info.isScheduledForDeletion ? info.scheduledForDeletionAt : time.Now() + info.deletionDelay;
    const std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(time.ToPhoneTime(deletion)));
    const Language* const language = _localization.ActiveLanguage();
    const Culture* const culture = language ? Culture::Find(language->languageId.String()) : nullptr;
    if (!culture)
        LogError("Culture info not found for language: " + (language ? language->languageId.String() : "none") +
                 ", used fallback InvariantCulture");
    return ToDayMonthYear(date, culture ? *culture : Culture::Invariant());
}

Task<bool> AccountDeletionService::RequestAsync(bool isWanted) {
    const std::string request = isWanted ? "ScheduleDeletion" : "CancelScheduledDeletion";
    if (!_backend.Connection().ScheduleDeletion(isWanted)) {
        LogInfo("[AccountDeletionService] " + request + " isn't sent, no session");
        co_return false;
    }
    const int lostBefore = _lostSessions;
    co_await Until([this, isWanted, lostBefore] { return HasDeletionState(isWanted) || _lostSessions != lostBefore; });
    if (HasDeletionState(isWanted)) co_return true;
    LogInfo("[AccountDeletionService] Session lost while waiting for: " + request);
    co_return false;
}

bool AccountDeletionService::HasDeletionState(bool isWanted) const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player) return false;
    return isWanted ? IsScheduledForDeletion(player->deletionStatus)
                    : player->deletionStatus == BackendDeletionStatus::None;
}

std::optional<Task<>> AccountDeletionService::TryShowCancelDeletionPopup() {
    const std::optional<AccountDeletionInfo> info = GetDeletionInfo();
    if (!info || !info->isScheduledForDeletion) return {};
    if (!_closePopup) _cancelQuestion = ShowCancelDeletionPopupAsync(*info);
    return _cancelQuestion;
}

void AccountDeletionService::RefreshCancelDeletionPopup() {
    if (!TryShowCancelDeletionPopup() && GetDeletionInfo() && _closePopup) _closePopup();
}

// If a change of scene removes the pop-up, it appears again the next time the workshop opens.
Task<> AccountDeletionService::ShowCancelDeletionPopupAsync(AccountDeletionInfo info) {
    const auto popup = Services().popups.EnqueueFirst<AccountDeletionPopup>({info, true});
    _closePopup = [popup] { popup.Close(); };
    const auto closed = co_await popup.AwaitClosed().Try();
    _closePopup = nullptr;
    if (closed && closed->error) std::rethrow_exception(closed->error);
}

void RegisterAccountDeletionStep(WorkshopSteps& steps) {
    const auto listen = [](Behaviour& workshop, std::function<void()> /*again*/) {
        const auto refresh = [] { Services().accountDeletion.RefreshCancelDeletionPopup(); };
        workshop.Listen(Services().accountDeletion.onScheduledForDeletionChanged, refresh);
        workshop.Listen(Services().appState.onSessionStarted, refresh);
    };
    steps.Register({.step = WorkshopStep::CancelAccountDeletion,
                    .tryStart = [] { return Services().accountDeletion.TryShowCancelDeletionPopup(); },
                    .listen = listen});
}

} // namespace vettle
