// Pop-ups that lie hidden in their window until a button, a lesson or code shows them. They look like those of the
// queue and never wait in it: what stands in the window's layout is there at once, as often as it is wanted.
//
//     Part<BoostPopUp> _boost{this, "boost"};
//     _boost->ShowWithTime(left);
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/Robots/ModuleCharacteristics.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

class UISimplePopup : public View {
public:
    UISimplePopup() { _fillsScreen = true; }

    void ShowPopup();
    void HidePopup();

    Event<> onAppeared; // with all its parts
    Event<> onClosed;   // it has gone

protected:
    void OnCreated() override;

private:
    Task<> ShowAsync();
    Task<> HideAsync();
    std::vector<Handle<Node>> ScaledObjects() const;

    Part<Image> _darkPanel{this, "darkPanel"}; // over all that lies behind it
    Part<View> _panel{this, "panel"};
    Part<Button> _closeButton{this, "closeButton", Optional, "panel"};
    Links<> _scaledObjects{this, "scaledObjects"}; // grow in one after the other
    LatestTween _fade;
    Latest _animation;
};

// Can be confirmed once each time that it is shown.
class UIConfirmationPopup : public UISimplePopup {
public:
    Task<bool> AskAsync(); // whether he has confirmed

private:
    void OnCreated() override;

    Part<Label> _question{this, "question", Required, "panel"};
    Part<Button> _confirmButton{this, "confirmButton", Required, "panel"};
    std::optional<Completion<bool>> _answer;
};

class MarketErrorPopup : public UISimplePopup {
private:
    void OnCreated() override;

    Part<Label> _description{this, "description", Required, "panel"};
    Part<Button> _okButton{this, "okButton", Required, "panel"};
};

class BoostPopUp : public UISimplePopup {
public:
    void ShowWithTime(Duration left);

private:
    void OnCreated() override;
    void ShowTime(Duration left);

    Part<Label> _timerText{this, "timerText", Required, "panel"};
};
std::string FormatBoostTime(Duration left); // "45.0s", "2m 5s", "1h 2m"

class RewardModuleInfoPopUp : public UISimplePopup {
public:
    void Initialize(const std::shared_ptr<const ModuleContainer>& module);

private:
    Part<RobotPortrait> _preview{this, "preview", Required, "panel"};
    Part<UIItemModuleCharacteristics> _characteristics{this, "characteristics", Required, "panel"};
};

// Shows the pop-up that its layout names, from the same window: "rulesButton": {"popup": "rules"}.
class OpenPopupButton : public Button {
protected:
    void OnPressed() override;

private:
    Setting<std::string> _popup{this, "popup"};
};

} // namespace vettle
