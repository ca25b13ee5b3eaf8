#include "Platform/Engine/UI/ScrollView.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {
namespace {

constexpr float kRemainingSpeed = 0.135f; // share of the speed that remains after one second
constexpr float kMinSpeed = 20;           // units per second
constexpr float kFastSpeed = 300;         // too fast to hit a button
constexpr float kAveragingTime = 0.025f;  // seconds over which the finger's speed is averaged
constexpr float kMinFlickTime = 0.1f;     // seconds; a flick within one frame counts as at least this long
constexpr float kWheelStep = 120;         // units for one step of the wheel
constexpr float kBarWidth = 8;
constexpr float kMinBarLength = 60;
constexpr float kMaxScreenShare = 0.8f; // maximum share of the screen's height, for a view without a layout

ScrollView* FindSurroundingList(const ScrollView& list) { return list.Parent()->FindAbove<ScrollView>(); }

// Returns the movement for a turn of the mouse wheel. Most wheels only turn up and down. If no list can move in that
// direction, the wheel moves horizontal lists instead.
Vector2 GetWheelMovement(const ScrollView& over, Vector2 turn) {
    const Vector2 distance = turn * -kWheelStep;
    for (const ScrollView* list = &over; list; list = FindSurroundingList(*list))
        if (list->vertical && list->Content().Size().y > list->Viewport().Size().y) return distance;
    return {distance.x - distance.y, 0};
}

} // namespace

// Continues the movement after the finger has left.
class ScrollView::Glide : public Attachment {
public:
    Glide(Node& node, ScrollView& view) : Attachment(node), _view(view) {}

private:
    void OnUpdate() override {
        const float passed = Loop::Current().clocks.Delta(Clock::Real);
        if (IsTouched()) _view.Stop();
        const Vector2 pulled = passed > 0 ? std::exchange(_view._pulled, {}) : Vector2();
        if (_view._isHeld && passed > 0) { // a finger that rests throws nothing
            const float old = std::exp(-passed / kAveragingTime);
            _view._velocity = _view._velocity * old + pulled * ((1 - old) / passed);
        } else if (_view._velocity == Vector2()) { // a quick finger can come and go within one slow frame
            _view._velocity = pulled * (1 / std::max(passed, kMinFlickTime));
        }
        _view.Pointer().isMovingFast = _view._velocity.Length() > kFastSpeed;
        if (_view._isHeld || _view._velocity == Vector2() || passed <= 0) return;
        _view.MoveBy(_view._velocity * passed);
        _view._velocity = _view._velocity * std::pow(kRemainingSpeed, passed);
        if (_view._velocity.Length() < kMinSpeed) _view.Stop();
    }

    // Whether a finger has just touched the list or anything in it, such as a button.
    bool IsTouched() const {
        const FingerPress& press = Screen::Current().events->LastPress();
        return press.time == RealNow() && press.HasHit(_view);
    }

    ScrollView& _view;
};

// Moves the content back into view after it has become shorter.
class ScrollView::ResizeListener : public Attachment {
public:
    using Attachment::Attachment;

private:
    void OnResized() override {
        ScrollView* const view = Owner().FindAbove<ScrollView>();
        if (view && (view == &Owner() || &view->Content() == &Owner())) view->KeepInside();
    }
};

ScrollViewport::ScrollViewport() {
    Stretch();
    clipsChildren = true;
}

ScrollContent::ScrollContent() {
    pivot = Vector2{0, 1};
    anchorMin = Vector2{0, 1};
    anchorMax = Vector2{1, 1};
    LayoutGroup& column = Attach<LayoutGroup>(Arrange::Column);
    column.fitsHeight = true;
    column.stretches = true;
}

