#include "UI/Windows/WindowMusic.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Windows/UIService.h"

namespace vettle {

// Only in the workshop, because the map and the battles have their own music.
static void PlayInWorkshop(std::optional<GameSound> music) {
    if (!Services().ui.IsOpenedWindow(UIId::WorkshopHUD) || !Services().curtain.ActiveSources().empty()) return;
    if (music)
        Services().audio.PlayMusicAsync(*music);
    else
        Services().audio.StopMusic();
}

WindowMusic::WindowMusic(Node& window, std::optional<GameSound> music) : Attachment(window), _music(music) {
    PlayInWorkshop(music);
}

// The window that replaced this one may already have started its music.
void WindowMusic::OnDestroyed() {
    std::optional next = GameSound::MenuMusics;
    for (const WindowMusic* const other : Stage::Current().Root().FindAllBelow<WindowMusic>())
        if (other != this && other->Owner().Exists()) next = other->_music;
    PlayInWorkshop(next);
}

} // namespace vettle
