#pragma once

#include "Platform/Model/Reward.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

std::string DescribeTitle(const LocalizedText& title); // the title in its first language, for operators

// The contents of a mail.
struct BackendInGameMail : Polymorphic {
    EpochTime createdAt;
    ModelGuid id;

    BackendInGameMail(); // sets the current time and a unique id, in case saved data has neither

    virtual std::string Description() const = 0;
    virtual List<Poly<PlayerRewardRoot>> ConsumableRewards() const { return Empty; }
    // The player must take the rewards before the mail can be deleted.
    bool MustBeConsumed() const { return !ConsumableRewards().IsEmpty(); }
    static void Describe(Record<BackendInGameMail>& record);
};

struct SimplePlayerMail : BackendInGameMail {
    LocalizedText title;
    LocalizedText body;
    List<Poly<PlayerRewardRoot>> attachments;

    std::string Description() const override { return DescribeTitle(title); }
    List<Poly<PlayerRewardRoot>> ConsumableRewards() const override { return attachments; }
    static void Describe(Record<SimplePlayerMail>& record);
};

// A mail in a player's inbox.
struct PlayerMailItem : Polymorphic {
    Poly<BackendInGameMail> contents;
    EpochTime sentAt;
    bool hasBeenConsumed = false;
    EpochTime consumedAt;
    bool isRead = false;
    EpochTime readAt;

    ModelGuid Id() const { return contents ? contents->id : ModelGuid(); }
    // Grants the rewards and marks the mail as consumed. The caller must ensure that this happens only once.
    virtual void ConsumeRewards(PlayerModelBase& player) = 0;
    static void Describe(Record<PlayerMailItem>& record);
};

} // namespace vettle
