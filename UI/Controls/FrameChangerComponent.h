#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

// A special frame around the player's picture.
class ProfileFrameComponent : public View {
public:
    void SetFrame(bool isAnimated);

private:
    Part<Image> _ring{this, "ring"};
    Part<Image> _badge{this, "badge"};
};

// Shows the frame that the player has selected.
class FrameChangerComponent : public View {
public:
    void SetFrame(bool isAnimated);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _sound.End(); }

    Running _sound;
    Handle<ProfileFrameComponent> _instantiatedFrame;
    Setting<bool> _autoSetFrame{this, "autoSetFrame", true};
    Part<View> _frameParent{this, "frameParent"};
    Part<Image> _defaultFrame{this, "defaultFrame"};
};

} // namespace vettle
