#include "Features/Tutorial/TutorialPanels.h"

#include "Features/Tutorial/TargetWaiter.h"
#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/DeliberateTaps.h"

namespace vettle {
namespace {

constexpr int kPanelOrder = 9998;
constexpr float kHighlightMargin = 22; // between the target and the darkness
constexpr float kPulseSize = 8;        // how far the highlight grows and shrinks
constexpr float kPulseSeconds = 1.6f;
constexpr Duration kMaxDarkTime = Seconds(0.5); // between two highlights
constexpr float kMissedTapPulseSeconds = 0.5f;
constexpr float kMissedTapPulseScale = 2.5f; // times the normal pulse
constexpr float kRingMargin = 14;
constexpr float kHandLength = 160;
constexpr float kArmHeight = 140;
constexpr float kHandTravel = 26;      // back and forth with the pulse
constexpr float kHandOverlap = 56;     // with the target
constexpr float kTextGap = 36;         // between the highlight and its text
constexpr float kHealthBarHeight = 50; // above a robot in battle
constexpr float kScreenMargin = 28;
constexpr float kPortraitOverhang = 64; // to the left of the text panel
constexpr float kPortraitRise = 48;     // above the text panel
constexpr float kTextPadding = 40;
constexpr float kMaxTextWidth = 1080;
constexpr float kMinTextWidth = 600;
constexpr float kMinTextHeight = 200;
constexpr float kMaxLineWidth = 660;
constexpr float kMaxWordWidth = 90; // lines may differ in width by one word

Box Expanded(const Box& box, float by) { return {box.min - Vector2{by, by}, box.max + Vector2{by, by}}; }

// After a tap beside the target the highlight pulses once, strongly. Returns its strength: from 0 to 1 and back.
float MissedTapPulse(const Node& target) {
    const FingerPress& press = Screen::Current().events->LastPress();
    const float share = ToSeconds(RealNow() - press.time) / kMissedTapPulseSeconds;
    const bool isMissed = !press.HasHit(target);
    return isMissed && share < 1 ? std::sin(share * std::numbers::pi_v<float>) : 0;
}

} // namespace

Node& TutorialCanvas() {
    Stage& stage = Stage::Current();
    for (Node* const child : stage.Root().Children())
        if (child->name == "Tutorial" && child->Exists()) return *child;
    Node& canvas = Build(stage.Root(), "Tutorial");
    canvas.Attach<Canvas>().layer = SortingLayer::Tutorial;
    return canvas;
}

Box BoundsOnTutorialCanvas(const Node& target) {
    const Screen& screen = Screen::Current();
    // A target in the world is as large as its collider.
    const Collider* const collider = Canvas::Nearest(target) ? nullptr : target.FindBelow<Collider>();
    return Around(screen.ToPixels(TutorialCanvas()).Inverse() * screen.ToPixels(collider ? collider->Owner() : target),
                  collider ? collider->Bounds() : target.Rectangle());
}

TutorialPanel::TutorialPanel() {
    _placesParts = true;
    Stretch();
    group.alpha = 0;
    group.blocksTouches = false;
}

void TutorialPanel::SetOrder(int sortingOrder) {
    SetSorting(*this, SortingLayer::Tutorial, kPanelOrder + sortingOrder);
}

void TutorialPanel::Fade(float alpha, Duration length, std::function<void()> onEnded) {
    _fade.Start(FadeTo(*this, alpha, length), {.clock = Clock::Real, .onCompleted = std::move(onEnded)});
}

void TutorialPanel::Hide(Duration length, float fadeOut) {
    _isHiding = true;
    group.blocksTouches = false;
    Fade(fadeOut, length, [this] { Destroy(); });
}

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
    if (!target || target->FindAbove<TutorialTextPanelUI>()) return; // the lesson's own text needs no highlight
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

// The part of the panel that no notch or system bar covers.
static Box SafeAreaOf(const Node& panel) {
    const Screen& screen = Screen::Current();
    return Around(screen.ToPixels(panel).Inverse(), screen.SafeArea());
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

void TutorialTextPanelUI::OnCreated() {
    _nextButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        onNext.Raise();
    });
    // A tap anywhere closes the text, like its button.
    OnDeliberateTap(*_everywhere, [this] { _nextButton->Click(); });
    OnDeliberateTap(*_textHolder, [this] {
        if (_nextButton->IsActiveSelf()) _nextButton->Click();
    });
}

