#pragma once

#include "Platform/Engine/UI/Scenery.h"

namespace vettle {

struct CharacterStaticData;

// A character in a conversation. Content/Sceneries has a face for each character and mood. A character who listens is
// darker.
class CharacterPortrait : public View {
public:
    CharacterPortrait();

    void Show(const CharacterStaticData& character, std::string_view mood = {}); // mood: "" or "moved"
    void SetSpeaking(bool isSpeaking);

private:
    void OnUpdate() override;

    Part<Scenery> _rim{this, "rim"}; // a border of light behind the character
    Part<Scenery> _idle{this, "idle"};
    Part<Scenery> _speaking{this, "speaking"};

    bool _isSpeaking = false;
    Duration _talkTime; // time since the character began to speak
};

} // namespace vettle
