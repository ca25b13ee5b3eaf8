#pragma once

#include "Platform/Engine/Scene/Behaviour.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

// Plays a window's own music in the workshop, or none. The menu's music comes back when the window closes.
//     Attach<WindowMusic>(GameSound::ShopMusics);
class WindowMusic : public Attachment {
public:
    WindowMusic(Node& window, std::optional<GameSound> music);

private:
    void OnDestroyed() override;

    const std::optional<GameSound> _music;
};

} // namespace vettle
