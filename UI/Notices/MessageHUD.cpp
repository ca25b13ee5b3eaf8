#include "UI/Notices/MessageHUD.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Timelines.h"

namespace vettle {

void MessageHUD::ShowMessage(const std::string& text) {
    if (IsMessageInProgress()) return;
    _messageText->text = text;
    _showing = Running(ShowMessageAsync());
}

void MessageHUD::Cancel() {
    _showing.End();
    _messageObject->SetActive(false);
}

Task<> MessageHUD::ShowMessageAsync() {
    _messageObject->SetActive(true);
    Play(MotionOf(*this, "MessageAppears"));
    co_await Delay(Seconds(_duration));
    _messageObject->SetActive(false);
}

} // namespace vettle
