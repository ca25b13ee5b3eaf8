#include "Gameplay/Battles/Autoplay.h"

#include "Gameplay/Battles/BattleSurroundings.h"
#include "Services/Events/EventService.h"
#include "Services/Player/ITutorialService.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

Autoplay::Autoplay(const BattleSurroundings& outside, bool isFeatureEnabled)
    : isFeatureEnabled(isFeatureEnabled), _outside(outside),
      _switch(outside.events.On<EventType::OnAutobattleUpdate>().Listen<&Autoplay::OnAutoBattleUpdate>(*this)) {}

void Autoplay::Reset() {
    const PlayerModel* const player = _outside.PlayerUnchecked();
    const bool isSimulation = !_outside.backend;
    isUnlocked = player ? player->Config().globalOptions->IsAutoplayUnlocked(*player) : isSimulation;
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
    ITutorialService* const tutorials = _outside.tutorial;
    if (tutorials && !tutorials->IsTutorialCompleted(TutorialType::Autoplay))
        tutorials->CompleteTutorial(TutorialType::Autoplay);
}

} // namespace vettle
