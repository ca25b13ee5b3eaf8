// The screen on which the story is told: a film, or people who talk.
#pragma once

#include "Features/Narrative/UIDialogue.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/VideoPlayer.h"

namespace vettle {

class UINarrative : public View {
public:
    static UINarrative& Create(); // over everything else

    void PlayVideo(const NarrativeStaticData& video);
    void PlayDialogue(const NarrativeStaticData& dialogue);

    Event<NarrativeType> onFinished; // skipped or not; then it fades away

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
    Part<View> _safeZone{this, "safeZone"}; // the film itself fills the screen
    Part<Button> _skipButton{this, "skipButton", Required, "safeZone"};

    NarrativeType _type{};
    LatestTween _fade;
    bool _isDone = false;
    std::shared_ptr<const void> _touched; // also while all else takes no touches
    std::vector<std::string> _sounds;     // of the film
};

} // namespace vettle
