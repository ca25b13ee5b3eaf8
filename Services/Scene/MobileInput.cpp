#include "Services/Scene/MobileInput.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Values/List.h"
#include "Services/Scene/UpdateService.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

constexpr float kDragDistance = 10; // in pixels

namespace {
class AppearanceRecorder : public Attachment {
public:
    AppearanceRecorder(Node& node, std::shared_ptr<Duration> time) : Attachment(node), _time(std::move(time)) {}

private:
    void OnEnabled() override { *_time = RealNow(); }

    const std::shared_ptr<Duration> _time;
};
} // namespace

MobileInput::MobileInput(UpdateService& update, Input& input, EventSystem& eventSystem)
    : _input(input), _eventSystem(eventSystem), _state(std::make_shared<State>(State{eventSystem})) {
    update.onInput.Add<&MobileInput::Update>(*this);
}

std::vector<Node*> MobileInput::GetHits() const { return _eventSystem.RayCast(_input.PointerPosition()); }

bool MobileInput::IsPointerOverUI() const {
    const std::vector<Node*> hits = GetHits();
    return !hits.empty() && !HasItem(hits, GameConfig::TutorialHighlightMaskTag, &Node::tag);
}

bool MobileInput::IsPointerOverDarkPanel() const {
    const std::vector<Node*> hits = GetHits();
    return !hits.empty() && hits.front()->Find<IDarkPanel>();
}

Node* MobileInput::GetColliderHit() const {
    const std::vector<Node*> hits = Screen::Current().CollidersAt(_input.PointerPosition());
    return hits.empty() ? nullptr : hits.front();
}

bool MobileInput::IsTouchable(const Node& widget) const {
    const std::vector<Node*> hits =
        _eventSystem.RayCast(Screen::Current().ToScreen(widget, widget.Rectangle().Centre()));
    return !hits.empty() && (hits.front() == &widget || hits.front()->IsBelow(widget));
}

void MobileInput::State::Apply() const { eventSystem.enabled = IsOn(); }

void MobileInput::UpdateInputState(bool isOn) {
    _state->isOn = isOn;
    _state->Apply();
}

std::shared_ptr<const void> MobileInput::OverrideInputBlock() {
    ++_state->overrides;
    _state->Apply();
    return {_state.get(), [state = std::weak_ptr(_state)](const void*) {
                const auto left = state.lock();
                if (!left) return;
                --left->overrides;
                left->Apply();
            }};
}

void MobileInput::ResetState() {
    UpdateInputState(true);
    _longTouchState = true;
    _blockedBack.reset();
}

std::shared_ptr<const void> MobileInput::BlockBackKey() {
    std::shared_ptr<const void> block = _blockedBack.lock();
    if (!block) _blockedBack = block = std::make_shared<int>();
    return block;
}

void MobileInput::CloseOnBackKey(Node& overlay, std::function<void()> close) {
    std::erase_if(_overlays, [](const Overlay& other) { return !other.node; });
    auto shownAt = std::make_shared<Duration>(RealNow());
    overlay.Attach<AppearanceRecorder>(shownAt);
    _overlays.push_back({overlay, std::move(shownAt), std::move(close)});
}

bool MobileInput::CloseOverlay() {
    const Overlay* last = nullptr;
    for (const Overlay& overlay : _overlays)
        if (overlay.node && overlay.node->IsActive() && (!last || *overlay.shownAt >= *last->shownAt)) last = &overlay;
    if (!last) return false;
    const std::function<void()> close = last->close; // a copy, because it may add another overlay
    close();
    return true;
}

void MobileInput::Update() {
    if (_input.IsKeyDown(Key::Back)) {
        if (!_blockedBack.expired())
            onBlockedBackButton.Raise();
        else if (!(closeHint && closeHint()) && !CloseOverlay())
            onBackButton.Raise();
    }
    if (_input.IsPointerDown()) {
        _totalDownTime = 0;
        _isLongTouch = _isDragging = false;
        _initialPointerPosition = _input.PointerPosition();
    } else if (_isLongTouch) {
        if (_input.IsPointerUp()) _isLongTouch = _isDragging = false;
    } else if (_input.IsPointerHeld()) {
        _totalDownTime += Loop::Current().clocks.Delta(Clock::Real); // also in a sped-up battle
        _isLongTouch = _totalDownTime >= GameConfig::LongPressDuration;
    }
    // A drag ends with the next press, not with the release, so it can still be detected in the frame of the release.
    if ((_input.PointerPosition() - _initialPointerPosition).Length() > kDragDistance) _isDragging = true;
}

bool IsOverlayCanvasHit(const std::vector<Node*>& hits) {
    return std::ranges::any_of(hits, [](const Node* hit) {
        const Canvas* canvas = Canvas::Nearest(*hit);
        return canvas && canvas->mode == CanvasMode::Overlay;
    });
}

} // namespace vettle
