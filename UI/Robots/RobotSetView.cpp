#include "UI/Robots/RobotSetView.h"

#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "UI/Rewards/ModuleSets.h"
#include "UI/Robots/RobotModuleSetBuilder.h"

namespace vettle {

void RobotSetView::Show(const ModulesSetWidgetData* set, const std::string& animation) {
    const std::shared_ptr<RobotContainer> robot =
        set && !set->modules.IsEmpty() ? RobotModuleSetBuilder(Services().modules).BuildFromWidget(*set) : nullptr;
    SetActive(robot != nullptr);
    if (!robot) return;
    ModulesSetWidgetData shown = *set;
    if (shown.element == ElementType::None) shown.element = robot->GetElementType();
    _robot->hasShadow = false; // the card has its own ground
    _robot->UpdateSkins(*robot);
    if (!animation.empty()) _robot->SetIdleAnimation(animation);
    const auto item = std::make_shared<ItemViewModel>();
    item->item = MakeModuleSet({set->modules.begin(), set->modules.end()}, set->rarity, animation);
    _info->SetData(shown, *robot, std::make_shared<ItemInfoGroup>(ItemInfoGroup{item}));
}

} // namespace vettle
