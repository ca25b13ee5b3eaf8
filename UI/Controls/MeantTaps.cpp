#include "UI/Controls/MeantTaps.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {
namespace {

// a tap after a pause this long is deliberate: the player had time to read the change
constexpr Duration kRest = Seconds(1.5);
constexpr Duration kPatience = Seconds(3); // after a change, taps are ignored for this time at most
// taps with a shorter interval are rapid: the player does not look at the button
constexpr Duration kHurry = Seconds(0.7);
constexpr Duration kGlimpse = Seconds(0.25); // the button never looks disabled for less than this: it would flicker
constexpr float kFingerWidth = 100;          // in canvas units
constexpr float kStep = 20;                  // in canvas units; shorter moves don't count, because buttons pulse

Duration RealNow() { return Loop::Current().clocks.Now(Clock::Real); }

class MeantTaps : public Attachment {
public:
    MeantTaps(Node& node, std::function<std::string()> meaning, Button* button = nullptr)
        : Attachment(node), _meaning(std::move(meaning)), _button(button) {}

    bool IsMeant();
    bool wantsCalm = false;

private:
    // A node that is hidden and shown again within one frame has not changed.
    void OnDisabled() override { _leftAt = RealNow(); }
    void OnEnabled() override {
        if (RealNow() != _leftAt) Change(RealNow());
    }
    void OnUpdate() override { LookForChange(); }
    void OnLateUpdate() override {
        if (_button) _button->looksReady = IsReadyAt(RealNow() + (_button->looksReady ? kGlimpse : Duration()));
    }
    void LookForChange();
    bool IsReadyAt(Duration time) const;
    bool WasJustCovered(const FingerPress& press, const FingerPress& before) const;
    bool IsBelieved(const FingerPress& press, const FingerPress& before) const;
    void Change(Duration at) {
        _changedAt = at;
        _isKnown = false;
    }

    const std::function<std::string()> _meaning;
    Button* const _button; // looks disabled while taps are ignored; null if the node is no button
    std::string _seenMeaning;
    Vector2 _seenPlace;
    Duration _leftAt = Seconds(-1);
    Duration _changedAt = RealNow();
    bool _isKnown = false; // a tap was accepted since the last change
};

void MeantTaps::LookForChange() {
    const Screen& screen = Screen::Current();
    const Vector2 place = screen.ToScreen(Owner(), Owner().Rectangle().Centre());
    std::string meaning = _meaning ? _meaning() : "";
    const bool hasMoved = (place - _seenPlace).Length() > kStep * screen.CanvasScale();
    if (!hasMoved && meaning == _seenMeaning) return;
    _seenPlace = place;
    _seenMeaning = std::move(meaning);
    Change(RealNow());
}

bool GoesOn(const FingerPress& press, const FingerPress& before) {
    const float way = (press.position - before.position).Length();
    return way < kFingerWidth * Screen::Current().CanvasScale() && !before.isDrag;
}

bool MeantTaps::WasJustCovered(const FingerPress& press, const FingerPress& before) const {
    const Node* const hit = before.hit.Get();
    const bool wasCovered = hit != &Owner() && !(hit && hit->IsBelow(Owner()));
    return GoesOn(press, before) && wasCovered && press.time - before.time <= kRest;
}

bool MeantTaps::IsBelieved(const FingerPress& press, const FingerPress& before) const {
    return _isKnown || !GoesOn(press, before) || press.time - std::max(before.time, _changedAt) > kRest ||
           (press.time - _changedAt > kPatience && (!wantsCalm || press.time - before.time > kHurry));
}

bool MeantTaps::IsMeant() {
    LookForChange();
    const FingerPress& press = Screen::Current().events->LastPress();
    const FingerPress& before = Screen::Current().events->PressBefore();
    if (_changedAt > press.time) return false; // the node changed while the finger was down
    if (WasJustCovered(press, before)) Change(press.time);
    _isKnown = IsBelieved(press, before);
    return _isKnown;
}

// Whether a tap at this time would be accepted. The tap is expected at the place of the last one, or in the middle of
// the node if the last one was outside.
bool MeantTaps::IsReadyAt(Duration time) const {
    const Screen& screen = Screen::Current();
    const FingerPress& last = screen.events->LastPress();
    const Box place = Owner().Rectangle();
    const bool isOnIt = place.Contains(screen.ToLocal(Owner(), last.position));
    const FingerPress next{isOnIt ? last.position : screen.ToScreen(Owner(), place.Centre()), time, {}};
    return !WasJustCovered(next, last) && IsBelieved(next, last);
}

} // namespace

void TakeOnlyMeantTaps(Button& button, std::function<std::string()> meaning) {
    const auto whole = [&button, meaning = std::move(meaning)] {
        return *button.text + '\n' + *button.sprite + '\n' + (meaning ? meaning() : "");
    };
    button.takesFinger = [&taps = button.Attach<MeantTaps>(whole, &button)] { return taps.IsMeant(); };
}

void IgnoreTapsAfterClosing(Button& button) {
    button.takesFinger = [&taps = button.Attach<MeantTaps>(nullptr)] { return taps.IsMeant(); };
}

void TakeOnlyCalmTaps(Button& button) {
    TakeOnlyMeantTaps(button);
    button.Find<MeantTaps>()->wantsCalm = true;
}

void OnMeantTap(Node& node, std::function<void()> listener) {
    node.Pointer().click.Add(
        [&taps = node.Attach<MeantTaps>(nullptr), listener = std::move(listener)](const PointerEvent&) {
            if (taps.IsMeant()) listener();
        });
}

} // namespace vettle
