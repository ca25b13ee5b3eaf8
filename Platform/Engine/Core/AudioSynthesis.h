// Sounds that are computed instead of recorded. The files in Content/Sounds define voices and the notes that they play:
//
//     {"voices": {"Bell": {"fade": 0.6, "ratio": 2.8, "depth": 1.2}},
//      "sounds": {"Claim": {"step": 0.08, "parts": [{"voice": "Bell", "notes": "E5 . A5+C#6*4"}]}}}
//
// A note lasts one step, or the number of steps after its "*". Notes joined by "+" sound together. A point is a rest.
#pragma once

#include "Platform/Engine/Core/Audio.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct SoundVoice {
    float attack = 0.002f; // seconds until full volume
    bool holds = false;    // keeps its volume until the note ends
    float fade = 0.2f;     // seconds until it is silent
    float slide = 0;       // semitones that the pitch rises during the note
    float ratio = 1;       // frequency of a second tone that modulates the note, relative to the note
    float depth = 0;       // strength of this modulation: high values sound like bells, metal or motors
    float noise = 0;       // share of noise around the pitch: 0 is a pure tone, 1 is only noise
    float width = 1;       // bandwidth of the noise: 0.1 whistles, 2 rushes

    static void Describe(Record<SoundVoice>& record);
};

struct SoundPart {
    Text voice;
    Text notes;
    float volume = 1;
    float side = 0; // from -1 (left) to 1 (right)

    static void Describe(Record<SoundPart>& record);
};

struct SoundScore {
    float step = 0.1f;    // length of a step in seconds
    float volume = 0.25f; // of the loudest sample
    float echo = 0;       // volume of the first echo relative to the note; 0: no echo
    float delay = 0.15f;  // seconds between two echoes
    bool loops = false;   // shorter parts are repeated, and the end rings on over the beginning
    List<SoundPart> parts;

    static void Describe(Record<SoundScore>& record);
};

struct SoundLibrary {
    OrderedMap<Text, SoundVoice> voices;
    OrderedMap<Text, SoundScore> sounds; // short sounds that stay loaded
    OrderedMap<Text, SoundScore> music;

    // Throws if the notes contain an error. The samples are only computed when the clip is first played.
    std::shared_ptr<const AudioClip> MakeClip(const Text& name, const SoundScore& score) const;

    static void Describe(Record<SoundLibrary>& record);
};

} // namespace vettle
