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

VETTLE_ENUM(ConnectionHealthType, NotConnected, Healthy, Unhealthy); // `Unhealthy`: an answer is late

// The session with the server, as services and screens see it.
class BackendClient : public Service {
public:
    virtual ~BackendClient() = default;

    // Throws before the first session. A reconnect replaces the player model, so do not keep the reference across a
    // `co_await`.
    const PlayerModel& Player() const {
        if (const PlayerModel* player = PlayerUnchecked()) return *player;
        throw NoPlayerModelException();
    }
    virtual const PlayerModel* PlayerUnchecked() const = 0; // null before the first session
    // When this returns, the model has changed and its messages have been published.
    virtual ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>& action) = 0;
    virtual ActionOutcome DryExecuteAction(const Poly<PlayerActionRoot>& action) = 0; // only runs the checks

    // Sets the language and allows sessions to start. If this has been done before, it does nothing and returns false.
    virtual bool Initialize() = 0;
    // The session itself: its start and end, purchases, sign-ins, requests, the league and simulated faults.
    virtual Session& Connection() = 0;

    virtual ConnectionHealthType ConnectionHealth() const = 0;

    virtual const Language* ActiveLanguage() const = 0;       // null before `Initialize`
    virtual void SetCurrentLanguage(LanguageId language) = 0; // takes effect in the next frame
    Event<> onInitialLanguageSet;
    Event<> onActiveLanguageChanged;
};

} // namespace vettle
