#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Services/Player/NewsService.h"

namespace vettle {

class BackendClient;
class ITutorialService;
class ProgressionEventHub;
struct BackendInGameMail;
struct PlayerReward;

// Shows the mails of the inbox one after another. A mail takes effect and leaves the inbox before it is shown, so none
// is lost or granted twice. It is news until he has read it and seen what it has brought: where the game ends before,
// the next one shows it again. The currency bar tells of the currencies in it when the player has claimed them.
class MailService : public Guide {
public:
    MailService(BackendClient& backend, ProgressionEventHub& hub, ITutorialService& tutorials)
        : _backend(backend), _hub(hub), _tutorials(tutorials) {}

    // No: there is none, no connection, the player is still learning, or he reads them already.
    bool TryShowUnreadMails();
    bool IsShowing() const { return _showing.IsRunning(); } // until what was in the last one has been seen

private:
    std::optional<News> OpenNext();
    Task<> ShowMailsAsync(News first);
    List<Poly<PlayerReward>> ApplyMail(const BackendInGameMail& mail);

    BackendClient& _backend;
    ProgressionEventHub& _hub;
    ITutorialService& _tutorials;
    Running _showing;
};

void EnterMails(NewsService& news);

} // namespace vettle
