// A window is a class with parts. It is opened by its class and with what it shall show:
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
    // What it was opened with. Null when that was something else, or nothing.
    template <class T> const T* Parameter() const { return std::any_cast<T>(&_parameter); }

    void Close();              // this very window, with its animation
    bool TakesBackKey() const; // nothing covers it, and it stays

    bool CatchesTouches() const override { return static_cast<bool>(_closeButton); }

protected:
    // A HUD has no close button. It lets touches through to what lies behind it.
    explicit WindowBase(Need closeButton = Required);

    virtual void OnStateOpening() {} // its parameter is there
    virtual void OnStateOpened() {}  // 0.25 s later
    virtual void OnStateClosing() {} // and it is destroyed as much later
    virtual void Enable() {}         // it is one of the two topmost again
    virtual void Disable() {}        // another one has covered it

    // When it opens and closes, and when another one covers or uncovers it.
    virtual void ShowAnimation();
    virtual void HideAnimation();
    virtual void DoShowWindow() {} // all its parts have begun to appear
    virtual void DoHideWindow() {}

    virtual void OnButtonClose(); // the back key leads here too
    virtual void OnButtonCloseAll();
    void ButtonClick() const; // its sound and what the finger feels

    Scope scope; // ends with the window

private:
    friend class UIService;

    void Open(UIId id, std::any parameter);
    void BeginClosing();
    void SetShown(bool isShown);
    void TakeLastTouches();
    void OnBackButton();
    void TestKeyboard();
    Task<> OpenAsync();
    Task<> ShowAsync();
    Task<> HideAsync();
    std::vector<Handle<Node>> ScaledObjects() const;

    Part<Animator> _animator{this, "animator", Absent};
    Part<Button> _closeButton;
    Part<Button> _closeAllButton{this, "closeAllButton", Absent};
    Links<> _scaledObjects{this, "scaledObjects"}; // appear one after the other
    Setting<bool> _hideElementsPreviousWindow{this, "hideElementsPreviousWindow", true};
    Setting<bool> _isCanCloseKeyboard{this, "isCanCloseKeyboard"}; // with the key Q

    UIId _id = UIId::None;
    UIStateType _currentState = UIStateType::UIStateNone;
    std::any _parameter;
    bool _isShown = false;
    LatestTween _fade;
    Latest _animation;
};

} // namespace vettle
