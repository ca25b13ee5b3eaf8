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
#include "UI/Controls/MeantTaps.h"

namespace vettle {
namespace {

constexpr int kPanelOrder = 9998;
constexpr float kAir = 22;                      // around what is lit
constexpr float kBreath = 8;                    // by which the lit place grows
constexpr float kBreathTime = 1.6f;             // seconds
constexpr Duration kLongestDark = Seconds(0.5); // while nothing is lit
constexpr float kNudgeTime = 0.5f;
constexpr float kNudge = 2.5f; // breaths deep
constexpr float kRing = 14;
constexpr float kHandLength = 160;
constexpr float kArmRise = 140;
constexpr float kHandWay = 26; // that it goes back
constexpr float kReach = 56;   // over the edge of what it points to
constexpr float kGap = 36;     // from the lit place to its text
constexpr float kHealth = 50;  // above a fighter
constexpr float kScreenEdge = 28;
constexpr float kPortraitOverhang = 64; // on the left of a text
constexpr float kPortraitRise = 48;     // above it
constexpr float kTextEdge = 40;         // around what is said
constexpr float kWidestText = 1080;
constexpr float kNarrowestText = 600; // that still reads well
constexpr float kLowestText = 200;
constexpr float kLongestLine = 660;
constexpr float kLongestWord = 90; // by which lines differ

Box Grown(const Box& box, float by) { return {box.min - Vector2{by, by}, box.max + Vector2{by, by}}; }

// Who taps elsewhere is shown once more where: 0 to 1 and back, after each press that misses.
float Nudge(const Node& target) {
    const FingerPress& press = Screen::Current().events->LastPress();
    const float share = (Loop::Current().clocks.Time(Clock::Real) - ToSeconds(press.time)) / kNudgeTime;
    const bool isMissed = !press.hit || (press.hit.Get() != &target && !press.hit->IsBelow(target));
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

Box PlaceOf(const Node& target) {
    const Screen& screen = Screen::Current();
    // What stands in the world is as large as it feels to a finger.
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
    if (Button* const button = target.Find<Button>()) { // looks as ever, but the lesson presses it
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

void DarkBetweenLines::Stay(Color dark, Duration fade) {
    color = dark;
    catchesTouches = false;
    group.alpha = 0;
    SetSorting(*this, SortingLayer::Tutorial, kPanelOrder - 1);
    Sequence stay;
    stay.Append(FadeTo(*this, 1, fade)).Pause(kLongestDark).Append(FadeTo(*this, 0, fade));
    _fade.Start(stay, {.clock = Clock::Real, .onCompleted = [this] { Destroy(); }});
}

void DarkBetweenLines::End(Duration fade) {
    _fade.Start(FadeTo(*this, 0, fade), {.clock = Clock::Real, .onCompleted = [this] { Destroy(); }});
}

void TutorialHighlightPanelUI::LeaveDark(Duration fade) const {
    if (_isShown) Build<DarkBetweenLines>(TutorialCanvas(), "darkBetweenLines").Stay(_darkPanel->color, fade);
}

void TutorialHighlightPanelUI::Initialize(const HighlightNode& highlight) {
    _highlight = highlight;
    SetOrder(highlight.sortingOrder);
}

void TutorialHighlightPanelUI::Show(Node& target, int order, std::optional<RoundPlace> round) {
    _order = order;
    _round = round;
    if (round) _darkPanel->clearness = round->light;
    _isShown = true;
    _darkPanel->color = _darkPanel->color->WithAlpha(_highlight.fadeIn);
    _mask->SetActive(!_highlight.isCanvasObject);
    _mask->name = _highlight.highlightObjectName.String();
    _mask->tag = GameConfig::TutorialHighlightMaskTag;
    _hand->SetActive(_highlight.enableGraphicRaycast);
    SetSorting(*_hand, SortingLayer::Tutorial, order + 1);
    IsCovered(target) ? StepBack() : Light(target);
}

bool TutorialHighlightPanelUI::HasLostTarget() const {
    if (IsHiding() || !_expected || *_expected) return false;
    const auto isMask = [](const Node* node) { return node->FindAbove<TutorialHighlightPanelUI>() != nullptr; };
    return std::ranges::all_of(Stage::Current().Root().FindNodes(_highlight.highlightObjectName), isMask);
}

void TutorialHighlightPanelUI::Light(Node& target) {
    Expect(target);
    if (std::exchange(_inputOverride, nullptr)) Services().tutorial.StepBack(false);
    _lift->emplace(target, _order, _highlight.enableGraphicRaycast);
    const Button* const button = target.Find<Button>();
    _ring->SetActive(_highlight.enableGraphicRaycast && button && button->box->color.a == 1);
    if (button) {
        BoxStyle ring = _ring->box;
        ring.corner = button->box->corner + kRing;
        _ring->box = ring;
    }
    group.blocksTouches = true;
    Follow();
    Fade(1, Seconds(_highlight.showDuration), [this] { _hasAppeared = true; });
    for (DarkBetweenLines* const dark : TutorialPanels<DarkBetweenLines>()) dark->End(Seconds(_highlight.showDuration));
}

void TutorialHighlightPanelUI::StepBack() {
    _inputOverride = Services().input.OverrideInputBlock();
    _lift->reset();
    group.blocksTouches = false;
    Fade(0, kClickHide);
    Services().tutorial.StepBack(true);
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
    if (!target) target = FindTarget(_highlight.highlightObjectName);              // built anew, it may be another one
    if (target && target->FindAbove<TutorialHighlightPanelUI>()) target = nullptr; // the mask, which is called like it
    const bool isFree = target && target->IsActive() && !IsCovered(*target);
    if (isFree && !Target()) Light(*target);
    if (!isFree && !IsSteppingBack()) StepBack();
    Follow();
}

void TutorialHighlightPanelUI::Follow() {
    const Node* const target = Target();
    if (!target || target->FindAbove<TutorialTextPanelUI>()) return; // who speaks needs no light
    Box place = PlaceOf(*target);
    if (_round) {
        const Screen& screen = Screen::Current();
        const Transform fromWorld =
            screen.ToPixels(TutorialCanvas()).Inverse() * screen.ToPixels(*target) * target->ToWorld().Inverse();
        const Vector2 middle = !_highlight.isCanvasObject ? fromWorld(_round->offset) : place.Centre() + _round->offset;
        place = {middle - _round->size * 0.5f, middle + _round->size * 0.5f};
    }
    const float turn = Loop::Current().clocks.Time(Clock::Real) / kBreathTime * 2 * std::numbers::pi_v<float>;
    _darkPanel->corner = _round ? std::max(_round->size.x, _round->size.y) : 48.0f;
    const float breath = (1 - std::cos(turn)) / 2 + kNudge * Nudge(*target);
    _darkPanel->clear = Grown(place, kAir + kBreath * breath);
    Point(place, breath);
    _mask->SetSize(place.Size());
    _mask->SetLocalPosition(place.Centre());
}

// Of the screen, without what a notch or a bar covers.
static Box UncoveredPartOf(const Node& panel) {
    const Screen& screen = Screen::Current();
    return Around(screen.ToPixels(panel).Inverse(), screen.SafeArea());
}

// The hand comes from the side that has room for it, its arm from below where none is above.
void TutorialHighlightPanelUI::Point(const Box& place, float bob) {
    const Box ring = Grown(place, kRing);
    _ring->SetSize(ring.Size());
    _ring->SetLocalPosition(ring.Centre());
    const bool isAnywhere = place.Size().x * place.Size().y > Rectangle().Size().x * Rectangle().Size().y / 2;
    _hand->group.alpha = isAnywhere ? 0.0f : 1.0f; // there is no place to point to
    const bool isFromLeft = place.min.x - kHandLength > UncoveredPartOf(*this).min.x;
    const float reach = std::min(kReach, place.Size().x / 4) - kHandWay * bob; // what is small stays readable
    const bool isFromAbove = place.Centre().y + kArmRise < Rectangle().max.y;
    _hand->scale = Vector3(1, isFromLeft == isFromAbove ? 1.0f : -1.0f, 1);
    _hand->rotation = isFromAbove ? 90 : -90;
    _hand->SetLocalPosition({isFromLeft ? place.min.x + reach : place.max.x - reach, place.Centre().y});
}

void TutorialTextPanelUI::OnCreated() {
    _nextButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        onNext.Raise();
    });
    // Any place is as good as its button, above all what is lit meanwhile and can't be pressed yet.
    OnMeantTap(*_everywhere, [this] { _nextButton->Click(); });
    OnMeantTap(*_textHolder, [this] {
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
    Fit(kWidestText);
}

Box TutorialTextPanelUI::RoomOnScreen() const {
    const Box inside = Grown(Rectangle(), -kScreenEdge);
    const Box uncovered = UncoveredPartOf(*this);
    return {{std::max(inside.min.x, uncovered.min.x), std::max(inside.min.y, uncovered.min.y)},
            {std::min(inside.max.x, uncovered.max.x), std::min(inside.max.y, uncovered.max.y)}};
}

// Around what is said, in lines of about the same length. Where it is narrow, the button hangs from its lower corner.
void TutorialTextPanelUI::Fit(float widest) {
    const bool isNarrow = widest < kWidestText;
    const float button = _nextButton->IsActiveSelf() ? _nextButton->Size().x : 0;
    const float besides = _text->anchoredPosition->x + kTextEdge + (isNarrow || !button ? 0 : button + kTextEdge);
    const float room = std::min(kLongestLine, widest - besides);
    const float whole = _text->PreferredWidth();
    const float lines = std::ceil(whole / room);
    const Vector2 size = _text->PreferredSize(std::min(room, whole / lines + kLongestWord));
    _text->SetSize(size + Vector2{1, 1});
    const float below = isNarrow ? button / 2 : 0;
    const float height = std::max(kLowestText, size.y + 2 * kTextEdge + below);
    _textHolder->SetSize({besides + size.x, height});
    _text->anchoredPosition = Vector3(_text->anchoredPosition->x, below / 2);
    _nextButton->anchoredPosition = Vector3(_nextButton->anchoredPosition->x, isNarrow ? -height / 2 : 0);
}

// He stands on what he speaks of, and his words above him, where that leaves the middle of the screen free.
bool TutorialTextPanelUI::TryStandOn(const Box& lit) {
    constexpr float standingScale = 1.12f, lowestWidth = 380, highestTop = 240;
    const Box screen = RoomOnScreen();
    const float middle = lit.Centre().x;
    const bool hasRoom = _portrait->IsActiveSelf() && lit.Size().x >= lowestWidth &&
                         lit.max.y - screen.min.y <= highestTop && std::abs(middle) >= Rectangle().Size().x / 4;
    if (!hasRoom && !_tail->IsActiveSelf()) return false; // who stands there already stays
    _portrait->scale = Vector3(standingScale, standingScale, 1);
    _text->anchoredPosition = Vector3(kTextEdge, 0);
    Fit(kWidestText);
    const Vector2 size = _textHolder->Size();
    const Vector2 person = _portrait->Size() * standingScale;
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
    _besides.clear();
    for (Node* const target : targets) _besides.emplace_back(*target);
    Place();
}

void TutorialTextPanelUI::Place() {
    _screen = Rectangle().Size();
    std::vector<Node*> targets;
    for (const Handle<Node>& target : _besides)
        if (target) targets.push_back(target.Get());
    if (targets.empty()) return;
    Box lit = PlaceOf(*targets.front());
    for (const Node* target : targets) lit = Join(lit, PlaceOf(*target));
    if (TryStandOn(Grown(lit, kRing))) return;
    lit = Grown(lit, kAir + kBreath + kGap);
    if (!Canvas::Nearest(*targets.front())) lit.max.y += kHealth;

    const Box screen = RoomOnScreen();
    // Somebody who stands there is spoken to from the side.
    const float rightOfIt = screen.max.x - lit.max.x - kPortraitOverhang;
    const float leftOfIt = lit.min.x - screen.min.x - kPortraitOverhang;
    const float aside = std::max(rightOfIt, leftOfIt);
    const bool isAside = lit.Size().y > screen.Size().y / 2 && aside > kNarrowestText;
    if (isAside) Fit(aside);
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
    // Towards the middle of the screen, if there is room.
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
    group.blocksTouches = !IsHiding() && !_isSteppingBack;
}

void TutorialTextPanelUI::OnLateUpdate() {
    if (_isShown && Rectangle().Size() != _screen) Place();
    if (!_isShown || IsHiding() || _isSteppingBack == IsLessonSteppingBack()) return;
    _isSteppingBack = !_isSteppingBack;
    Fade(_isSteppingBack ? 0 : 1, kClickHide);
    group.blocksTouches = _takesTouches && !_isSteppingBack;
}

bool IsAnyPanelHiding() {
    return std::ranges::any_of(TutorialPanels<TutorialPanel>(),
                               [](const TutorialPanel* panel) { return panel->Exists() && panel->IsHiding(); });
}

bool IsLessonSteppingBack() {
    return std::ranges::any_of(TutorialPanels<TutorialHighlightPanelUI>(), [](const TutorialHighlightPanelUI* panel) {
        return panel->Exists() && panel->IsSteppingBack();
    });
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