void TutorialTextPanelUI::Initialize(std::string text, bool hasButton, const CharacterStaticData* speaker,
                                     std::string_view face) {
    _text->text = std::move(text);
    _nextButton->SetActive(hasButton);
    _everywhere->SetActive(hasButton);
    _tail->SetActive(false);
    _portrait->SetActive(speaker != nullptr);
    if (speaker) _portrait->Show(*speaker, face);
    FitText(kMaxTextWidth);
}

Box TutorialTextPanelUI::AvailableArea() const {
    return Common(Expanded(Rectangle(), -kScreenMargin), SafeAreaOf(*this));
}

// Sizes the panel to the text, with lines of similar width. In a narrow panel the button is at the lower edge.
void TutorialTextPanelUI::FitText(float widest) {
    const bool isNarrow = widest < kMaxTextWidth;
    const float button = _nextButton->IsActiveSelf() ? _nextButton->Size().x : 0;
    const float besides = _text->anchoredPosition->x + kTextPadding + (isNarrow || !button ? 0 : button + kTextPadding);
    const float room = std::min(kMaxLineWidth, widest - besides);
    const float whole = _text->PreferredWidth();
    const float lines = std::ceil(whole / room);
    const Vector2 size = _text->PreferredSize(std::min(room, whole / lines + kMaxWordWidth));
    _text->SetSize(size + Vector2{1, 1});
    const float below = isNarrow ? button / 2 : 0;
    const float height = std::max(kMinTextHeight, size.y + 2 * kTextPadding + below);
    _textHolder->SetSize({besides + size.x, height});
    _text->anchoredPosition = Vector3(_text->anchoredPosition->x, below / 2);
    _nextButton->anchoredPosition = Vector3(_nextButton->anchoredPosition->x, isNarrow ? -height / 2 : 0);
}

// Places the speaker on top of the highlight and the text above the speaker. Returns false if this would cover the
// middle of the screen.
bool TutorialTextPanelUI::TryPlaceSpeakerOn(const Box& lit) {
    constexpr float kStandingScale = 1.12f, kMinWidth = 380, kMaxTop = 240;
    const Box screen = AvailableArea();
    const float middle = lit.Centre().x;
    const bool hasRoom = _portrait->IsActiveSelf() && lit.Size().x >= kMinWidth &&
                         lit.max.y - screen.min.y <= kMaxTop && std::abs(middle) >= Rectangle().Size().x / 4;
    if (!hasRoom && !_tail->IsActiveSelf()) return false; // a speaker who is already there stays
    _portrait->scale = Vector3(kStandingScale, kStandingScale, 1);
    _text->anchoredPosition = Vector3(kTextPadding, 0);
    FitText(kMaxTextWidth);
    const Vector2 size = _textHolder->Size();
    const Vector2 person = _portrait->Size() * kStandingScale;
    const float x = std::clamp(middle, screen.min.x + size.x / 2, screen.max.x - size.x / 2);
    const Vector2 centre{x, lit.max.y + person.y + size.y / 2};
    _textHolder->SetLocalPosition(centre + (*_textHolder->pivot - Vector2{0.5f, 0.5f}) * size);
    const Vector2 below{middle - x, _textHolder->Rectangle().min.y};
    _portrait->pivot = Vector2{0.5f, 0};
    _portrait->SetLocalPosition(below - Vector2{0, person.y});
    _tail->SetActive(true);
    _tail->SetLocalPosition(below);
    return true;
}

void TutorialTextPanelUI::PlaceAt(Vector2 offset, bool isFromScreenCentre) {
    _textHolder->SetLocalPosition(isFromScreenCentre ? offset : offset - Vector2(TutorialCanvas().Position()));
}

void TutorialTextPanelUI::PlaceBeside(const std::vector<Node*>& targets) {
    _targets.clear();
    for (Node* const target : targets) _targets.emplace_back(*target);
    UpdatePosition();
}

