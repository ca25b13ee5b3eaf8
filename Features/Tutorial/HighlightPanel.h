// The darkness around a highlighted target.
#pragma once

#include "Features/Tutorial/TutorialNodes.h"
#include "Features/Tutorial/TutorialPanel.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Darkness.h"
#include "Platform/Engine/UI/Scenery.h"

namespace vettle {

constexpr Duration kClickHide = Seconds(0.3); // fade-out after the player has tapped the target
constexpr float kHighlightMargin = 22;        // between the target and the darkness
constexpr float kPulseSize = 8;               // how far the highlight grows and shrinks
constexpr float kRingMargin = 14;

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

bool IsLessonSuspended();
// Also hides the texts. Highlights that have been shown suspend and resume by themselves.
void SuspendPendingHighlights();

} // namespace vettle
