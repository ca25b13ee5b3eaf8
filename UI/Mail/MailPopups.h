#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/LocalizedText.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Widgets/RewardCell.h"

namespace vettle {

struct MailPopupPayload {
    LocalizedText mailTitle, mailBody;
    List<Poly<PlayerReward>> rewards = Empty; // granted already
};

class MailPopupView : public PopupViewBase<MailPopupPayload> {
private:
    void DoInitialize() override;

    Part<Label> _mailTitle{this, "mailTitle"};
    Part<Label> _mailBody{this, "mailBody"};
    Part<Label> _date{this, "date"};
    Part<Image> _rewardIcon{this, "rewardIcon"};
    Part<View> _rewardParent{this, "rewardParent"};
    Part<Button> _claimButton{this, "claimButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

struct MailDailyGiftPopUpPayload {
    int giftType = 0; // the day, from 0
};

class MailDailyGiftPopUpView : public PopupViewBase<MailDailyGiftPopUpPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    PartList<Image> _giftIconsDay{this, "giftIconsDay", 7};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
