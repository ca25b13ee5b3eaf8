// Sounds that are computed instead of recorded. The files in Content/Sounds say which voices play which notes:
//
//     {"voices": {"Bell": {"fade": 0.6, "ratio": 2.8, "depth": 1.2}},
//      "sounds": {"Claim": {"step": 0.08, "parts": [{"voice": "Bell", "notes": "E5 . A5+C#6*4"}]}}}
//
// A note takes one step, or as many as it says; those joined by + sound together, and a point is a rest.
#pragma once

#include "Platform/Engine/Core/Audio.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct SoundVoice {
    float attack = 0.002f; // seconds until it is loudest
    bool holds = false;    // for as long as its note
    float fade = 0.2f;     // seconds until it is silent
    float slide = 0;       // semitones that it climbs on its way
    float ratio = 1;       // a second tone, so many times as high, bends the first
    float depth = 0;       // by so much: bells, metal, motors
    float noise = 0;       // 1 is nothing but noise around the pitch
    float width = 1;       // of that noise: 0.1 whistles, 2 rushes

    static void Describe(Record<SoundVoice>& record);
};

struct SoundPart {
    Text voice;
    Text notes;
    float volume = 1;
    float side = 0; // from -1, left, to 1

    static void Describe(Record<SoundPart>& record);
};

struct SoundScore {
    float step = 0.1f;    // seconds
    float volume = 0.25f; // of the loudest sample
    float echo = 0;       // how loud the first one is
    float delay = 0.15f;  // seconds between two
    bool loops = false;   // shorter parts are repeated, and the end rings on over the beginning
    List<SoundPart> parts;

    static void Describe(Record<SoundScore>& record);
};

struct SoundLibrary {
    OrderedMap<Text, SoundVoice> voices;
    OrderedMap<Text, SoundScore> sounds; // short ones, which stay loaded
    OrderedMap<Text, SoundScore> music;

    // Its samples are computed when it is heard. What is wrong with the notes is thrown here.
    std::shared_ptr<const AudioClip> MakeClip(const Text& name, const SoundScore& score) const;

    static void Describe(Record<SoundLibrary>& record);
};

} // namespace vettle
