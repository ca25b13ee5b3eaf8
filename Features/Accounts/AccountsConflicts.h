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

// A sign-in that belongs to another player.
struct AccountsConflict {
    int id = 0; // by which the server knows it
    AuthenticationPlatform platform{};
    Poly<PlayerModelBase> otherPlayer;
    bool isDeclineAvailable = false; // the player has asked for the sign-in and can take it back

    const PlayerModel& Other() const;
};
using AccountsConflictPointer = std::shared_ptr<const AccountsConflict>;

// Decides which of two players stays: by itself when one of them has done nothing yet, else it asks. One conflict at a
// time, and only where a question may come up.
class AccountsConflicts : public Service {
public:
    AccountsConflicts(PopupService& popups, ITutorialService& tutorial, MapService& map, GameStateMachine& states,
                      BackendClient& backend);

    void Add(AccountsConflictPointer conflict);
    void ResetAll(); // without answers: the session is gone, and the server asks again

    Event<AccountsConflictPointer, ConflictResolution> resolved;

private:
    void Process();
    std::optional<std::string> WhyNotNow() const;
    std::optional<ConflictResolution> ResolveBySelf(const AccountsConflict& conflict) const;
    Task<> AskAsync(AccountsConflictPointer conflict);
    void Resolve(ConflictResolution resolution);
    Task<> ProcessOnNextFrameAsync();

    PopupService& _popups;
    ITutorialService& _tutorial;
    MapService& _map;
    GameStateMachine& _states;
    BackendClient& _backend;
    std::deque<AccountsConflictPointer> _queue;
    AccountsConflictPointer _active;
    std::function<void()> _closePopup; // that asks about the active one
};

} // namespace vettle
