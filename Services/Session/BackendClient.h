#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/ActionOutcome.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class Session;
struct PlayerActionRoot;
struct PlayerModel;

struct NoPlayerModelException : std::runtime_error {
    NoPlayerModelException() : std::runtime_error("there is no player yet") {}
};

struct Language {
    LanguageId languageId;
    OrderedMap<Text, Text> translations; // by key
};

VETTLE_ENUM(ConnectionHealthType, NotConnected, Healthy, Unhealthy); // Unhealthy: an answer is late

// The session with the server, as services and screens see it.
class BackendClient : public Service {
public:
    virtual ~BackendClient() = default;

    // A reconnect replaces the player, so nobody keeps the reference beyond a wait.
    PlayerModel& Player() const {
        if (PlayerModel* player = PlayerUnchecked()) return *player;
        throw NoPlayerModelException();
    }
    virtual PlayerModel* PlayerUnchecked() const = 0; // none before the first session
    // Has changed the model and published its messages when it returns.
    virtual ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>& action) = 0;
    virtual ActionOutcome DryExecuteAction(const Poly<PlayerActionRoot>& action) = 0; // makes its checks only

    // After this there is a language, and sessions can start. False, and nothing happens, if it was done before.
    virtual bool Initialize() = 0;
    // Starts sessions and tells of them; purchases, sign-ins, requests, the league, and what shall go wrong.
    virtual Session& Connection() = 0;

    virtual ConnectionHealthType ConnectionHealth() const = 0;

    virtual const Language* ActiveLanguage() const = 0;       // none before the start of the client
    virtual void SetCurrentLanguage(LanguageId language) = 0; // in a later turn
    Event<> onInitialLanguageSet;
    Event<> onActiveLanguageChanged;
};

} // namespace vettle
