#include "UI/Robots/UIRobotCardItem.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

void UIRobotCardItem::OnCreated() {
    _portrait->breathes = false;
    Listen<&UIRobotCardItem::OnRobotUpdate>(Services().robots.onRobotUpdated);
    const auto update = [this](const auto&) { UpdateCharacteristics(); };
    Listen(Services().squads.onSquadUpdated, update);
    Listen(Services().modules.onModuleLevelUp, update);
    Listen(Services().modules.onModuleRankUp, update);
}

void UIRobotCardItem::Initialize(RobotPtr robot) {
    _robot = std::move(robot);
    SetSelectionState(false);
    OnRobotUpdate(_robot);
    FadeIn(*this, Seconds(0.2));
}

void UIRobotCardItem::OnRobotUpdate(const RobotPtr& robot) {
    if (!_robot || robot->Id() != _robot->Id()) return;
    _robot = robot;
    _portrait->UpdateSkins(*robot);
    _rarityBackground->color = StaticData().colors->GetColorForRarity(robot->GetRarity()).ToColor();
    _itemElementTypeSprite->UpdateElementSprite(robot->GetElementType());
    _itemEnergy->UpdateEnergy(robot->GetAvailableEnergy());
    _nameText->text = robot->Data().name.String();
    UpdateDefenceState();
    UpdateCharacteristics();
}

void UIRobotCardItem::UpdateCharacteristics() {
    if (_robot) _powerText->text = FormattedAmount(_robot->GetTotalPower());
}

void UIRobotCardItem::UpdateDefenceState() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    _defenceHolder->SetActive(player && GetDefenceSquadRobots(*player).Contains(_robot->Id()));
}

void UIRobotCardItem::SetSelectionState(bool isSelected) {
    _selectedFrame->SetActive(isSelected);
    _selectedIcon->SetActive(isSelected);
}

} // namespace vettle
