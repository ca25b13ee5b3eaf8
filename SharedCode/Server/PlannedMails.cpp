#include "SharedCode/Server/PlannedMails.h"

#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Server/OperationsPlan.h"

namespace vettle {

static Poly<BackendInGameMail> ContentsOf(const PlannedMail& planned) {
    List<Poly<PlayerRewardRoot>> attachments = Empty;
    for (const Poly<PlayerReward>& reward : planned.attachments) attachments.Add(Poly<PlayerRewardRoot>(reward));
    if (planned.day) {
        MailDailyGift gift;
        gift.day = static_cast<DailyMailGiftType>(*planned.day);
        gift.attachments = std::move(attachments);
        gift.showRewardScreen = planned.showRewardScreen;
        return gift;
    }
    CommonMail mail;
    mail.title = planned.title;
    mail.body = planned.body;
    mail.attachments = std::move(attachments);
    mail.showRewardScreen = planned.showRewardScreen;
    return mail;
}

void PlannedMails::Update(ServerContext& context) {
    PlayerModel& player = AsPlayer(context.Player());
    for (const PlannedMail& planned : _plan->mails) {
        if (player.receivedBroadcastIds.Contains(planned.mailId) || !IsInAny(planned.segments, player)) continue;
        if (planned.day && player.Stats().totalActiveDays != *planned.day + 1) continue;
        player.receivedBroadcastIds.Add(planned.mailId); // only the server's copy has this list
        Poly<BackendInGameMail> contents = ContentsOf(planned);
        contents->createdAt = context.Now();
        contents->id = {static_cast<std::uint64_t>(context.Now().milliseconds),
                        static_cast<std::uint64_t>(planned.mailId)}; // unique, because each mail is sent once
        DeliverMailAction deliver;
        deliver.item = MakePlayerMailItem(std::move(contents), context.Now());
        context.Issue(Poly<PlayerActionRoot>(deliver));
    }
}

} // namespace vettle
