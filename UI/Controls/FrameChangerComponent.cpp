#include "UI/Controls/FrameChangerComponent.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Scene/FrameService.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

constexpr Duration kSoundDelay = Seconds(0.4);

void ProfileFrameComponent::SetFrame(bool isAnimated) {
    if (!isAnimated) return;
    scale = Vector3(1.6f, 1.6f, 1);
    group.alpha = 0;
    Play(Sequence().Append(ScaleTo(*this, 1, Seconds(0.4)).With(Ease::OutBack)).Join(FadeTo(*this, 1, Seconds(0.2))));
}

void FrameChangerComponent::OnCreated() {
    Listen(Services().frames.frameSelected, [this](ProfileFrameType) {
        if (_autoSetFrame) SetFrame(false);
    });
}

void FrameChangerComponent::OnEnabled() {
    if (_autoSetFrame) SetFrame(false);
}

void FrameChangerComponent::SetFrame(bool isAnimated) {
    if (Services().frames.GetSelectedFrameType() == ProfileFrameType::DefaultFrame) return;
    if (_instantiatedFrame) _instantiatedFrame->Destroy();
    _instantiatedFrame = Build<ProfileFrameComponent>(*_frameParent, "frame");
    _defaultFrame->SetActive(false);
    _instantiatedFrame->SetFrame(isAnimated);
    if (isAnimated)
        _sound = Running(CallLater(kSoundDelay, [] { Services().audio.PlaySound(GameSound::FrameEffect); }));
}

} // namespace vettle
