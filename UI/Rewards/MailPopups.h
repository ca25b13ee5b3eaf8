#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/LocalizedText.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/HeldCurrencies.h"

namespace vettle {

// The rewards of a mail, and the button that claims them. Hidden if there are none.
class MailRewards : public View {
public:
    void Show(const List<Poly<PlayerReward>>& rewards);

    Event<std::vector<CurrencyFlight>> claimed; // raised with the currencies that fly to the bar

private:
    Part<View> _cells{this, "cells"};
    Part<Button> _claimButton{this, "claimButton"};
};

// Both pop-ups return the currencies that fly to the bar when the player claims the rewards. The player already owns
// the rewards.
struct MailPopupPayload {
    LocalizedText mailTitle, mailBody;
    List<Poly<PlayerReward>> rewards = Empty;
};

class MailPopupView : public PopupViewBase<MailPopupPayload, std::vector<CurrencyFlight>> {
private:
    void DoInitialize() override;
    void ExpandBody();

    Setting<float> _wholeBodyHeight{this, "wholeBodyHeight", 500};
    Part<Label> _mailTitle{this, "mailTitle"};
    Part<Label> _mailBody{this, "mailBody"};
    Part<Label> _date{this, "date"};
    Part<Image> _rewardIcon{this, "rewardIcon"};
    Part<MailRewards> _rewardParent{this, "rewardParent"};
    Part<Button> _closeButton{this, "closeButton"};
};

struct MailDailyGiftPopUpPayload {
    int giftType = 0; // the day, counted from 0
    List<Poly<PlayerReward>> rewards = Empty;
};

class MailDailyGiftPopUpView : public PopupViewBase<MailDailyGiftPopUpPayload, std::vector<CurrencyFlight>> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    PartList<Image> _giftIconsDay{this, "giftIconsDay", 7};
    Part<MailRewards> _rewardParent{this, "rewardParent"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
