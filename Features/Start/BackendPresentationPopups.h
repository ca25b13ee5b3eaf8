#pragma once

#include "Features/Start/ConnectionLostPopup.h"
#include "Features/Start/ModalMessageView.h"
#include "Platform/Backend/ConnectionLost.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {

// Tells the player why there is no session, and reconnects if that may help. At most one of its pop-ups is open.
class BackendPresentationPopups : public Service {
public:
    explicit BackendPresentationPopups(std::function<void()> reconnect) : _reconnect(std::move(reconnect)) {}

    void OpenErrorPopup(const ConnectionLost& event);
    void Close();                            // call it when there is a session again
    void CleanTimer() { _usedAttempts = 1; } // the next countdown is the shortest one again

    static int CalculateBackoff(int retryAttempt); // in seconds

private:
    Task<> RetryConnectionAsync(std::string reason);
    Task<> AskToPlayHereAsync();
    Task<> WaitForConnectionLostPopupAsync(ConnectionLostPopupModel model);

    const std::function<void()> _reconnect;
    int _usedAttempts = 1;
    OwnedView<ConnectionLostPopup> _connectionLostPopup;
    OwnedView<ModalMessageView> _resumingSessionPopup;
    Latest _flow; // of the pop-up about the lost connection
};

} // namespace vettle
