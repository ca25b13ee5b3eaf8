// The panels of a lesson: the darkness around a highlighted target, and texts. They animate in real time because the
// game may be paused.
#pragma once

#include "Features/Tutorial/TutorialNodes.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Darkness.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/CharacterPortrait.h"

namespace vettle {

constexpr Duration kClickHide = Seconds(0.3); // fade-out after the player has tapped the target

class TutorialPanel : public View {
public:
    TutorialPanel();

    void SetOrder(int sortingOrder); // relative to the other tutorial panels
    bool IsHiding() const { return _isHiding; }
    virtual void Hide(Duration length, float fadeOut = 0); // fades out, then destroys the panel

protected:
    void Fade(float alpha, Duration length, std::function<void()> onEnded = {});

private:
    LatestTween _fade;
    bool _isHiding = false;
};

// Draws a target above the darkness. The destructor restores its sorting, input and button state.
class LiftedTarget {
public:
    LiftedTarget(Node& target, int order, bool isTouched);
    LiftedTarget(const LiftedTarget&) = delete;
    ~LiftedTarget();

    Node* Get() const { return _target.Get(); }
    void RestoreButton();

private:
    struct ButtonLook {
        ButtonColors colors;
        bool interactable = true;
    };

    const Handle<Node> _target;
    bool _hadSorting = false;
    bool _overridesSorting = false, _isRelative = false;
    SortingLayer _layer = SortingLayer::Default;
    int _order = 0;
    const bool _blocksTouches;
    std::optional<ButtonLook> _button;
};

// Keeps the screen dark between two highlights.
class DarkTransition : public Darkness {
public:
    void Start(Color color, Duration fade); // until the next highlight, at most half a second
    void End(Duration fade);

private:
    LatestTween _fade;
};

struct CircleArea {
    Vector2 size;
    Vector2 offset;       // from a widget's centre; for targets in the world, an absolute position
    float brightness = 1; // 0: as dark as the rest of the screen
};

class TutorialHighlightPanelUI : public TutorialPanel {
public:
    void Initialize(const HighlightNode& highlight);
    // Without `circle` the highlight has the target's shape.
    void Show(Node& target, int order, std::optional<CircleArea> circle = {});
    Node* Target() const { return _lift && *_lift ? (*_lift)->Get() : nullptr; }
    // The target stays above the darkness as long as the returned pointer is held.
    const std::shared_ptr<std::optional<LiftedTarget>>& Lift() const { return _lift; }
    void SetExpectedTarget(Node& target) { _expected.emplace(target); }
    bool HasLostTarget() const;                       // it is destroyed, and no other node has its name
    bool IsShown() const { return _isShown; }         // has started to fade in
    bool HasAppeared() const { return _hasAppeared; } // is fully visible
    // Hides the highlight and enables the player's input while the target is covered or missing.
    void Suspend();
    bool IsSuspended() const { return _inputOverride != nullptr; }
    void Hide(Duration length, float fadeOut = 0) override;
    void KeepDark(Duration fade) const; // until the next highlight appears
    void HideIfShown(Duration length) {
        if (_isShown && !IsHiding()) Hide(length);
    }

private:
    void OnLateUpdate() override;
    void OnDestroyed() override;
    void HighlightTarget(Node& target);
    void FollowTarget();
    void PlaceHand(const Box& place, float bob);

    Part<Darkness> _darkPanel{this, "darkPanel"};
    Part<Image> _ring{this, "ring"};   // around a button
    Part<Scenery> _hand{this, "hand"}; // points to the target
    Part<Image> _mask{this, "mask"};   // passes touches through to the world
    std::shared_ptr<std::optional<LiftedTarget>> _lift = std::make_shared<std::optional<LiftedTarget>>();
    std::optional<CircleArea> _circle;
    std::optional<Handle<Node>> _expected;
    HighlightNode _highlight;
    int _order = 0;
    std::shared_ptr<const void> _inputOverride; // held while suspended
    bool _isShown = false;
    bool _hasAppeared = false;
    bool _isForText = false; // it only darkens the screen around the lesson's own text
};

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

Node& TutorialCanvas(); // the parent of all tutorial panels
// `look` names an additional layout for the panel; it may be empty.
template <class Panel> Panel& BuildPanel(const Text& look, const Text& name) {
    if (look.IsEmpty()) return Build<Panel>(TutorialCanvas(), name.String());
    Node& panel = NodeTemplate(NodeKind::Of<Panel>(), look.String()).Instantiate(&TutorialCanvas());
    panel.name = name.String();
    return static_cast<Panel&>(panel);
}
template <class Panel> std::vector<Panel*> TutorialPanels() { return TutorialCanvas().FindAllBelow<Panel>(); }
bool IsAnyPanelHiding();
bool IsLessonSuspended();
// Also hides the texts. Highlights that have been shown suspend and resume by themselves.
void SuspendPendingHighlights();
// Hides all highlights and the given texts. Completes when everything has faded out.
Task<> HidePanelsAsync(ByWaiter, std::vector<HideTextNode> texts);
void HideText(const HideTextNode& hidden);
std::vector<HideTextNode> TextsHiddenAfter(const TutorialNode& node);

Box BoundsOnTutorialCanvas(const Node& target);

} // namespace vettle
