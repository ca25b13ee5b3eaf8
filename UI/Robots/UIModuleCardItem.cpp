#include "UI/Robots/UIModuleCardItem.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "UI/Controls/Translate.h"

namespace vettle {

std::shared_ptr<RobotContainer> PreviewWithModule(const RobotContainer& robot,
                                                  const std::shared_ptr<const ModuleContainer>& module) {
    auto preview = robot.GetNewRobotContainerWithModule(module);
    Services().squads.CopySquadMembership(preview, robot);
    return preview;
}

int GetPowerOn(const RobotContainer& robot, const std::shared_ptr<const ModuleContainer>& module,
               const LevelOverrides& overrides) {
    const auto worn = robot.GetInstalledModuleContainerByType(module->Type());
    if (worn && worn->TemplateId() == module->TemplateId()) return module->GetTotalPower(robot, overrides);
    const int gain = PreviewWithModule(robot, module)->GetTotalPower(overrides) - robot.GetTotalPower();
    return (worn ? worn->GetTotalPower(robot) : 0) + gain;
}

BestWearer FindBestWearer(const std::shared_ptr<const ModuleContainer>& module) {
    BestWearer most;
    if (module->Type() != ModuleType::Skeleton) most.robot = Services().robots.GetCurrentRobotContainer();
    for (const auto& robot : Services().squads.GetSquadRobotContainers()) {
        const auto preview = PreviewWithModule(*robot, module);
        const int gain = preview->GetTotalPower() - robot->GetTotalPower();
        if (gain > most.gain && !preview->ExceedsEnergy()) most = {robot, gain};
    }
    return most;
}

void UIModuleCardItem::Initialize(Module module, bool isCreatingRobot) {
    _module = std::move(module);
    _isCreatingRobot = isCreatingRobot;
    const ModuleSharedData& data = _module->SharedData();
    _rarityBackground->color = StaticData().colors->GetColorForRarity(data.rarity).ToColor();
    _moduleImage->UpdateSkins(*_module);
    _moduleImage->breathes = false;
    _itemElementTypeSprite->UpdateElementSprite(data.element);
    _itemEnergy->UpdateEnergy(_module->GetTotalEnergy());
    _rankHandler->Initialize(_module->GetRank());
    _levelText->text = std::to_string(_module->GetUILevelIndex());
    if (_blueprintAmount) _blueprintAmount->Show(*_module);
    _differencePower = CalculatePowerDifference();
    UpdatePowerDisplay();
    SetSelected(false);
    UpdateState();
    FadeIn(*this, Seconds(0.2));
}

int UIModuleCardItem::CalculatePowerDifference() const {
    if (_isCreatingRobot) return _module->GetTotalPower();
    const auto robot = Services().robots.GetCurrentRobotContainer();
    if (!robot || IsEquipped()) return 0;
    return PreviewWithModule(*robot, _module)->GetTotalPower() - robot->GetTotalPower();
}

void UIModuleCardItem::UpdatePowerDisplay() {
    _powerText->text = (_differencePower < 0 ? "" : "+") + FormattedAmount(_differencePower);
    _powerText->color = StaticData().colors->GetStatsDifferenceColor(_differencePower).ToColor();
}

void UIModuleCardItem::SetSelected(bool isSelected) {
    _selectedFrame->SetActive(isSelected);
    Play(ScaleTo(*this, isSelected ? 1.06f : 1, Seconds(0.15)));
}

void UIModuleCardItem::UpdateState() {
    _usedMark->SetActive(IsUsed());
    _equippedMark->SetActive(IsEquipped());
}

bool UIModuleCardItem::IsUsed() const {
    const ModuleTemplateId& id = _module->TemplateId();
    return _isCreatingRobot ? Services().robots.IsModuleUsedRobot(id)
                            : Services().robots.IsModuleUsedExcludeCurrentRobot(id);
}

bool UIModuleCardItem::IsEquipped() const {
    return !_isCreatingRobot && Services().robots.IsModuleEquippedOnCurrentRobot(_module->TemplateId());
}

} // namespace vettle
