#pragma once

#include "Features/Tutorial/TutorialNodes.h"
#include "Features/Tutorial/TutorialPanel.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/Items/CharacterPortrait.h"

namespace vettle {

class TutorialTextPanelUI : public TutorialPanel {
public:
    void Initialize(std::string text, bool hasButton, const CharacterStaticData* speaker, std::string_view face);
    void PlaceAt(Vector2 offset, bool isFromScreenCentre);
    void PlaceBeside(const std::vector<Node*>& targets); // without covering them
    void Show(Duration length);
    void EnableInput();

    Event<> onNext;

private:
    void OnCreated() override;
    void OnLateUpdate() override;
    Box AvailableArea() const; // for the text
    void UpdatePosition();     // called again when the screen changes size
    void FitText(float widest);
    bool TryPlaceSpeakerOn(const Box& lit);

    Part<Image> _everywhere{this, "everywhere"};
    Part<View> _textHolder{this, "textHolder"};
    Part<CharacterPortrait> _portrait{this, "portrait", Required, "textHolder"};
    Part<Label> _text{this, "text", Required, "textHolder"};
    Part<Button> _nextButton{this, "nextButton", Required, "textHolder"};
    Part<Image> _tail{this, "tail", Required, "textHolder"}; // points to a speaker below the text

    std::vector<Handle<Node>> _targets;
    Vector2 _placedForSize;
    bool _isShown = false;
    bool _isSuspended = false;
    bool _takesTouches = false;
};

std::vector<HideTextNode> TextsHiddenAfter(const TutorialNode& node);
// Hides all highlights and the given texts. Completes when everything has faded out.
Task<> HidePanelsAsync(ByWaiter, std::vector<HideTextNode> texts);

} // namespace vettle
