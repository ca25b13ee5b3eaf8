#include "UI/Windows/WindowMusic.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Windows/UIService.h"

namespace vettle {

// On the map and in battles their own piece goes on.
static void PlayInWorkshop(GameSound music) {
    if (Services().ui.IsOpenedWindow(UIId::WorkshopHUD) && Services().curtain.ActiveSources().empty())
        Services().audio.PlayMusicAsync(music);
}

WindowMusic::WindowMusic(Node& window, GameSound music) : Attachment(window) { PlayInWorkshop(music); }
void WindowMusic::OnDestroyed() { PlayInWorkshop(GameSound::MenuMusics); }

} // namespace vettle
