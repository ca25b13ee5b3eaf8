#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

struct CharacterStaticData;

// A single line of a dialogue, on the speaker's background. It also fades in and out while the game is paused.
class UIDialogueText : public View {
public:
    void Initialize(std::string text, const CharacterStaticData& speaker);
    void Show(Duration length) { Fade(1, length); }
    void Hide(Duration length) { Fade(0, length); }

    const CharacterStaticData* Speaker() const { return _speaker; }

private:
    void Fade(float alpha, Duration length);

    Part<Image> _background{this, "background"};
    Part<Label> _text{this, "text"};

    const CharacterStaticData* _speaker = nullptr;
    LatestTween _fade;
};

} // namespace vettle
