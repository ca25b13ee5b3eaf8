#include "Features/Narrative/UINarrative.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/SafeZoneComponent.h"

namespace vettle {

constexpr Duration kFade = Seconds(GameConfig::StoryFadeDuration);

UINarrative& UINarrative::Create() {
    Node& canvas = Build(Stage::Current().Root(), "Narrative");
    canvas.Attach<Canvas>(CanvasMode::Overlay);
    return Build<UINarrative>(canvas, "UINarrative");
}

void UINarrative::OnCreated() {
    group.alpha = 0;
    SetSorting(*this, SortingLayer::UI, 0); // so that it fades as one picture
    KeepInSafeZone(*_safeZone, {.minPadding = {.bottom = 32}});
    _videoPlayer->SetActive(false);
    _dialogue->SetActive(false);
    _skipButton->SetActive(false);
    _skipButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        EndVideo();
    });
    Services().input.CloseOnBackKey(*_skipButton, [this] { _skipButton->Click(); });
    Listen(_videoPlayer->ended, [this] { EndVideo(); });
    Listen(_videoPlayer->keyReached, [this](const std::string& name) { PlayFilmSound(name); });
    Listen(_dialogue->onSkip, [this] { Done(); });
}

void UINarrative::OnDestroyed() { Parent()->Destroy(); }

void UINarrative::PlayVideo(const NarrativeStaticData& video) {
    _type = video.narrativeType;
    group.alpha = 1; // at once, so that the screen behind it is never visible
    Services().input.UpdateInputState(false);
    _videoPlayer->SetActive(true);
    ShowSkipButton();
    if (video.muteMusic) MuteMusic();
    _videoPlayer->SetClip(Services().engine.catalogue.LoadNow<VideoClip>(video.clip.String()).Share());
    if (!_videoPlayer->Clip()) EndVideo();
}

// The button slides in from the edge. Nothing else can be tapped.
void UINarrative::ShowSkipButton() {
    _skipButton->SetActive(true);
    _inputPermission = Services().engine.events.AddException(*_skipButton);
    const float place = _skipButton->anchoredPosition->y;
    _skipButton->anchoredPosition = Vector3(_skipButton->anchoredPosition->x, -place);
    _skipButton->group.alpha = 0;
    Play(MoveAxis(*_skipButton, _skipButton->anchoredPosition, &Vector3::y, place, kFade).With(Ease::OutSine),
         {.clock = Clock::Real});
    Play(FadeTo(*_skipButton, 1, kFade), {.clock = Clock::Real});
}

void UINarrative::PlayDialogue(const NarrativeStaticData& dialogue) {
    if (dialogue.narrativeType == NarrativeType::Video) return PlayVideo(dialogue);
    _type = dialogue.narrativeType;
    _dialogue->SetActive(true);
    _inputPermission = Services().engine.events.AddException(*this); // also during a lesson that blocks input
    _fade.Start(FadeTo(*this, 1, kFade), {.clock = Clock::Real});
    if (dialogue.muteMusic) MuteMusic();
    _dialogue->StartDialogue(dialogue.dialogues);
}

// Music that has stopped before stays silent.
static void SetMusicVolume(float volume, Duration fade) {
    const AudioSource* const music = Services().audio.GetMusicSource();
    if (music && music->IsPlaying()) Services().audio.MusicVolume(volume, fade);
}

void UINarrative::MuteMusic() {
    if (!_isDone) SetMusicVolume(0, {});
}

void UINarrative::PlayFilmSound(const std::string& name) {
    if (_isDone) return;
    _sounds.push_back(name);
    AudioContainer sound;
    sound.name = name;
    Services().audio.PlaySound(sound);
}

void UINarrative::EndVideo() {
    if (_isDone) return;
    Services().input.UpdateInputState(true);
    Done();
}

void UINarrative::Done() {
    if (std::exchange(_isDone, true)) return;
    for (const std::string& name : _sounds) Services().audio.StopSound(name);
    group.blocksTouches = false;
    _inputPermission.reset();
    _fade.Start(FadeTo(*this, 0, kFade), {.clock = Clock::Real, .onCompleted = [this] { Destroy(); }});
    Play(ChangeTo([this] { return _videoPlayer->volume; }, 0, kFade,
                  [this](float volume) { _videoPlayer->volume = volume; })
             .Of(TargetOf(*this)),
         {.clock = Clock::Real});
    SetMusicVolume(1, kFade);
    onFinished.Raise(_type);
}

} // namespace vettle
