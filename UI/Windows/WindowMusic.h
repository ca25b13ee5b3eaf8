#pragma once

#include "Platform/Engine/Scene/Behaviour.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

// A window of the workshop with music of its own. The menu's comes back when it closes.
//     Attach<WindowMusic>(GameSound::ShopMusics);
class WindowMusic : public Attachment {
public:
    WindowMusic(Node& window, GameSound music);

private:
    void OnDestroyed() override;

    const GameSound _music;
};

} // namespace vettle
