#include "Platform/Engine/Core/AudioSynthesis.h"

#include "Platform/Records/DescribeByName.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

constexpr float kSilence = 0.001f;
constexpr float kMinEchoVolume = 0.05f;

std::size_t ToFrames(float seconds) {
    return static_cast<std::size_t>(std::lround(std::max(0.0f, seconds) * kSampleRate));
}

struct Note {
    SoundVoice voice;
    float pitch; // Hz
    float volume;
    float side;
    std::size_t start, length;

    std::size_t FadeStart() const { return std::max(ToFrames(voice.attack), voice.holds ? length : 0); }
    std::size_t End() const { return FadeStart() + ToFrames(voice.fade); } // in frames since the note's start
};

struct Performance {
    std::vector<Note> notes;
    std::size_t length = 0;
    SoundScore score;
};

float ToPitch(std::string_view name) {
    constexpr std::string_view kOctave = "C D EF G A B";
    const auto key = name.empty() ? kOctave.npos : kOctave.find(name[0]);
    const bool isSharp = name.size() == 3 && name[1] == '#';
    if (key == kOctave.npos || name.size() != 2u + isSharp || !IsDigit(name.back()))
        throw std::runtime_error("there is no note " + std::string(name));
    const int fromA4 = static_cast<int>(key) + isSharp - 9 + 12 * (name.back() - '4');
    return 440 * std::exp2(static_cast<float>(fromA4) / 12);
}

// Returns the length of the part in frames.
std::size_t ReadNotes(const SoundPart& part, const SoundVoice& voice, std::size_t step, std::vector<Note>& notes) {
    std::istringstream words(part.notes.String());
    std::size_t time = 0;
    for (std::string word; words >> word;) {
        const std::size_t star = word.find('*');
        const std::size_t length = step * (star == word.npos ? 1 : std::stoul(word.substr(star + 1)));
        for (const auto pitch : std::views::split(std::string_view(word).substr(0, star), '+'))
            if (const std::string_view name(pitch.begin(), pitch.end()); name != ".")
                notes.push_back({voice, ToPitch(name), part.volume, part.side, time, length});
        time += length;
    }
    return time;
}

void Repeat(std::vector<Note>& notes, std::size_t length, std::size_t until) {
    const std::size_t count = notes.size();
    for (std::size_t time = length; length > 0 && time < until; time += length)
        for (std::size_t i = 0; i < count; ++i) {
            notes.push_back(notes[i]);
            notes.back().start += time;
        }
}

std::vector<float> EchoesOf(const SoundScore& score) {
    const float next = std::min(score.echo, 0.9f);
    std::vector<float> echoes;
    for (float volume = next; volume > kMinEchoVolume; volume *= next) echoes.push_back(volume);
    return echoes;
}

Performance Read(const SoundScore& score, const OrderedMap<Text, SoundVoice>& voices) {
    std::vector<std::vector<Note>> parts;
    std::vector<std::size_t> lengths;
    for (const SoundPart& part : score.parts) {
        const SoundVoice* const voice = voices.Find(part.voice);
        if (!voice) throw std::runtime_error("there is no voice " + part.voice.String());
        lengths.push_back(ReadNotes(part, *voice, ToFrames(score.step), parts.emplace_back()));
    }
    Performance performance{{}, 0, score};
    if (score.loops && !lengths.empty()) performance.length = std::ranges::max(lengths);
    for (std::size_t i = 0; i < parts.size(); ++i) {
        Repeat(parts[i], lengths[i], performance.length);
        std::ranges::copy(parts[i], std::back_inserter(performance.notes));
    }
    const std::size_t echoLength = EchoesOf(score).size() * ToFrames(score.delay);
    if (!score.loops)
        for (const Note& note : performance.notes)
            performance.length = std::max(performance.length, note.start + note.End() + echoLength);
    if (performance.length == 0) throw std::runtime_error("it has no notes");
    return performance;
}

// The full range of the integer is one turn, so an overflow gives the correct angle.
using Angle = std::uint32_t;
constexpr float kFullTurn = 4294967296.0f;

Angle ToAngle(float turns) { return static_cast<Angle>(static_cast<std::int64_t>(turns * kFullTurn)); }

// Differs from the exact sine by less than 0.001.
float Sine(Angle angle) {
    const float x = static_cast<float>(static_cast<std::int32_t>(angle)) / kFullTurn;
    const float arch = x * (8 - 16 * std::abs(x));
    return arch * (0.775f + 0.225f * std::abs(arch));
}

// Noise around a pitch, about as loud as a tone.
class NoiseGenerator {
public:
    explicit NoiseGenerator(std::uint32_t seed) : _random(seed) {}