ScrollView::ScrollView() {
    _placesParts = true;
    Attach<Glide>(*this);
    Attach<ResizeListener>();
    Pointer().dragBegun.Add([this](const PointerEvent&) {
        _isHeld = true;
        _pulled = {};
        Stop();
    });
    Pointer().dragged.Add([this](const PointerEvent& event) {
        const Vector2 distance = event.step * (1 / Screen::Current().CanvasScale());
        Follow(distance);
        _pulled = _pulled + distance;
    });
    Pointer().dragEnded.Add([this](const PointerEvent&) { _isHeld = false; });
    Pointer().down.Add([this](const PointerEvent&) { Stop(); });
    Pointer().scrolled.Add([this](const PointerEvent& event) { Follow(GetWheelMovement(*this, event.step)); });
}

void ScrollView::OnBuilt() {
    _content->Attach<ResizeListener>();
    if (vertical || !horizontal) return;
    Content().anchorMin = Vector2{0, 0};
    Content().anchorMax = Vector2{0, 1};
    LayoutGroup& row = *Content().GetLayoutGroup();
    row.arrange = Arrange::Row;
    row.fitsWidth = true;
    row.fitsHeight = false;
}

Vector2 ScrollView::Overhang() const {
    const Vector2 more = Content().Size() - Viewport().Size();
    return {std::max(0.0f, more.x), std::max(0.0f, more.y)};
}

Vector2 ScrollView::MoveBy(Vector2 distance) {
    const Vector2 overhang = Overhang();
    const Vector3 before = Content().anchoredPosition;
    const Vector2 wanted = Vector2(before) + distance;
    const Vector2 after{horizontal ? std::clamp(wanted.x, -overhang.x, 0.0f) : before.x,
                        vertical ? std::clamp(wanted.y, 0.0f, overhang.y) : before.y};
    if (after == Vector2(before)) {
        Stop();
    } else {
        Content().anchoredPosition = Vector3(after, before.z);
        moved.Raise(NormalizedPosition());
    }
    return wanted - after;
}

// Passes the rest of the movement to the surrounding list when this one has reached its end.
void ScrollView::Follow(Vector2 distance) {
    if (!enabled) return;
    ScrollView* const around = FindSurroundingList(*this);
    const Vector2 left = MoveBy(distance);
    if (around && left != Vector2()) around->Follow(left);
}

void ScrollView::KeepInside() {
    const Vector2 velocity = _velocity;
    MoveBy({});
    _velocity = velocity;
}

Vector2 ScrollView::NormalizedPosition() const {
    const Vector2 overhang = Overhang();
    const Vector3 position = Content().anchoredPosition;
    return {overhang.x > 0 ? -position.x / overhang.x : 0, overhang.y > 0 ? 1 - position.y / overhang.y : 1};
}

void ScrollView::SetNormalizedPosition(Vector2 position) {
    const Vector2 overhang = Overhang();
    MoveBy(Vector2{-position.x * overhang.x, (1 - position.y) * overhang.y} -
           Vector2(Content().anchoredPosition.Get()));
}

void ScrollView::Draw(Brush& brush) {
    const float overhang = Overhang().y;
    if (!showsBar || !vertical || overhang <= 0) return;
    const Box around = Rectangle();
    const float length = std::max(kMinBarLength, around.Size().y * around.Size().y / (around.Size().y + overhang));
    const float top = around.max.y - (around.Size().y - length) * (1 - NormalizedPosition().y);
    const Vector2 corner{around.max.x + kBarWidth, top - length};
    brush.FillBox({corner, corner + Vector2{kBarWidth, length}}, kBarWidth, brush.GetLook().GetColor("plateLight"));
}

// Returns the size of the content, limited by the screen.
Vector2 ScrollView::PreferredSize(float maxWidth) {
    const Vector2 content = SizeInLayout(Content(), maxWidth);
    return {content.x, std::min(content.y, Screen::Current().CanvasSize().y * kMaxScreenShare)};
}

bool ScrollView::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "horizontal")
        horizontal = value.IsTrue();
    else if (name == "vertical")
        vertical = value.IsTrue();
    else if (name == "showsBar")
        showsBar = value.IsTrue();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
