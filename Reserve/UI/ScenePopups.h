// Pop-ups in the layout of a window: see `UISimplePopup`.
#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/UISimplePopup.h"
#include "UI/Robots/ModuleCharacteristics.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A question that can be confirmed once each time it is shown.
class UIConfirmationPopup : public UISimplePopup {
public:
    Task<bool> AskAsync(); // true if the player has confirmed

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

// Opens the pop-up that its layout names, in the same window: "rulesButton": {"popup": "rules"}.
class OpenPopupButton : public Button {
protected:
    void OnPressed() override;

private:
    Setting<std::string> _popup{this, "popup"};
};

} // namespace vettle
