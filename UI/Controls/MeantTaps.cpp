#include "UI/Controls/MeantTaps.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {
namespace {

constexpr Duration kRest = Seconds(1.5);   // of the finger, after the change: he reads it meanwhile
constexpr Duration kPatience = Seconds(3); // from the change on: by then he has seen it
constexpr Duration kHurry = Seconds(0.7);  // between two taps: whoever is as fast as that looks at nothing
constexpr float kFingerWidth = 100;        // of the canvas
constexpr float kStep = 20;                // less is no move: buttons breathe

Duration RealNow() { return Loop::Current().clocks.Now(Clock::Real); }

class MeantTaps : public Attachment {
public:
    MeantTaps(Node& node, std::function<std::string()> meaning) : Attachment(node), _meaning(std::move(meaning)) {}

    bool IsMeant();
    bool wantsCalm = false;

private:
    // Whoever hides all and shows it again within a frame has changed nothing.
    void OnDisabled() override { _leftAt = RealNow(); }
    void OnEnabled() override {
        if (RealNow() != _leftAt) Change(RealNow());
    }
    void OnUpdate() override { LookForChange(); }
    void LookForChange();
    void Change(Duration at) {
        _changedAt = at;
        _isKnown = false;
    }

    const std::function<std::string()> _meaning;
    std::string _seenMeaning;
    Vector2 _seenPlace;
    Duration _leftAt = Seconds(-1);
    Duration _changedAt = RealNow();
    bool _isKnown = false; // he has pressed it since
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

bool MeantTaps::IsMeant() {
    LookForChange();
    const Screen& screen = Screen::Current();
    const FingerPress& press = screen.events->LastPress();
    const FingerPress& before = screen.events->PressBefore();
    if (_changedAt > press.time) return false; // under the finger
    const bool isSamePlace = (press.position - before.position).Length() < kFingerWidth * screen.CanvasScale();
    const bool goesOn = isSamePlace && !before.isDrag;
    const Node* const hit = before.hit.Get();
    const bool wasCovered = hit != &Owner() && !(hit && hit->IsBelow(Owner()));
    if (goesOn && wasCovered && press.time - before.time <= kRest) Change(press.time);
    _isKnown = _isKnown || !goesOn || press.time - std::max(before.time, _changedAt) > kRest ||
               (press.time - _changedAt > kPatience && (!wantsCalm || press.time - before.time > kHurry));
    return _isKnown;
}

} // namespace

void TakeOnlyMeantTaps(Button& button, std::function<std::string()> meaning) {
    const auto whole = [&button, meaning = std::move(meaning)] {
        return *button.text + '\n' + *button.sprite + '\n' + (meaning ? meaning() : "");
    };
    button.takesFinger = [&taps = button.Attach<MeantTaps>(whole)] { return taps.IsMeant(); };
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
