#include "UI/Controls/DeliberateTaps.h"

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {
namespace {

// A tap after such a pause is deliberate: the player had time to read the change.
constexpr Duration kDeliberatePause = Seconds(1.5);
constexpr Duration kMaxIgnoreTime = Seconds(3); // after a change, taps are ignored for this time at most
// A player who taps faster than this does not look at the button.
constexpr Duration kRapidTapInterval = Seconds(0.7);
constexpr Duration kDoubleTapInterval = Seconds(0.25);
constexpr float kFingerWidth = 100; // in canvas units
constexpr float kMinMove = 20;      // in canvas units; shorter moves don't count, because buttons pulse

class DeliberateTaps : public Attachment {
public:
    DeliberateTaps(Node& node, std::function<std::string()> meaning, Button* button = nullptr)
        : Attachment(node), _meaning(std::move(meaning)), _button(button) {}

    bool AcceptsLastPress();
    bool ignoresRapidTaps = false;

private:
    // A node that is hidden and shown again within one frame has not changed.
    void OnDisabled() override { _hiddenAt = RealNow(); }
    void OnEnabled() override {
        if (RealNow() == _hiddenAt) return;
        RecordChange(RealNow());
        if (_button) _button->looksEnabled = true;
    }
    void OnUpdate() override { DetectChange(); }
    void OnLateUpdate() override {
        if (_button && !_button->looksEnabled) _button->looksEnabled = IsReadyAt(RealNow());
    }
    void DetectChange();
    bool IsReadyAt(Duration time) const;
    bool WasJustCovered(const FingerPress& press, const FingerPress& before) const;
    bool IsDeliberate(const FingerPress& press, const FingerPress& before) const;
    void RecordChange(Duration at) {
        _changedAt = at;
        _isAccepted = false;
    }

    const std::function<std::string()> _meaning;
    Button* const _button; // looks disabled after an ignored tap; null if the node is not a button
    std::string _seenMeaning;
    Vector2 _seenPlace;
    Duration _hiddenAt = Seconds(-1);
    Duration _changedAt = RealNow();
    bool _isAccepted = false; // a tap was accepted since the last change
};

void DeliberateTaps::DetectChange() {
    const Screen& screen = Screen::Current();
    const Vector2 place = screen.ToScreen(Owner(), Owner().Rectangle().Centre());
    std::string meaning = _meaning ? _meaning() : "";
    const bool hasMoved = (place - _seenPlace).Length() > kMinMove * screen.CanvasScale();
    if (!hasMoved && meaning == _seenMeaning) return;
    _seenPlace = place;
    _seenMeaning = std::move(meaning);
    RecordChange(RealNow());
}

bool ContinuesTapping(const FingerPress& press, const FingerPress& before) {
    const float distance = (press.position - before.position).Length();
    // During a double tap, the finger may also slide or stop a list.
    const bool hasScrolled = before.isDrag && press.time - before.time > kDoubleTapInterval;
    return distance < kFingerWidth * Screen::Current().CanvasScale() && !hasScrolled;
}

bool DeliberateTaps::WasJustCovered(const FingerPress& press, const FingerPress& before) const {
    return ContinuesTapping(press, before) && !before.HasHit(Owner()) && press.time - before.time <= kDeliberatePause;
}

bool DeliberateTaps::IsDeliberate(const FingerPress& press, const FingerPress& before) const {
    return _isAccepted || !ContinuesTapping(press, before) ||
           press.time - std::max(before.time, _changedAt) > kDeliberatePause ||
           (press.time - _changedAt > kMaxIgnoreTime &&
            (!ignoresRapidTaps || press.time - before.time > kRapidTapInterval));
}

bool DeliberateTaps::AcceptsLastPress() {
    DetectChange();
    const FingerPress& press = Screen::Current().events->LastPress();
    const FingerPress& before = Screen::Current().events->PreviousPress();
    if (_changedAt <= press.time) { // otherwise the node changed while the finger was down
        if (WasJustCovered(press, before)) RecordChange(press.time);
        _isAccepted = IsDeliberate(press, before);
    }
    if (_button && !_isAccepted) _button->looksEnabled = false;
    return _isAccepted;
}

// Whether a tap at this time would be accepted. The tap is expected at the place of the last one, or in the middle of
// the node if the last one was outside.
bool DeliberateTaps::IsReadyAt(Duration time) const {
    const Screen& screen = Screen::Current();
    const FingerPress& last = screen.events->LastPress();
    const Box place = Owner().Rectangle();
    const bool isOnIt = place.Contains(screen.ToLocal(Owner(), last.position));
    const FingerPress next{isOnIt ? last.position : screen.ToScreen(Owner(), place.Centre()), time, {}};
    return !WasJustCovered(next, last) && IsDeliberate(next, last);
}

} // namespace

void IgnoreAccidentalTaps(Button& button, std::function<std::string()> meaning) {
    const auto whole = [&button, meaning = std::move(meaning)] {
        return *button.text + '\n' + *button.sprite + '\n' + (meaning ? meaning() : "");
    };
    button.acceptsPress = [&taps = button.Attach<DeliberateTaps>(whole, &button)] { return taps.AcceptsLastPress(); };
}

void IgnoreRapidTaps(Button& button) {
    IgnoreAccidentalTaps(button);
    button.Find<DeliberateTaps>()->ignoresRapidTaps = true;
}

void OnDeliberateTap(Node& node, std::function<void()> listener) {
    node.Pointer().click.Add(
        [&taps = node.Attach<DeliberateTaps>(nullptr), listener = std::move(listener)](const PointerEvent&) {
            if (taps.AcceptsLastPress()) listener();
        });
}

void IgnoreDoubleTaps(Button& button) {
    button.acceptsPress = [&button] {
        const EventSystem& events = *Screen::Current().events;
        const FingerPress &press = events.LastPress(), &before = events.PreviousPress();
        const Duration pause = before.HasHit(button) ? kDoubleTapInterval : kRapidTapInterval;
        return !ContinuesTapping(press, before) || press.time - before.time > pause;
    };
}

void IgnoreSecondTap(Button& button) {
    button.acceptsPress = [&button] {
        const EventSystem& events = *Screen::Current().events;
        const FingerPress& before = events.PreviousPress();
        return !before.HasHit(button) || events.LastPress().time - before.time > kDoubleTapInterval;
    };
}

} // namespace vettle
