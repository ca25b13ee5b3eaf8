#pragma once

#include "Platform/Model/Reward.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

std::string DescribeTitle(const LocalizedText& title); // in its first language, for people who look after the inbox

// The contents of a mail.
struct BackendInGameMail : Polymorphic {
    EpochTime createdAt;
    ModelGuid id;

    BackendInGameMail(); // as bytes without both are read: made now, with an id that no other mail has

    virtual std::string Description() const = 0;
    virtual List<Poly<PlayerRewardRoot>> ConsumableRewards() const { return Empty; }
    bool MustBeConsumed() const { return !ConsumableRewards().IsEmpty(); } // before it may be deleted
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
    // Grants the rewards, and marks the mail as consumed. The caller has made sure that it happens once.
    virtual void ConsumeRewards(PlayerModelBase& player) = 0;
    static void Describe(Record<PlayerMailItem>& record);
};

} // namespace vettle
