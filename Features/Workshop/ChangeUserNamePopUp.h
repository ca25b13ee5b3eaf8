#pragma once

#include "Platform/Engine/UI/InputField.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/Controls/ButtonAudioClicker.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

// Stays open until the server has accepted the new name, or the player cancels.
class ChangeUserNamePopUp : public PopupViewBase<> {
public:
    static constexpr int maxLength = 15;
    static bool IsValidUserName(std::string_view name);

private:
    void DoInitialize() override;
    Task<> DoShowFirstTimeAnimationAsync() override;
    Task<> ChangeNameAsync();
    void ShowError(const char* key);
    void SetProcessing(bool isProcessing); // the player can't cancel while the server checks the name
    void MakeRoomForKeyboard();

    Part<View> _panel{this, "panel"};
    Part<InputField> _inputField{this, "inputField", Required, "panel"};
    Part<Label> _errorText{this, "errorText", Required, "panel"};
    Part<Button> _cancelButton{this, "cancelButton", Required, "panel"};
    Part<ButtonAudioClicker> _changeNameButton{this, "changeNameButton", Required, "panel"};
};

} // namespace vettle