void TutorialTextPanelUI::UpdatePosition() {
    _placedForSize = Rectangle().Size();
    std::vector<Node*> targets;
    for (const Handle<Node>& target : _targets)
        if (target) targets.push_back(target.Get());
    if (targets.empty()) return;
    Box lit = BoundsOnTutorialCanvas(*targets.front());
    for (const Node* target : targets) lit = Join(lit, BoundsOnTutorialCanvas(*target));
    if (TryPlaceSpeakerOn(Expanded(lit, kRingMargin))) return;
    lit = Expanded(lit, kHighlightMargin + kPulseSize + kTextGap);
    if (!Canvas::Nearest(*targets.front())) lit.max.y += kHealthBarHeight;

    const Box screen = AvailableArea();
    // The text is beside a tall target, not above or below it.
    const float rightOfIt = screen.max.x - lit.max.x - kPortraitOverhang;
    const float leftOfIt = lit.min.x - screen.min.x - kPortraitOverhang;
    const float aside = std::max(rightOfIt, leftOfIt);
    const bool isAside = lit.Size().y > screen.Size().y / 2 && aside > kMinTextWidth;
    if (isAside) FitText(aside);
    const Vector2 size = _textHolder->Size();
    const Vector2 half = size * 0.5f;
    const auto inside = [&](Vector2 centre) {
        return Vector2{std::clamp(centre.x, screen.min.x + half.x + kPortraitOverhang, screen.max.x - half.x),
                       std::clamp(centre.y, screen.min.y + half.y, screen.max.y - half.y - kPortraitRise)};
    };
    const Vector2 middle = lit.Centre();
    const std::array places{Vector2{middle.x, lit.max.y + half.y}, Vector2{middle.x, lit.min.y - half.y},
                            Vector2{lit.max.x + half.x + kPortraitOverhang, middle.y},
                            Vector2{lit.min.x - half.x, middle.y}};
    const std::array rooms{screen.max.y - lit.max.y - size.y, lit.min.y - screen.min.y - size.y,
                           screen.max.x - lit.max.x - size.x, lit.min.x - screen.min.x - size.x};
    // Prefer the side towards the middle of the screen.
    std::array order{0, 1, 2, 3};
    if (middle.y > screen.Centre().y) std::swap(order[0], order[1]);
    if (isAside) order = rightOfIt >= leftOfIt ? std::array{2, 3, 0, 1} : std::array{3, 2, 0, 1};
    const auto fits = std::ranges::find_if(order, [&](int side) { return rooms[side] >= 0; });
    const int side = fits != order.end() ? *fits : static_cast<int>(std::ranges::max_element(rooms) - rooms.begin());
    _textHolder->SetLocalPosition(inside(places[side]) + (*_textHolder->pivot - Vector2{0.5f, 0.5f}) * size);
}

void TutorialTextPanelUI::Show(Duration length) {
    if (IsHiding()) return;
    _isShown = true;
    Fade(1, length);
}

void TutorialTextPanelUI::EnableInput() {
    _takesTouches = true;
    group.blocksTouches = !IsHiding() && !_isSuspended;
}

void TutorialTextPanelUI::OnLateUpdate() {
    if (_isShown && Rectangle().Size() != _placedForSize) UpdatePosition();
    if (!_isShown || IsHiding() || _isSuspended == IsLessonSuspended()) return;
    _isSuspended = !_isSuspended;
    Fade(_isSuspended ? 0 : 1, kClickHide);
    group.blocksTouches = _takesTouches && !_isSuspended;
}

bool IsAnyPanelHiding() {
    return std::ranges::any_of(TutorialPanels<TutorialPanel>(),
                               [](const TutorialPanel* panel) { return panel->Exists() && panel->IsHiding(); });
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

void HideText(const HideTextNode& hidden) {
    for (TutorialTextPanelUI* const panel : TutorialPanels<TutorialTextPanelUI>())
        if (panel->name == hidden.textObjectName && panel->Exists() && !panel->IsHiding())
            panel->Hide(Seconds(hidden.hideDuration));
}

std::vector<HideTextNode> TextsHiddenAfter(const TutorialNode& node) {
    std::vector<HideTextNode> texts;
    for (const HideTextNode* text : node.OutputsAs<HideTextNode>()) texts.push_back(*text);
    return texts;
}

Task<> HidePanelsAsync(ByWaiter, std::vector<HideTextNode> texts) {
    for (TutorialHighlightPanelUI* const panel : TutorialPanels<TutorialHighlightPanelUI>())
        if (panel->Exists()) panel->HideIfShown(kClickHide);
    for (const HideTextNode& text : texts) HideText(text);
    co_await Until([] { return !IsAnyPanelHiding(); });
}

} // namespace vettle
