#include "Features/Tutorial/HighlightPanel.h"

#include "Features/Tutorial/TargetWaiter.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/SafeZoneComponent.h"

namespace vettle {
namespace {

constexpr float kPulseSeconds = 1.6f;
constexpr Duration kMaxDarkTime = Seconds(0.5); // between two highlights
constexpr float kMissedTapPulseSeconds = 0.5f;
constexpr float kMissedTapPulseScale = 2.5f; // times the normal pulse
constexpr float kHandLength = 160;
constexpr float kArmHeight = 140;
constexpr float kHandTravel = 26;  // back and forth with the pulse
constexpr float kHandOverlap = 56; // with the target

// After a tap beside the target the highlight pulses once, strongly. Returns its strength: from 0 to 1 and back.
float MissedTapPulse(const Node& target) {
    const FingerPress& press = Screen::Current().events->LastPress();
    const float share = ToSeconds(RealNow() - press.time) / kMissedTapPulseSeconds;
    const bool isMissed = !press.HasHit(target);
    return isMissed && share < 1 ? std::sin(share * std::numbers::pi_v<float>) : 0;
}

} // namespace

LiftedTarget::LiftedTarget(Node& target, int order, bool isTouched)
    : _target(target), _blocksTouches(target.group.blocksTouches) {
    if (const Sorting* const sorting = target.GetSorting()) {
        _hadSorting = true;
        _overridesSorting = sorting->overridesSorting;
        _isRelative = sorting->isRelative;
        _layer = sorting->layer;
        _order = sorting->order;
    }
    SetSorting(target, SortingLayer::Tutorial, order);
    if (!isTouched) target.group.blocksTouches = false;
    if (Button* const button = target.Find<Button>()) { // looks enabled, but only the lesson can click it
        _button = ButtonLook{button->colors, button->interactable};
        ButtonColors colors = button->colors;
        colors.disabled = colors.normal;
        button->colors = colors;
        button->interactable = false;
    }
}

LiftedTarget::~LiftedTarget() {
    Node* const target = _target.Get();
    if (!target) return;
    target->group.blocksTouches = _blocksTouches;
    RestoreButton();
    Sorting* const sorting = target->GetSorting();
    if (!sorting) return;
    if (!_hadSorting) {
        target->Detach(*sorting);
        return;
    }
    sorting->overridesSorting = _overridesSorting;
    sorting->isRelative = _isRelative;
    sorting->layer = _layer;
    sorting->order = _order;
}

void LiftedTarget::RestoreButton() {
    Button* const button = _target ? _target->Find<Button>() : nullptr;
    if (!button || !_button) return;
    button->colors = _button->colors;
    button->interactable = _button->interactable;
    _button.reset();
}

void DarkTransition::Start(Color dark, Duration fade) {
    color = dark;
    catchesTouches = false;
    group.alpha = 0;
    SetSorting(*this, SortingLayer::Tutorial, kPanelOrder - 1);
    Sequence stay;
    stay.Append(FadeTo(*this, 1, fade)).Pause(kMaxDarkTime).Append(FadeTo(*this, 0, fade));
    _fade.Start(stay, {.clock = Clock::Real, .onCompleted = [this] { Destroy(); }});
}

void DarkTransition::End(Duration fade) {
    _fade.Start(FadeTo(*this, 0, fade), {.clock = Clock::Real, .onCompleted = [this] { Destroy(); }});
}

void TutorialHighlightPanelUI::KeepDark(Duration fade) const {
    if (_isShown) Build<DarkTransition>(TutorialCanvas(), "darkTransition").Start(_darkPanel->color, fade);
}

void TutorialHighlightPanelUI::Initialize(const HighlightNode& highlight) {
    _highlight = highlight;
    SetOrder(highlight.sortingOrder);
}

void TutorialHighlightPanelUI::Show(Node& target, int order, std::optional<CircleArea> circle) {
    _order = order;
    _circle = circle;
    if (circle) _darkPanel->clearness = circle->brightness;
    _isShown = true;
    _darkPanel->color = _darkPanel->color->WithAlpha(_highlight.fadeIn);
    _mask->SetActive(!_highlight.isCanvasObject);
    _mask->name = _highlight.highlightObjectName.String();
    _mask->tag = GameConfig::TutorialHighlightMaskTag;
    _hand->SetActive(_highlight.enableGraphicRaycast);
    SetSorting(*_hand, SortingLayer::Tutorial, order + 1);
    IsCovered(target) ? Suspend() : HighlightTarget(target);
}

bool TutorialHighlightPanelUI::HasLostTarget() const {
    if (IsHiding() || !_expected || *_expected) return false;
    const auto isMask = [](const Node* node) { return node->FindAbove<TutorialHighlightPanelUI>() != nullptr; };
    return std::ranges::all_of(Stage::Current().Root().FindNodes(_highlight.highlightObjectName), isMask);
}

void TutorialHighlightPanelUI::HighlightTarget(Node& target) {
    SetExpectedTarget(target);
    _isForText = IsInTextPanel(target);
    if (std::exchange(_inputOverride, nullptr)) Services().tutorial.SetSuspended(false);
    _lift->emplace(target, _order, _highlight.enableGraphicRaycast);
    const Button* const button = target.Find<Button>();
    _ring->SetActive(!_circle && _highlight.enableGraphicRaycast && button && button->box->color.a == 1);
    if (button) {
        BoxStyle ring = _ring->box;
        ring.corner = button->box->corner + kRingMargin;
        _ring->box = ring;
    }
    group.blocksTouches = true;
    FollowTarget();
    Fade(1, Seconds(_highlight.showDuration), [this] { _hasAppeared = true; });
    for (DarkTransition* const dark : TutorialPanels<DarkTransition>()) dark->End(Seconds(_highlight.showDuration));
}

void TutorialHighlightPanelUI::Suspend() {
    _inputOverride = Services().input.OverrideInputBlock();
    _lift->reset();
    group.blocksTouches = false;
    Fade(0, kClickHide);
    Services().tutorial.SetSuspended(true);
}

void TutorialHighlightPanelUI::Hide(Duration length, float fadeOut) {
    _inputOverride = nullptr;
    TutorialPanel::Hide(length, fadeOut);
}

void TutorialHighlightPanelUI::OnDestroyed() {
    if (*_lift) (*_lift)->RestoreButton();
    _lift.reset();
}

void TutorialHighlightPanelUI::OnLateUpdate() {
    if (!_isShown || IsHiding()) return;
    Node* target = Target();
    if (!target) target = FindTarget(_highlight.highlightObjectName); // the screen may have replaced the node
    if (target && target->FindAbove<TutorialHighlightPanelUI>()) target = nullptr; // the mask has the target's name
    if (!target && _isForText) return; // the player has read the text; the next step hides this panel
    const bool isFree = target && target->IsActive() && !IsCovered(*target);
    if (isFree && !Target()) HighlightTarget(*target);
    if (!isFree && !IsSuspended()) Suspend();
    FollowTarget();
}

void TutorialHighlightPanelUI::FollowTarget() {
    const Node* const target = Target();
    if (!target || IsInTextPanel(*target)) return; // the lesson's own text needs no highlight
    Box place = BoundsOnTutorialCanvas(*target);
    if (_circle) {
        const Screen& screen = Screen::Current();
        const Transform fromWorld =
            screen.ToPixels(TutorialCanvas()).Inverse() * screen.ToPixels(*target) * target->ToWorld().Inverse();
        const Vector2 middle =
            !_highlight.isCanvasObject ? fromWorld(_circle->offset) : place.Centre() + _circle->offset;
        place = {middle - _circle->size * 0.5f, middle + _circle->size * 0.5f};
    }
    const double turn = Loop::Current().clocks.Time(Clock::Real) / kPulseSeconds * 2 * std::numbers::pi_v<float>;
    _darkPanel->corner = _circle ? std::max(_circle->size.x, _circle->size.y) : 48.0f;
    const float breath = (1 - std::cos(turn)) / 2 + kMissedTapPulseScale * MissedTapPulse(*target);
    _darkPanel->clear = Expanded(place, kHighlightMargin + kPulseSize * breath);
    PlaceHand(place, breath);
    _mask->SetSize(place.Size());
    _mask->SetLocalPosition(place.Centre());
}

// Places the hand on the side of the target that has room for it. The arm comes from above, or from below if it would
// leave the screen.
void TutorialHighlightPanelUI::PlaceHand(const Box& place, float bob) {
    const Box ring = Expanded(place, kRingMargin);
    _ring->SetSize(ring.Size());
    _ring->SetLocalPosition(ring.Centre());
    const bool isHalfOfScreen = place.Size().x * place.Size().y > Rectangle().Size().x * Rectangle().Size().y / 2;
    _hand->group.alpha = isHalfOfScreen ? 0.0f : 1.0f; // the player may tap anywhere
    const bool isFromLeft = place.min.x - kHandLength > SafeAreaOf(*this).min.x;
    const float reach = std::min(kHandOverlap, place.Size().x / 4) - kHandTravel * bob; // don't cover a small target
    const bool isFromAbove = place.Centre().y + kArmHeight < Rectangle().max.y;
    _hand->scale = Vector3(1, isFromLeft == isFromAbove ? 1.0f : -1.0f, 1);
    _hand->rotation = isFromAbove ? 90 : -90;
    _hand->SetLocalPosition({isFromLeft ? place.min.x + reach : place.max.x - reach, place.Centre().y});
}

bool IsLessonSuspended() {
    return std::ranges::any_of(TutorialPanels<TutorialHighlightPanelUI>(), [](const TutorialHighlightPanelUI* panel) {
        return panel->Exists() && panel->IsSuspended();
    });
}

void SuspendPendingHighlights() {
    for (TutorialHighlightPanelUI* const panel : TutorialPanels<TutorialHighlightPanelUI>())
        if (!panel->IsShown() && !panel->IsHiding() && !panel->IsSuspended()) panel->Suspend();
}

} // namespace vettle
