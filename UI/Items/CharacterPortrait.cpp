#include "UI/Items/CharacterPortrait.h"

#include "Services/StaticData/MapData.h"

namespace vettle {

constexpr Duration kSyllableDuration = Seconds(0.14);
constexpr Duration kTalkDuration = Seconds(1.8); // the mouth moves for this time
const Color kListenerColor{0.78f, 0.77f, 0.88f, 1};
const Color kRim{1, 0.816f, 0.557f, 1};

CharacterPortrait::CharacterPortrait() { _placesParts = true; }

void CharacterPortrait::Show(const CharacterStaticData& character, std::string_view mood) {
    const std::string name = "Faces/" + character.character.String();
    _idle->Show(name + (mood == "moved" ? "Moved" : "Idle"));
    _speaking->Show(name + "Speaking");
    _rim->Show(name + "Idle");
    const auto light = std::make_shared<Material>();
    light->Set("_Only", kRim);
    _rim->SetMaterial(light);
    SetSpeaking(true);
}

void CharacterPortrait::SetSpeaking(bool isSpeaking) {
    _isSpeaking = isSpeaking;
    _talkTime = {};
    MaterialPointer shade;
    if (!isSpeaking) {
        shade = std::make_shared<Material>();
        shade->Set("_Color", kListenerColor);
    }
    _idle->SetMaterial(shade);
    _speaking->SetMaterial(shade);
}

void CharacterPortrait::OnUpdate() {
    _talkTime += Loop::Current().clocks.Passed(Clock::Real);
    const bool isOpen = _isSpeaking && _talkTime < kTalkDuration && (_talkTime / kSyllableDuration) % 2 == 0;
    _speaking->SetActive(isOpen);
    _idle->SetActive(!isOpen);
}

} // namespace vettle
