#pragma once

#include "Platform/Engine/UI/Button.h"
#include "UI/Rewards/ItemViewModel.h"
#include "UI/Robots/ItemMarks.h"

namespace vettle {

class RobotContainer;
struct ModulesSetWidgetData;

// The element and the rarity of a set of modules on offer, and the power of the robot that they form.
class RobotSetInfoWidgetView : public View {
public:
    // The info button opens the item info of the group's first item.
    void SetData(const ModulesSetWidgetData& set, const RobotContainer& preview,
                 std::shared_ptr<const ItemInfoGroup> group);

private:
    void OnCreated() override;

    std::shared_ptr<const ItemInfoGroup> _itemInfoGroup;
    Part<UIItemElementTypeSprite> _elementTypeSprite{this, "elementTypeSprite"};
    Part<Label> _powerText{this, "powerText"};
    Part<Label> _rarityText{this, "rarityText"};
    Part<Button> _infoButton{this, "infoButton"};
};

} // namespace vettle
