#pragma once

#include "Platform/Engine/UI/Scenery.h"

namespace vettle {

struct CharacterStaticData;

// Somebody who speaks, drawn from boxes: Content/Sceneries has a face of each in every mood. Who listens stands in the
// shade.
class CharacterPortrait : public View {
public:
    CharacterPortrait();

    void Show(const CharacterStaticData& character, std::string_view mood = {}); // idle, speaking or moved
    void SetSpeaking(bool isSpeaking);

private:
    void OnUpdate() override;

    Part<Scenery> _rim{this, "rim"}; // of light, behind him
    Part<Scenery> _idle{this, "idle"};
    Part<Scenery> _speaking{this, "speaking"};

    bool _isSpeaking = false;
    Duration _talk; // since he began to
};

} // namespace vettle
