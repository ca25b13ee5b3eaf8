#include "App/Windows.h"

#include "Features/Workshop/PlayerWindow.h"
#include "Features/Workshop/SettingsWindow.h"
#include "Platform/Engine/UI/NodeTemplate.h"

namespace vettle {

void AddWindows(Catalogue& catalogue) {
    AddTemplate<PlayerWindow>(catalogue, "PlayerWindow");
    AddTemplate<SettingsWindow>(catalogue, "SettingsWindow");
}

} // namespace vettle
