#pragma once

#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/Input.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class EventSystem;
class UpdateService;

// The dimmed panel behind a window is found by this.
struct IDarkPanel {
    virtual ~IDarkPanel() = default;
};

// What the first touch and the back key do, for the game and for screens that want more than a button's click.
class MobileInput : public Service, public IResettable {
public:
    MobileInput(UpdateService& update, Input& input, EventSystem& eventSystem);

    // What lies under the pointer, topmost first.
    std::vector<Node*> GetHits() const;
    bool IsPointerOverUI() const; // the tutorial's highlight lets touches through
    bool IsPointerOverDarkPanel() const;
    Node* GetColliderHit() const; // the topmost of the world there, whatever widget lies before it; may be null
    template <class T> T* FindComponentUnderPointer() const {
        for (Node* hit : GetHits())
            if (T* component = hit->Find<T>()) return component;
        return nullptr;
    }

    bool IsTouchDown() const { return GetInputState() && _input.IsPointerDown(); } // in this frame
    bool IsTouchUp() const { return GetInputState() && _input.IsPointerUp(); }
    bool IsLongTouch() const { return _longTouchState && _isLongTouch; }
    bool IsDragging() const { return _isDragging; }
    int GetActiveTouchesCount() const { return _input.TouchCount(); }

    Vector3 GetRotationRateUnbiased() const { return _input.gyroscope.unbiasedRate; }
    void SetGyroState(bool isOn) { _input.gyroscope.isOn = isOn; }

    void UpdateInputState(bool isOn); // of all touches, those of buttons too
    bool GetInputState() const { return _state->IsOn(); }
    // Input is on as long as the returned pointer is held. Then the latest `UpdateInputState` applies again.
    std::shared_ptr<const void> OverrideInputBlock();
    void UpdateLongTouchState(bool isOn) { _longTouchState = isOn; }
    bool IsInReach(const Node& widget) const; // a finger on its middle would touch it
    // For as long as somebody holds this, the back key does nothing but press what a pop-up has for it.
    std::shared_ptr<const void> BlockBackKey();
    // What lies over a window takes the back key while it is seen, and of several the one that has come last.
    void CloseOnBackKey(Node& overlay, std::function<void()> close);
    void ResetState() override;

    Event<> onBackButton;
    Event<> onBlockedBackButton;
    std::function<bool()> closeHint; // one that is open takes the back key before all others

private:
    struct State {
        EventSystem& eventSystem;
        bool isOn = true;
        int overrides = 0; // how many are held

        bool IsOn() const { return isOn || overrides > 0; }
        void Apply() const;
    };

    void Update();
    bool CloseOverlay();

    Input& _input;
    EventSystem& _eventSystem;
    const std::shared_ptr<State> _state;
    bool _longTouchState = true;
    std::weak_ptr<const void> _blockedBack;
    struct Overlay {
        Handle<Node> node;
        std::shared_ptr<Duration> shownAt;
        std::function<void()> close;
    };
    std::vector<Overlay> _overlays;
    bool _isLongTouch = false;
    bool _isDragging = false;
    float _totalDownTime = 0;
    Vector2 _initialPointerPosition;
};

// One of them lies on a canvas that stands over the game.
bool IsOverlayCanvasHit(const std::vector<Node*>& hits);

} // namespace vettle
