#pragma once

#include "Features/Start/ConnectionLostPopup.h"
#include "Features/Start/ModalMessageView.h"
#include "Platform/Backend/ConnectionLost.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {

// Says why there is no session, and reconnects where that may help. At most one of its pop-ups is open.
class BackendPresentationPopups : public Service {
public:
    explicit BackendPresentationPopups(std::function<void()> reconnect) : _reconnect(std::move(reconnect)) {}

    void OpenErrorPopup(const ConnectionLost& event);
    void Close();                            // what a new session makes untrue
    void CleanTimer() { _usedAttempts = 1; } // the next countdown is the shortest again

    static int CalculateBackoff(int retryAttempt); // seconds

private:
    Task<> RetryConnectionAsync(std::string reason);
    Task<> AskToPlayHereAsync();
    Task<> WaitForConnectionLostPopupAsync(ConnectionLostPopupModel model);

    const std::function<void()> _reconnect;
    int _usedAttempts = 1;
    Shown<ConnectionLostPopup> _connectionLostPopup;
    Shown<ModalMessageView> _resumingSessionPopup;
    Latest _flow; // of the pop-up about the lost connection
};

} // namespace vettle
