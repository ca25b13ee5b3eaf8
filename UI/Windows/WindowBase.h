// A window is a class with parts. Callers open it by its class and pass a parameter:
//
//     class GreetingWindow : public WindowBase {
//         void OnStateOpening() override { _text->text = Parameter<Greeting>()->text; }
//         Part<Label> _text{this, "text"};
//     };
//
//     Services().ui.OpenWindowWithLoadingScreenAsync<GreetingWindow>({.parameter = Greeting{"Good morning"}});
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/Assets/AssetLoaderService.h"
#include "UI/Windows/UIId.h"

namespace vettle {

enum class UIStateType { UIStateNone, UIStateOpening, UIStateOpened, UIStateClosing, UIStateClosed };

class WindowBase : public View {
public:
    UIId Id() const { return _id; }
    UIStateType GetState() const { return _currentState; }
    // The parameter with which the window was opened. Null if there is none, or if it has another type.
    template <class T> const T* Parameter() const { return std::any_cast<T>(&_parameter); }

    void Close();                   // closes this window with its animation
    bool CanCloseOnBackKey() const; // true if nothing covers the window and it is not closing

    bool CatchesTouches() const override { return static_cast<bool>(_closeButton); }

protected:
    // With `Absent`, the window has no close button and, by default, lets touches through to the scene behind it.
    explicit WindowBase(Need closeButton = Required);

    virtual void OnStateOpening() {} // called when the parameter is set
    virtual void OnStateOpened() {}  // called 0.25 s later
    virtual void OnStateClosing() {} // called when the window starts to close; it is destroyed 0.25 s later
    virtual void Enable() {}         // called when a window closes and this one is among the two topmost
    virtual void Disable() {}        // called when another window has opened above this one

    // Called when the window opens or closes, and when another window covers or uncovers it.
    virtual void ShowAnimation();
    virtual void HideAnimation();
    virtual void DoShowWindow() {} // called when all parts have begun to appear
    virtual void DoHideWindow() {}
    virtual bool FadesOut() const { return true; } // false: stays fully visible until it has closed

    virtual void OnButtonClose(); // also called for the back key
    virtual void OnButtonCloseAll();
    void ButtonClick() const; // plays the button's sound and vibration

    Scope scope; // ends with the window

private:
    friend class UIService;

    void Open(UIId id, std::any parameter);
    void BeginClosing();
    void SetShown(bool isShown);
    void BlockTouchesBelow();
    void OnBackButton();
    void TestKeyboard();
    Task<> OpenAsync();
    Task<> ShowAsync();
    Task<> HideAsync();

    Part<Animator> _animator{this, "animator", Absent};
    Part<Button> _closeButton;
    Part<Button> _closeAllButton{this, "closeAllButton", Absent};
    Links<> _scaledObjects{this, "scaledObjects"}; // appear one after the other
    Setting<bool> _hideElementsPreviousWindow{this, "hideElementsPreviousWindow", true};
    Setting<bool> _isCanCloseKeyboard{this, "isCanCloseKeyboard"}; // the key Q closes the window

    UIId _id = UIId::None;
    UIStateType _currentState = UIStateType::UIStateNone;
    std::any _parameter;
    bool _isShown = false;
    LatestTween _fade;
    Latest _animation;
};

} // namespace vettle
