#include "Features/Workshop/ChangeUserNamePopUp.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerNameRules.h"
#include "SharedCode/Player/PlayerRequests.h"
#include "UI/Controls/Translate.h"

namespace vettle {

constexpr Duration kReplyTimeout = std::chrono::seconds(5);

bool ChangeUserNamePopUp::IsValidUserName(std::string_view name) {
    const auto isLatin = [](char letter) {
        return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
    };
    return std::ssize(name) <= maxLength && std::ranges::all_of(name, isLatin) && ValidatePlayerName(name);
}

void ChangeUserNamePopUp::DoInitialize() {
    _inputField->characterLimit = maxLength;
    _inputField->placeholder = Translate("player_text_your_name");
    _errorText->text = "";
    _inputField->changed.Add([this](const std::string&) {
        _errorText->text = "";
        _changeNameButton->interactable = _cancelButton->interactable;
    });
    _inputField->selected.Add([this] { MakeRoomForKeyboard(); });
    _inputField->submitted.Add([this] {
        if (_changeNameButton->CanBePressed()) _changeNameButton->Click();
    });
    _changeNameButton->OnClick([this] { ChangeNameAsync(); });
    CloseOn(*_cancelButton);
}

Task<> ChangeUserNamePopUp::DoShowFirstTimeAnimationAsync() {
    co_await PopupViewBase::DoShowFirstTimeAnimationAsync();
    co_await EndOfFrame(); // the pop-up gets its size in this frame
    _inputField->Select(); // otherwise typed letters would be shortcuts
}

Task<> ChangeUserNamePopUp::ChangeNameAsync() {
    const Text name = _inputField->Text();
    if (!IsValidUserName(name.View())) {
        const bool isTooShort = std::ssize(name.View()) < kMinPlayerNameLength;
        const bool hasSpace = name.View().find(' ') != std::string_view::npos;
        ShowError(hasSpace     ? "player_text_name_space"
                  : isTooShort ? "player_text_name_too_short"
                               : "player_text_name_invalid");
        _changeNameButton->interactable = false; // until the player changes the name
        co_return;
    }
    SetProcessing(true);
    BackendClient& backend = Services().backend;
    PlayerChangeOwnNameWithSourceRequest request;
    request.newName = name;
    request.source = PlayerNameSource::ManualByAdmin; // no sign-in replaces a name from this source, on any device
    backend.Connection().Send(Poly<BackendMessage>(request));
    const auto isRenamed = [&backend, name] { return backend.Player().playerName == name; };
    do {
        try {
            co_await Timeout(Until(isRenamed), kReplyTimeout);
        } catch (const TimedOut&) {
        }
    } while (!isRenamed() && !backend.Connection().IsConnected()); // the next session may bring the new name
    if (!isRenamed()) {
        ShowError("player_text_name_refused");
        co_return;
    }
    CloseWithResultAsync();
}

void ChangeUserNamePopUp::ShowError(const char* key) {
    _errorText->text = Translate(key);
    SetProcessing(false);
    _inputField->Select(); // the tap on the button has closed the keyboard
}

void ChangeUserNamePopUp::SetProcessing(bool isProcessing) {
    _cancelButton->interactable = _changeNameButton->interactable = !isProcessing;
}

void ChangeUserNamePopUp::MakeRoomForKeyboard() {
    const float keyboard = Services().engine.input.keyboardHeight / Services().engine.screen.CanvasScale();
    const float below = (Size().y - _panel->Size().y) / 2;
    Play(MoveAxis(*_panel, _panel->anchoredPosition, &Vector3::y, std::max(0.0f, keyboard - below), Seconds(0.5)));
}

} // namespace vettle
