#pragma once

#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/Input.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class EventSystem;
class UpdateService;

// Marks the dimmed panel behind a window.
struct IDarkPanel {
    virtual ~IDarkPanel() = default;
};

// The state of the first touch and the back key, for screens that need more than button clicks.
class MobileInput : public Service, public IResettable {
public:
    MobileInput(UpdateService& update, Input& input, EventSystem& eventSystem);

    // The nodes under the pointer, topmost first.
    std::vector<Node*> GetHits() const;
    bool IsPointerOverUI() const; // false on the tutorial's highlight, which lets touches through
    bool IsPointerOverDarkPanel() const;
    // The topmost collider under the pointer, even if a widget covers it; null if there is none.
    Node* GetColliderHit() const;
    template <class T> T* FindComponentUnderPointer() const {
        for (Node* hit : GetHits())
            if (T* component = hit->Find<T>()) return component;
        return nullptr;
    }

    // Only in the frame in which the touch begins.
    bool IsTouchDown() const { return GetInputState() && _input.IsPointerDown(); }
    bool IsTouchUp() const { return GetInputState() && _input.IsPointerUp(); }
    bool IsLongTouch() const { return _longTouchState && _isLongTouch; }
    bool IsDragging() const { return _isDragging; }
    int GetActiveTouchesCount() const { return _input.TouchCount(); }

    Vector3 GetRotationRateUnbiased() const { return _input.gyroscope.unbiasedRate; }
    void SetGyroState(bool isOn) { _input.gyroscope.isOn = isOn; }

    void UpdateInputState(bool isOn); // enables or disables all touches, also for buttons
    bool GetInputState() const { return _state->IsOn(); }
    // Input stays enabled as long as the returned pointer is held. Then the latest `UpdateInputState` applies again.
    std::shared_ptr<const void> OverrideInputBlock();
    void UpdateLongTouchState(bool isOn) { _longTouchState = isOn; }
    bool IsTouchable(const Node& widget) const; // whether a touch at the widget's centre would hit it
    // As long as the returned pointer is held, the back key only raises `onBlockedBackButton`.
    std::shared_ptr<const void> BlockBackKey();
    // While `overlay` is active, the back key calls `close`. If several overlays are active, the latest one to appear
    // is closed.
    void CloseOnBackKey(Node& overlay, std::function<void()> close);
    void ResetState() override;

    Event<> onBackButton;
    Event<> onBlockedBackButton;
    // Closes the open hint and returns true, or returns false if none is open. The back key calls this first.
    std::function<bool()> closeHint;

private:
    struct State {
        EventSystem& eventSystem;
        bool isOn = true;
        int overrides = 0; // the number of active overrides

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

// Whether one of the nodes belongs to an overlay canvas.
bool IsOverlayCanvasHit(const std::vector<Node*>& hits);

} // namespace vettle
