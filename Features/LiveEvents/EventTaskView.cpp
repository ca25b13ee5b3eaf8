#include "Features/LiveEvents/EventTaskView.h"

#include "Services/StaticData/LookData.h"
#include "Services/Texts/Amounts.h"
#include "UI/Rewards/ItemInfo.h"

namespace vettle {

void EventTaskView::ShowPoints(const CurrencyStaticData& look, int amount, bool isReceived) {
    _pointsText->text = FormattedAmount(amount);
    _pointsIcon->sprite = look.sprite.String();
    const auto points = std::make_shared<ItemViewModel>(
        ItemViewModel{.item = CountedItem{&look, amount},
                      .claimState = isReceived ? RewardClaimState::Claimed : RewardClaimState::Idle});
    _pointsButton->OnClick([group = std::make_shared<const ItemInfoGroup>(1, points)] { ShowItemInfo(group, 0); });
}

} // namespace vettle
