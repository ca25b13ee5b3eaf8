#include "UI/Robots/RobotSetInfoWidgetView.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/ItemInfo.h"

namespace vettle {

void RobotSetInfoWidgetView::OnCreated() {
    _infoButton->OnClick([this] {
        if (_itemInfoGroup) ShowItemInfo(_itemInfoGroup, 0);
    });
}

void RobotSetInfoWidgetView::SetData(const ModulesSetWidgetData& set, const RobotContainer& preview,
                                     std::shared_ptr<const ItemInfoGroup> group) {
    _itemInfoGroup = std::move(group);
    _elementTypeSprite->UpdateElementSprite(set.element);
    _powerText->text = FormattedAmount(preview.GetTotalPower());
    _rarityText->text = Translate(GetRarityLocalizedKey(set.rarity));
    const auto* const look = StaticData().rarities->Find(set.rarity);
    if (look)
        _rarityText->color = look->rarityBaseColor.ToColor();
    else
        LogError(Format("[RobotSetInfoWidget] No rarity static data for {0} in {1}", set.rarity, "RaritiesStaticData"));
}

} // namespace vettle
