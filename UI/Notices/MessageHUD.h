#pragma once

#include "Platform/Engine/UI/Label.h"

namespace vettle {

// A short message that disappears by itself.
class MessageHUD : public View {
public:
    bool IsMessageInProgress() const { return _showing.IsRunning(); }
    void ShowMessage(const std::string& text); // does nothing while another message is visible
    void Cancel();

private:
    Task<> ShowMessageAsync();

    Part<View> _messageObject{this, "messageObject"};
    Part<Label> _messageText{this, "messageText", Required, "messageObject"};
    Setting<float> _duration{this, "duration", 2}; // in seconds
    Running _showing;
};

} // namespace vettle
