#include "Platform/Engine/Core/SdlAudio.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Engine/Core/ThreadPool.h"

#include <SDL.h>

namespace vettle {

static constexpr int kChannels = 32;
// A sound that stops abruptly clicks. The mixer fades in steps of 23 ms, so this takes several.
static constexpr int kFadeOut = 150; // milliseconds

// Leaves room for several loud sounds at once, such as a blow, its hit and the music.
static constexpr float kMaxVolume = 0.8f;

static int ToMixer(float volume) { return Truncated(std::clamp(volume, 0.0f, 1.0f) * kMaxVolume * MIX_MAX_VOLUME); }

// The window and the audio device open at the same time, on two threads. What both need must start before them.
SdlAudio::SdlAudio() { SDL_InitSubSystem(SDL_INIT_EVENTS); }

SdlAudio::~SdlAudio() {
    SDL_QuitSubSystem(SDL_INIT_EVENTS); // otherwise a message box that follows would ignore SIGTERM
    if (!_isOpen) return;
    Mix_HaltChannel(-1);
    Mix_CloseAudio();
}

// Returns false if the machine has no audio device.
static bool OpenAudioDevice() {
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(false) != 0 &&
           Mix_OpenAudioDevice(kSampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
}

void SdlAudio::Open() {
    std::call_once(_openOnce, [&] {
        if (OpenAudioDevice()) {
            _channels.resize(static_cast<std::size_t>(Mix_AllocateChannels(kChannels)));
            _isOpen = true;
        }
        SDL_TLSCleanup(); // frees the error text, which would leak when this thread ends
    });
}

// Most devices open within this time, so the first sound is heard.
bool SdlAudio::IsOpenSoon() {
    if (_isOpen || std::exchange(_hasWaited, true)) return _isOpen;
    RunOnPool([this](const WorkToken&) { Open(); });
    for (int i = 0; i < 100 && !_isOpen; ++i) SDL_Delay(1);
    return _isOpen;
}

void SdlAudio::Prepare(const AudioClip& clip) {
    Open();
    if (_isOpen) clip.GetSamples();
}

std::optional<AudioOutput::Voice> SdlAudio::Start(const AudioClip& clip, float volume, bool isLooping) {
    auto samples = IsOpenSoon() ? clip.GetSamples() : nullptr;
    if (!samples) return std::nullopt;
    // Copies that start together, as when three robots heal, would sound like one that is far too loud.
    const Duration now = RealNow();
    const auto isCopy = [&](const Channel& other) { return other.samples == samples && other.start == now; };
    if (!isLooping && std::ranges::any_of(_channels, isCopy)) return std::nullopt;
    const int free = Mix_GroupAvailable(-1);
    if (free < 0) return std::nullopt;

    Channel& channel = _channels[static_cast<std::size_t>(free)];
    const auto* const bytes = reinterpret_cast<const Uint8*>(samples->data());
    channel.chunk = {0, const_cast<Uint8*>(bytes), static_cast<Uint32>(samples->size() * sizeof(std::int16_t)),
                     MIX_MAX_VOLUME};
    channel.samples = std::move(samples);
    channel.start = now;
    // A sped-up fight has more sounds at once, and would be louder.
    if (!isLooping) volume /= std::sqrt(std::max(Loop::Current().clocks.timeScale, 1.0f));
    Mix_Volume(free, ToMixer(volume));
    if (Mix_PlayChannel(free, &channel.chunk, isLooping ? -1 : 0) < 0) return std::nullopt;
    return channel.voice = ++_lastVoice;
}

std::optional<int> SdlAudio::ChannelOf(Voice voice) const {
    const auto place = std::ranges::find(_channels, voice, &Channel::voice);
    const int channel = static_cast<int>(place - _channels.begin());
    return place != _channels.end() && Mix_Playing(channel) ? std::optional(channel) : std::nullopt;
}

void SdlAudio::SetVolume(Voice voice, float volume) {
    if (const auto channel = ChannelOf(voice)) Mix_Volume(*channel, ToMixer(volume));
}

void SdlAudio::SetPaused(Voice voice, bool isPaused) {
    if (const auto channel = ChannelOf(voice)) isPaused ? Mix_Pause(*channel) : Mix_Resume(*channel);
}

void SdlAudio::Suspend(bool isSuspended) {
    if (!_isOpen) return;
    for (int i = 0; i < std::ssize(_channels); ++i) {
        bool& wasPlaying = _channels[static_cast<std::size_t>(i)].isSuspended;
        if (!isSuspended && wasPlaying) Mix_Resume(i);
        wasPlaying = isSuspended && Mix_Playing(i) && !Mix_Paused(i);
        if (wasPlaying) Mix_Pause(i);
    }
}

void SdlAudio::Stop(Voice voice) {
    const auto channel = ChannelOf(voice);
    if (!channel) return;
    _channels[static_cast<std::size_t>(*channel)].voice = 0;
    if (Mix_Paused(*channel) || Mix_FadeOutChannel(*channel, kFadeOut) == 0) Mix_HaltChannel(*channel);
}

} // namespace vettle
