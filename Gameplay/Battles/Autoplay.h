#pragma once

#include "Platform/Engine/Core/Event.h"

namespace vettle {

struct BattleSurroundings;
namespace EventType {
struct OnAutobattleUpdate;
}

// Whether the player's robots fight automatically: the mode allows it, the player has unlocked it, and the switch is
// on.
class Autoplay {
public:
    Autoplay(const BattleSurroundings& outside, bool isFeatureEnabled);

    bool isFeatureEnabled;
    bool isEnabledInCurrentBattle = false;
    bool isUsedAtLeastOnce = false;
    bool isUnlocked = false;
    bool IsEnabled() const { return isFeatureEnabled && isUnlocked && isEnabledInCurrentBattle; }

    void Reset(); // for the next fight, which starts with the switch off

    Event<bool> onStateChanged;

private:
    void OnAutoBattleUpdate(const EventType::OnAutobattleUpdate& update);
    void CompleteTutorial() const;

    const BattleSurroundings& _outside;
    const Subscription _switch;
};

} // namespace vettle
