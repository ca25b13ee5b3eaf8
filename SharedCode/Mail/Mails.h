#pragma once

#include "Platform/Model/Mail.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerRewardRoot;

VETTLE_ENUM(DailyMailGiftType, FirstDay = 0, SecondDay, ThirdDay, FourthDay, FifthDay, SixthDay, SeventhDay);
VETTLE_ENUM(MailSourceKind, Common = 0, DailyGift, Simple);

struct CommonMail : BackendInGameMail {
    LocalizedText title;
    LocalizedText body;
    List<Poly<PlayerRewardRoot>> attachments;
    bool showRewardScreen = true;

    static void Describe(Record<CommonMail>& record);
};

struct VettlePlayerMailItem : PlayerMailItem {
    static void Describe(Record<VettlePlayerMailItem>& record);
};

struct MailDailyGift : BackendInGameMail {
    DailyMailGiftType day{};
    List<Poly<PlayerRewardRoot>> attachments;
    bool showRewardScreen = true;

    static void Describe(Record<MailDailyGift>& record);
};

} // namespace vettle
