#pragma once

#include "Platform/Model/Mail.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerReward;

VETTLE_ENUM(DailyMailGiftType, FirstDay = 0, SecondDay, ThirdDay, FourthDay, FifthDay, SixthDay, SeventhDay);
// For analytics: the class of the mail that gave a reward.
VETTLE_ENUM(MailSourceKind, Common = 0, DailyGift, Simple);

struct MailRewardsConsumedMessage {
    ModelGuid mailId;
    List<Poly<PlayerReward>> rewards; // as granted: blueprints may have become modules
};

struct CommonMail : BackendInGameMail {
    LocalizedText title;
    LocalizedText body;
    List<Poly<PlayerRewardRoot>> attachments;
    bool showRewardScreen = true;

    std::string Description() const override { return DescribeTitle(title); }
    List<Poly<PlayerRewardRoot>> ConsumableRewards() const override { return attachments; }
    static void Describe(Record<CommonMail>& record);
};

struct MailDailyGift : BackendInGameMail {
    DailyMailGiftType day{};
    List<Poly<PlayerRewardRoot>> attachments;
    bool showRewardScreen = true;

    std::string Description() const override { return ToName(day); }
    List<Poly<PlayerRewardRoot>> ConsumableRewards() const override { return attachments; }
    static void Describe(Record<MailDailyGift>& record);
};

struct VettlePlayerMailItem : PlayerMailItem {
    void ConsumeRewards(PlayerModelBase& player) override;
    static void Describe(Record<VettlePlayerMailItem>& record);
};

Poly<PlayerMailItem> MakePlayerMailItem(Poly<BackendInGameMail> contents, EpochTime sentAt);

} // namespace vettle
