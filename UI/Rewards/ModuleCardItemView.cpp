#include "UI/Rewards/ModuleCardItemView.h"

#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Robots/RobotService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/UIModuleCardItem.h"

namespace vettle {

static const ModuleTemplateId& ModuleOf(const ItemViewModel& item) {
    if (const auto* const module = std::get_if<ModuleItem>(&item.item)) return module->templateId;
    if (const auto* const blueprint = dynamic_cast<const BlueprintReward*>(item.Reward())) return blueprint->templateId;
    return dynamic_cast<const ModuleReward&>(*item.Reward()).moduleTemplateId;
}

void ModuleCardItemView::Show(std::shared_ptr<ItemViewModel> item) {
    const auto module = Services().modules.GetModuleContainerByTemplateId(ModuleOf(*item));
    if (!module) throw std::invalid_argument("no module " + ModuleOf(*item).String());
    model = std::move(item);
    Show(module);
}

void ModuleCardItemView::Show(std::shared_ptr<const ModuleContainer> module) {
    _module = std::move(module);
    look = LookOf(*Poly<PlayerReward>(ModuleReward(_module->TemplateId())));
    _picture->rarity = look.rarity;
    _moduleImage->UpdateSkins(*_module);
    _moduleImage->breathes = false;
    _element->UpdateElementSprite(_module->SharedData().element);
    _energy->UpdateEnergy(_module->GetTotalEnergy());
    _rank->Initialize(_module->GetRank());
    _level->text = Translate("common_lvl_value", _module->GetUILevelIndex());
    ShowNewMark();
    SetSelectedState(false);
    SetClaimedState(model ? model->claimState : RewardClaimState::Idle);
    SetPowerByModuleType();
    UpdateState();
}

void ModuleCardItemView::ShowPower(int power) { _power->text = FormattedAmount(power); }
void ModuleCardItemView::SetPowerByBasePower() { ShowPower(_module->GetTotalPower()); }

void ModuleCardItemView::SetPowerByModuleType() {
    if (const auto robot = FindBestWearer(_module).robot)
        ShowPower(GetPowerOn(*robot, _module));
    else
        SetPowerByBasePower();
}

void ModuleCardItemView::ShowOnlyName() {
    for (Node* const part : std::initializer_list<Node*>{&*_rank, &*_level, &*_powerIcon, &*_power})
        part->SetActive(false);
    _name->SetActive(true);
    _name->text = GetNameOf(*_module);
}

void ModuleCardItemView::UpdateState() {
    _usedMark->SetActive(Services().robots.IsModuleUsedRobot(_module->TemplateId()));
}

void ModuleCardItemView::SetSelectedState(bool isSelected, bool withShine) {
    frame->isSelected = isSelected;
    frame->glow = isSelected && withShine ? GlowState::LightBlue : GlowState::None;
}

} // namespace vettle
