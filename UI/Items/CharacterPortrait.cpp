#include "UI/Items/CharacterPortrait.h"

#include "Services/StaticData/MapData.h"

namespace vettle {

constexpr Duration kSyllable = Seconds(0.14);
constexpr Duration kSentence = Seconds(1.8); // the mouth moves for so long
const Color kShade{0.45f, 0.47f, 0.6f, 1};

CharacterPortrait::CharacterPortrait() { _placesParts = true; }

void CharacterPortrait::Show(const CharacterStaticData& character, std::string_view mood) {
    const std::string name = "Faces/" + character.character.String();
    _idle->Show(name + (mood == "moved" ? "Moved" : "Idle"));
    _speaking->Show(name + "Speaking");
    SetSpeaking(true);
}

void CharacterPortrait::SetSpeaking(bool isSpeaking) {
    _isSpeaking = isSpeaking;
    _talk = {};
    MaterialPointer shade;
    if (!isSpeaking) {
        shade = std::make_shared<Material>();
        shade->Set("_Color", kShade);
    }
    _idle->SetMaterial(shade);
    _speaking->SetMaterial(shade);
}

void CharacterPortrait::OnUpdate() {
    _talk += Loop::Current().clocks.Passed(Clock::Real);
    const bool isOpen = _isSpeaking && _talk < kSentence && (_talk / kSyllable) % 2 == 0;
    _speaking->SetActive(isOpen);
    _idle->SetActive(!isOpen);
}

} // namespace vettle
