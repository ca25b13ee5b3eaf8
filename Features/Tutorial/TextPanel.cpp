#include "Features/Tutorial/TextPanel.h"

#include "Features/Tutorial/HighlightPanel.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/SafeZoneComponent.h"

namespace vettle {
namespace {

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

} // namespace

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

std::vector<HideTextNode> TextsHiddenAfter(const TutorialNode& node) {
    std::vector<HideTextNode> texts;
    for (const HideTextNode* text : node.OutputsAs<HideTextNode>()) texts.push_back(*text);
    return texts;
}

static void HideText(const HideTextNode& hidden) {
    for (TutorialTextPanelUI* const panel : TutorialPanels<TutorialTextPanelUI>())
        if (panel->name == hidden.textObjectName && panel->Exists() && !panel->IsHiding())
            panel->Hide(Seconds(hidden.hideDuration));
}

Task<> HidePanelsAsync(ByWaiter, std::vector<HideTextNode> texts) {
    for (TutorialHighlightPanelUI* const panel : TutorialPanels<TutorialHighlightPanelUI>())
        if (panel->Exists()) panel->HideIfShown(kClickHide);
    for (const HideTextNode& text : texts) HideText(text);
    co_await Until([] { return !IsAnyPanelHiding(); });
}

} // namespace vettle
