#pragma once

#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

// For what shows the player's things: it is refreshed by each of these messages, and when anything may be different, in
// a new session and in another language.
//     KeepUpToDate<&CurrencyBar::Refresh, CurrencyUpdatedMessage>(*this);
template <auto Refresh, class... Messages, class Shown> void KeepUpToDate(Shown& shown) {
    GameServices& game = Services();
    (shown.template Listen<Messages, Refresh>(game.hub), ...);
    shown.template Listen<Refresh>(game.appState.onSessionStarted);
    shown.template Listen<Refresh>(game.localization.onLanguageChanged);
}

} // namespace vettle
