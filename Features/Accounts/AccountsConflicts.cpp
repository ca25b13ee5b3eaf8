#include "Features/Accounts/AccountsConflicts.h"

#include "Features/Accounts/AccountsConflictPopup.h"
#include "Features/Battle/BattleState.h"
#include "Features/Start/States/CheckConflictsState.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameLoopState.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ISocialLoginService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

const PlayerModel& AccountsConflict::Other() const { return *otherPlayer.As<PlayerModel>(); }

static std::string ToText(const AccountsConflict& conflict) {
    return Format("ConflictContext (ConflictId: {0}, ConflictingPlayerId: {1})", conflict.id,
                  conflict.Other().playerId.value);
}

AccountsConflicts::AccountsConflicts(PopupService& popups, ITutorialService& tutorial, MapService& map,
                                     GameStateMachine& states, BackendClient& backend)
    : _popups(popups), _tutorial(tutorial), _map(map), _states(states), _backend(backend) {
    states.onStateEntered.Add([this](std::type_index) { Process(); });
}

void AccountsConflicts::Add(AccountsConflictPointer conflict) {
    LogInfo("[AccountsConflicts] Add conflict: " + ToText(*conflict));
    _queue.push_back(std::move(conflict));
    Process();
}

void AccountsConflicts::Process() {
    if (_active || _queue.empty()) return;
    if (const std::optional<std::string> reason = FindPostponeReason())
        return LogInfo("[AccountsConflicts] Process is not available, reason: " + *reason);
    _active = std::move(_queue.front());
    _queue.pop_front();
    LogInfo("[AccountsConflicts] Set active conflict: " + ToText(*_active));
    const std::optional<ConflictResolution> resolution = ResolveAutomatically(*_active);
    if (!resolution) {
        AskAsync(_active);
        return;
    }
    LogInfo(Format("[AccountsConflicts] Conflict was auto-resolved as useOther: {0}, {1}",
                   *resolution == ConflictResolution::UseOther, ToText(*_active)));
    Resolve(*resolution);
}

std::optional<std::string> AccountsConflicts::FindPostponeReason() const {
    if (!_states.IsActive<GameLoopState>() && !_states.IsActive<BattleState>() &&
        !_states.IsActive<CheckConflictsState>())
        return "Invalid game state";
    if (_tutorial.IsTutorialActive())
        return "Tutorial in progress: " + std::string(ToName(_tutorial.GetCurrentTutorialType()));
    if (_tutorial.isFtueIntroVideoInProgress) return "Ftue video in progress";
    if (_map.GetCurrentLevelMode() == LevelModes::Tutorial) return "Tutorial level mode";
    return std::nullopt;
}

// None if the player has to choose. If both accounts are empty, the current one stays.
std::optional<ConflictResolution> AccountsConflicts::ResolveAutomatically(const AccountsConflict& conflict) const {
    if (ISocialLoginService::IsEmptyProgress(conflict.Other())) return ConflictResolution::UseCurrent;
    if (ISocialLoginService::IsEmptyProgress(_backend.Player())) return ConflictResolution::UseOther;
    return std::nullopt;
}

// If the scene ends before the player answers, the question appears again in the next scene.
Task<> AccountsConflicts::AskAsync(AccountsConflictPointer conflict) {
    LogInfo("[AccountsConflicts] Start conflict resolution with popup, " + ToText(*conflict));
    const auto popup = _popups.EnqueueFirst<AccountsConflictPopup>({conflict});
    _closePopup = [popup] { popup.Close(); };
    PopupCloseResult<ConflictResolution> answer{.status = PopupCloseStatus::Cancelled};
    try {
        answer = co_await popup.AwaitClosed();
    } catch (const Cancelled&) {
    }
    if (_active != conflict) co_return; // `ResetAll` was called meanwhile
    _closePopup = nullptr;
    if (answer.IsCompleted()) {
        LogInfo(Format("[AccountsConflicts] Conflict was resolved with popup, {0}, {1}", ToName(answer.output),
                       ToText(*conflict)));
        Resolve(answer.output);
        co_return;
    }
    if (answer.status == PopupCloseStatus::Failed)
        LogError("[AccountsConflicts] Conflict resolution with popup failed, " + ToText(*conflict));
    _queue.push_front(std::exchange(_active, nullptr));
}

void AccountsConflicts::Resolve(ConflictResolution resolution) {
    const AccountsConflictPointer conflict = std::exchange(_active, nullptr);
    resolved.Raise(conflict, resolution);
    if (!_queue.empty()) CallLater({}, [this] { Process(); });
}

void AccountsConflicts::ResetAll() {
    LogInfo(Format("[AccountsConflicts] Reset all conflicts, is active conflict present: {0}, queue count: {1}",
                   static_cast<bool>(_active), _queue.size()));
    _active = nullptr;
    _queue.clear();
    if (const auto close = std::exchange(_closePopup, nullptr)) close();
}

} // namespace vettle
