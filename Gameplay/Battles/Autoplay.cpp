#include "Gameplay/Battles/Autoplay.h"

#include "Gameplay/Battles/Battle.h"
#include "Services/Events/EventService.h"
#include "Services/Player/ITutorialService.h"

namespace vettle {

Autoplay::Autoplay(Battle& battle, bool isFeatureEnabled)
    : isFeatureEnabled(isFeatureEnabled), _battle(battle),
      _switch(battle.events.On<EventType::OnAutobattleUpdate>().Listen<&Autoplay::OnAutoBattleUpdate>(*this)) {}

void Autoplay::Reset() {
    isUnlocked = _battle.IsAutoplayUnlocked();
    isEnabledInCurrentBattle = false;
    isUsedAtLeastOnce = false;
}

void Autoplay::OnAutoBattleUpdate(const EventType::OnAutobattleUpdate& update) {
    const bool wasEnabled = IsEnabled();
    isEnabledInCurrentBattle = update.isOn;
    if (IsEnabled()) isUsedAtLeastOnce = true;
    if (IsEnabled() != wasEnabled) onStateChanged.Raise(IsEnabled());
    if (IsEnabled()) CompleteTutorial();
}

void Autoplay::CompleteTutorial() const {
    ITutorialService* const tutorials = _battle.Tutorials();
    if (tutorials && !tutorials->IsTutorialCompleted(TutorialType::Autoplay))
        tutorials->CompleteTutorial(TutorialType::Autoplay);
}

} // namespace vettle
