#include "Reserve/Features/UIDialogueText.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/StaticData/MapData.h"

namespace vettle {

void UIDialogueText::Initialize(std::string text, const CharacterStaticData& speaker) {
    _speaker = &speaker;
    _background->sprite = speaker.backgroundSprite.String();
    _text->text = std::move(text);
    _fade.Kill();
    group.alpha = 0;
}

void UIDialogueText::Fade(float alpha, Duration length) {
    _fade.Start(FadeTo(*this, alpha, length), {.clock = Clock::Real});
}

} // namespace vettle
