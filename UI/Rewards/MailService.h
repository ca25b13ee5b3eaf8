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

// Shows the mails of the inbox one after the other. A mail takes effect and leaves the inbox before it is shown, so no
// mail is lost or granted twice. It stays in the news until the player has read it and seen its rewards. If the game
// ends before that, the mail is shown again after the next start. The currency bar counts the currencies when the
// player claims them.
class MailService : public Guide {
public:
    MailService(BackendClient& backend, ProgressionEventHub& hub, ITutorialService& tutorials)
        : _backend(backend), _hub(hub), _tutorials(tutorials) {}

    // Returns false if there is no mail or no connection, if the lessons are not completed, or if mails are already
    // being shown.
    bool TryShowUnreadMails();
    // true until the player has seen the rewards of the last mail
    bool IsShowing() const { return _showing.IsRunning(); }

private:
    std::optional<News> TakeNextMail();
    Task<> ShowMailsAsync(News first);
    List<Poly<PlayerReward>> ApplyMail(const BackendInGameMail& mail);

    BackendClient& _backend;
    ProgressionEventHub& _hub;
    ITutorialService& _tutorials;
    Running _showing;
};

void RegisterMailPresenter(NewsService& news);

} // namespace vettle
