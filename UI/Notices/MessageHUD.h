#pragma once

#include "Platform/Engine/UI/Label.h"

namespace vettle {

// A line that tells something in passing, one at a time.
class MessageHUD : public View {
public:
    bool IsMessageInProgress() const { return _showing.IsRunning(); }
    void ShowMessage(const std::string& text); // unless there is one
    void Cancel();

private:
    Task<> ShowMessageAsync();

    Part<View> _messageObject{this, "messageObject"};
    Part<Label> _messageText{this, "messageText", Required, "messageObject"};
    Setting<float> _duration{this, "duration", 2}; // seconds
    Running _showing;
};

} // namespace vettle
