#pragma once

#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

// For views that show the player's belongings. Calls `Refresh` after each of these messages, and also at the start of a
// session and after a change of the language.
//     KeepUpToDate<&CurrencyBar::Refresh, CurrencyUpdatedMessage>(*this);
template <auto Refresh, class... Messages, class Shown> void KeepUpToDate(Shown& shown) {
    GameServices& game = Services();
    (shown.template Listen<Messages, Refresh>(game.hub), ...);
    shown.template Listen<Refresh>(game.appState.onSessionStarted);
    shown.template Listen<Refresh>(game.localization.onLanguageChanged);
}

} // namespace vettle
