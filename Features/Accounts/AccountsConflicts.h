#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class BackendClient;
class GameStateMachine;
class ITutorialService;
class MapService;
class PopupService;
struct PlayerModel;

VETTLE_ENUM(ConflictResolution, UseCurrent, UseOther, Declined);

// A sign-in that already belongs to another account.
struct AccountsConflict {
    int id = 0; // given by the server
    AuthenticationPlatform platform{};
    Poly<PlayerModelBase> otherPlayer;
    bool isDeclineAvailable = false; // true if the player started the sign-in

    const PlayerModel& Other() const;
};
using AccountsConflictPointer = std::shared_ptr<const AccountsConflict>;

// Decides which of two accounts stays. If one of them is empty, the other one stays; otherwise the player chooses.
// Handles one conflict at a time, and only while a pop-up may appear.
class AccountsConflicts : public Service {
public:
    AccountsConflicts(PopupService& popups, ITutorialService& tutorial, MapService& map, GameStateMachine& states,
                      BackendClient& backend);

    void Add(AccountsConflictPointer conflict);
    void ResetAll(); // without an answer: the session is lost, and the server will report the conflicts again

    Event<AccountsConflictPointer, ConflictResolution> resolved;

private:
    void Process();
    std::optional<std::string> FindPostponeReason() const;
    std::optional<ConflictResolution> ResolveAutomatically(const AccountsConflict& conflict) const;
    Task<> AskAsync(AccountsConflictPointer conflict);
    void Resolve(ConflictResolution resolution);

    PopupService& _popups;
    ITutorialService& _tutorial;
    MapService& _map;
    GameStateMachine& _states;
    BackendClient& _backend;
    std::deque<AccountsConflictPointer> _queue;
    AccountsConflictPointer _active;
    std::function<void()> _closePopup; // closes the pop-up for the active conflict
};

} // namespace vettle