    float Next(float pitch, float width) { // `pitch` is in turns per sample
        _random = _random * 1664525 + 1013904223;
        const float white = 2 * static_cast<float>(static_cast<std::int32_t>(_random)) / kFullTurn;
        const float around = std::min(pitch, 0.4f);
        const float g = std::tan(std::numbers::pi_v<float> * around);
        const float band = (_band + g * (white - _low)) / (1 + g * (g + width));
        const float low = _low + g * band;
        _band = 2 * band - _band;
        _low = 2 * low - _low;
        return band * std::sqrt(width / (2 * around));
    }

private:
    std::uint32_t _random;
    float _band = 0, _low = 0;
};

float Smooth(std::size_t passed, std::size_t all) {
    if (passed >= all) return 1;
    const float share = static_cast<float>(passed) / static_cast<float>(all);
    return share * share * (3 - 2 * share);
}

// A voice that holds fades out as smoothly as it fades in, so that the next note can take over. Other voices ring out.
std::vector<float> Play(const Note& note) {
    const SoundVoice& voice = note.voice;
    std::vector<float> wave(note.End());
    const std::size_t attack = ToFrames(voice.attack), fade = ToFrames(voice.fade), fadeStart = note.FadeStart();
    const float pitchFactor = std::exp2(voice.slide / 12 / static_cast<float>(wave.size()));
    const float fadeFactor = voice.holds ? 1 : std::pow(kSilence, 1 / static_cast<float>(fade));

    NoiseGenerator noiseGenerator(static_cast<std::uint32_t>(note.start) + 1);
    float pitch = note.pitch / kSampleRate, loudness = 1;
    Angle angle = 0, bendingAngle = 0;
    for (std::size_t i = 0; i < wave.size(); ++i) {
        if (i >= fadeStart) loudness *= fadeFactor;
        if (voice.noise < 1)
            wave[i] = (1 - voice.noise) * Sine(angle + ToAngle(voice.depth * loudness * Sine(bendingAngle)));
        if (voice.noise > 0) wave[i] += voice.noise * noiseGenerator.Next(pitch, voice.width);
        wave[i] *= loudness * Smooth(i, attack);
        if (voice.holds) wave[i] *= Smooth(wave.size() - 1 - i, fade);
        angle += ToAngle(pitch);
        bendingAngle += ToAngle(pitch * voice.ratio);
        pitch *= pitchFactor;
    }
    return wave;
}

// The part of `wave` beyond the end continues at the beginning.
void Mix(const std::vector<float>& wave, std::size_t start, float volume, float side, std::vector<float>& all) {
    const float left = volume * std::min(1.0f, 1 - side), right = volume * std::min(1.0f, 1 + side);
    std::size_t place = 2 * start % all.size();
    for (const float sample : wave) {
        all[place] += left * sample;
        all[place + 1] += right * sample;
        place += 2;
        if (place == all.size()) place = 0;
    }
}

Samples Render(const Performance& performance) {
    const SoundScore& score = performance.score;
    const std::vector<float> echoes = EchoesOf(score);
    std::vector<float> all(2 * performance.length);
    for (const Note& note : performance.notes) {
        const std::vector<float> wave = Play(note);
        std::size_t start = note.start;
        float side = note.side;
        Mix(wave, start, note.volume, side, all);
        for (const float echo : echoes) {
            side = side > 0 ? -0.5f : 0.5f; // the echoes alternate between left and right
            Mix(wave, start += ToFrames(score.delay), echo * note.volume, side, all);
        }
    }

    float loudest = 0;
    for (const float sample : all) loudest = std::max(loudest, std::abs(sample));
    const float scale = loudest > 0 ? 32767 * std::min(score.volume, 1.0f) / loudest : 0;
    Samples samples;
    samples.reserve(all.size());
    for (const float sample : all) samples.push_back(static_cast<std::int16_t>(std::lround(sample * scale)));
    return samples;
}

} // namespace

std::shared_ptr<const AudioClip> SoundLibrary::MakeClip(const Text& name, const SoundScore& score) const try {
    const auto performance = std::make_shared<const Performance>(Read(score, voices));
    const Duration length = Seconds(static_cast<double>(performance->length) / kSampleRate);
    return std::make_shared<AudioClip>(name.String(), length, [performance] { return Render(*performance); });
} catch (const std::exception& problem) {
    throw std::runtime_error("the sound " + name.String() + ": " + problem.what());
}

VETTLE_DESCRIBE(SoundVoice, attack, holds, fade, slide, ratio, depth, noise, width);
VETTLE_DESCRIBE(SoundPart, voice, notes, volume, side);
VETTLE_DESCRIBE(SoundScore, step, volume, echo, delay, loops, parts);
VETTLE_DESCRIBE(SoundLibrary, voices, sounds, music);

} // namespace vettle
