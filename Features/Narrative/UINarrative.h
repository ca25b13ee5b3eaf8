// The screen for a video or a dialogue.
#pragma once

#include "Features/Narrative/UIDialogue.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/VideoPlayer.h"

namespace vettle {

class UINarrative : public View {
public:
    static UINarrative& Create(); // above everything else

    void PlayVideo(const NarrativeStaticData& video);
    void PlayDialogue(const NarrativeStaticData& dialogue);

    Event<NarrativeType> onFinished; // also raised when skipped; then the view fades out

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void ShowSkipButton();
    void MuteMusic();
    void PlayFilmSound(const std::string& name);
    void EndVideo();
    void Done();

    Part<VideoPlayer> _videoPlayer{this, "videoPlayer"};
    Part<UIDialogue> _dialogue{this, "dialogue"};
    Part<View> _safeZone{this, "safeZone"}; // of the controls; the film fills the whole screen
    Part<Button> _skipButton{this, "skipButton", Required, "safeZone"};

    NarrativeType _type{};
    LatestTween _fade;
    bool _isDone = false;
    std::shared_ptr<const void> _inputPermission; // keeps this view tappable while other input is blocked
    std::vector<std::string> _sounds;             // started by the film
};

} // namespace vettle
