// What a lesson puts on the screen: the dark around something lit, and bubbles with texts. Their times are real ones,
// since the game may stand still meanwhile.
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

constexpr Duration kClickHide = Seconds(0.3); // when the player has tapped what was lit

class TutorialPanel : public View {
public:
    TutorialPanel();

    void SetOrder(int sortingOrder); // above all that lessons don't lift
    bool IsHiding() const { return _isHiding; }
    virtual void Hide(Duration length, float fadeOut = 0); // and destroy it

protected:
    void Fade(float alpha, Duration length, std::function<void()> onEnded = {});

private:
    LatestTween _fade;
    bool _isHiding = false;
};

// Lifts something out of its window, above the dark, and puts it back as it was.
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

// Between two lines it stays dark: only the text and the light move.
class DarkBetweenLines : public Darkness {
public:
    void Stay(Color color, Duration fade); // until something is lit again, but not for long
    void End(Duration fade);

private:
    LatestTween _fade;
};

struct RoundPlace {
    Vector2 size;
    Vector2 offset;  // from the target's middle; of a target in the world, the place itself
    float light = 1; // of the place within the dark
};

class TutorialHighlightPanelUI : public TutorialPanel {
public:
    void Initialize(const HighlightNode& highlight);
    // Without `round` the lit place follows the target's shape.
    void Show(Node& target, int order, std::optional<RoundPlace> round = {});
    Node* Target() const { return _lift && *_lift ? (*_lift)->Get() : nullptr; }
    const std::shared_ptr<std::optional<LiftedTarget>>& Lift() const { return _lift; } // who keeps it leaves it lifted
    void Expect(Node& target) { _expected.emplace(target); }                           // it will be lit
    bool HasLostTarget() const;                       // it has gone with its window, and there is no other of its name
    bool IsShown() const { return _isShown; }         // has begun to appear
    bool HasAppeared() const { return _hasAppeared; } // wholly
    // Something lies over its target, or that has gone: until it can be lit again, the screen is the player's.
    void StepBack();
    bool IsSteppingBack() const { return _inputOverride != nullptr; }
    void Hide(Duration length, float fadeOut = 0) override;
    void LeaveDark(Duration fade) const; // what comes next is lit, too
    void HideIfShown(Duration length) {
        if (_isShown && !IsHiding()) Hide(length);
    }

private:
    void OnLateUpdate() override;
    void OnDestroyed() override;
    void Light(Node& target);
    void Follow();
    void Point(const Box& place, float bob);

    Part<Darkness> _darkPanel{this, "darkPanel"};
    Part<Image> _ring{this, "ring"};   // around a button to be pressed
    Part<Scenery> _hand{this, "hand"}; // points to what shall be tapped
    Part<Image> _mask{this, "mask"};   // lets touches through to the world
    std::shared_ptr<std::optional<LiftedTarget>> _lift = std::make_shared<std::optional<LiftedTarget>>();
    std::optional<RoundPlace> _round;
    std::optional<Handle<Node>> _expected;
    HighlightNode _highlight;
    int _order = 0;
    std::shared_ptr<const void> _inputOverride; // while it steps back
    bool _isShown = false;
    bool _hasAppeared = false;
};

class TutorialTextPanelUI : public TutorialPanel {
public:
    void Initialize(std::string text, bool hasButton, const CharacterStaticData* speaker, std::string_view face);
    void PlaceAt(Vector2 offset, bool isFromScreenCentre);
    void PlaceBeside(const std::vector<Node*>& targets); // where it covers none of them
    void Show(Duration length);
    void EnableInput();

    Event<> onNext;

private:
    void OnCreated() override;
    void OnLateUpdate() override; // it steps back with what is lit
    Box RoomOnScreen() const;     // where it may stand
    void Place();                 // again when the screen has another size
    void Fit(float widest);
    bool TryStandOn(const Box& lit);

    Part<Image> _everywhere{this, "everywhere"};
    Part<View> _textHolder{this, "textHolder"};
    Part<CharacterPortrait> _portrait{this, "portrait", Required, "textHolder"};
    Part<Label> _text{this, "text", Required, "textHolder"};
    Part<Button> _nextButton{this, "nextButton", Required, "textHolder"};
    Part<Image> _tail{this, "tail", Required, "textHolder"}; // towards somebody who stands below

    std::vector<Handle<Node>> _besides;
    Vector2 _screen; // for which it was placed
    bool _isShown = false;
    bool _isSteppingBack = false;
    bool _takesTouches = false;
};

Node& TutorialCanvas(); // that holds all of them
// One with a look of its own has a layout of that name besides the one of its class.
template <class Panel> Panel& BuildPanel(const Text& look, const Text& name) {
    if (look.IsEmpty()) return Build<Panel>(TutorialCanvas(), name.String());
    Node& panel = NodeTemplate(NodeKind::Of<Panel>(), look.String()).Instantiate(&TutorialCanvas());
    panel.name = name.String();
    return static_cast<Panel&>(panel);
}
template <class Panel> std::vector<Panel*> TutorialPanels() { return TutorialCanvas().FindAllBelow<Panel>(); }
bool IsAnyPanelHiding();
bool IsLessonSteppingBack();
// All that is lit, and these texts. Until nothing fades any more.
Task<> HidePanelsAsync(ByWaiter, std::vector<HideTextNode> texts);
void HideText(const HideTextNode& hidden);
std::vector<HideTextNode> TextsHiddenAfter(const TutorialNode& node);

Box PlaceOf(const Node& target); // on the tutorial's canvas

} // namespace vettle
