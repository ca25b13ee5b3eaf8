#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/EntityId.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Services/Player/NewsService.h"

namespace vettle {

class BackendClient;
class ITutorialService;
class PopupService;
class ProgressionEventHub;
struct BackendInGameMail;
struct CurrencyFlight;
struct PlayerReward;

// Shows the mails of the inbox one after another. A mail takes effect and leaves the inbox before it is shown, so none
// is lost or shown twice. Where the game ends before he has seen all, the next one shows what it has brought. The
// currency bar tells of the currencies in it when the player has claimed them.
class MailService : public Guide {
public:
    MailService(BackendClient& backend, ProgressionEventHub& hub, ITutorialService& tutorials, PopupService& popups)
        : _backend(backend), _hub(hub), _tutorials(tutorials), _popups(popups) {}

    // No: there is none, no connection, the player is still learning, or he reads them already.
    bool TryShowUnreadMails();
    bool IsShowing() const { return _showing.IsRunning(); } // until what was in the last one has been seen

private:
    struct OpenMail { // it is the player's already, but he has not put it away yet
        EntityId player;
        Poly<BackendInGameMail> mail;
        List<Poly<PlayerReward>> rewards;
        News kept;
    };

    bool OpenNext();
    Task<> ShowMailsAsync();
    List<Poly<PlayerReward>> ApplyMail(const BackendInGameMail& mail);
    // Returns what flies to the currency bar, or nothing when the player has not claimed it.
    template <class TView> Task<std::vector<CurrencyFlight>> OpenAsync(typename TView::PayloadType payload);
    Task<std::vector<CurrencyFlight>> ShowPopupAsync(Poly<BackendInGameMail> mail, List<Poly<PlayerReward>> rewards);

    BackendClient& _backend;
    ProgressionEventHub& _hub;
    ITutorialService& _tutorials;
    PopupService& _popups;
    std::optional<OpenMail> _open; // comes again when the game reloads meanwhile
    Running _showing;
};

void EnterMails(NewsService& news);

} // namespace vettle
