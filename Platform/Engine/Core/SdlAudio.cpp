#include "Platform/Engine/Core/SdlAudio.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Numbers.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace vettle {

static constexpr int kChannels = 32;

static int ToMixer(float volume) { return Truncated(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME); }

SdlAudio::~SdlAudio() {
    if (_state != State::Open) return;
    Mix_HaltChannel(-1);
    for (const auto& [recording, chunk] : _chunks) Mix_FreeChunk(chunk);
    Mix_CloseAudio();
}

bool SdlAudio::Open() {
    if (_state != State::Closed) return _state == State::Open;
    const bool isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
                        Mix_OpenAudio(MIX_DEFAULT_FREQUENCY, MIX_DEFAULT_FORMAT, MIX_DEFAULT_CHANNELS, 1024) == 0;
    _state = isOpen ? State::Open : State::Broken;
    if (isOpen)
        _voices.resize(static_cast<std::size_t>(Mix_AllocateChannels(kChannels)));
    else
        LogWarning(std::string("there is no sound: ") + Mix_GetError());
    return isOpen;
}

Mix_Chunk* SdlAudio::Load(const std::filesystem::path& recording) {
    const auto [chunk, isNew] = _chunks.try_emplace(recording, nullptr);
    if (!isNew) return chunk->second;
    chunk->second = Mix_LoadWAV(recording.c_str());
    if (!chunk->second) LogWarning(recording.string() + " cannot be played: " + Mix_GetError());
    return chunk->second;
}

std::optional<AudioOutput::Voice> SdlAudio::Start(const AudioClip& clip, float volume, bool isLooping) {
    if (clip.recording.empty() || !Open()) return std::nullopt;
    Mix_Chunk* chunk = Load(clip.recording);
    const int channel = chunk ? Mix_PlayChannel(-1, chunk, isLooping ? -1 : 0) : -1;
    if (channel < 0) return std::nullopt;
    Mix_Volume(channel, ToMixer(volume));
    return _voices[static_cast<std::size_t>(channel)] = ++_lastVoice;
}

std::optional<int> SdlAudio::ChannelOf(Voice voice) const {
    const auto place = std::ranges::find(_voices, voice);
    const int channel = static_cast<int>(place - _voices.begin());
    return place != _voices.end() && Mix_Playing(channel) ? std::optional(channel) : std::nullopt;
}

void SdlAudio::SetVolume(Voice voice, float volume) {
    if (const auto channel = ChannelOf(voice)) Mix_Volume(*channel, ToMixer(volume));
}

void SdlAudio::SetPaused(Voice voice, bool isPaused) {
    if (const auto channel = ChannelOf(voice)) isPaused ? Mix_Pause(*channel) : Mix_Resume(*channel);
}

void SdlAudio::Stop(Voice voice) {
    if (const auto channel = ChannelOf(voice)) Mix_HaltChannel(*channel);
}

} // namespace vettle
