#include "Features/Battle/UnitsInfoWindow.h"

#include "Features/Battle/BattlePopups.h"
#include "Platform/Engine/Core/Numbers.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/BattleData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/ItemMarks.h"

namespace vettle {

static bool IsPlayerRobot(const std::shared_ptr<RobotContainer>& robot) {
    const RobotContainers& selected = Services().robots.selectedRobots;
    return HasItem(selected, robot);
}

void UnitsInfoWindow::OnStateOpening() {
    const UnitsInfoWindowParams* const given = Parameter<UnitsInfoWindowParams>();
    if (!given || given->units.empty()) return;
    OnBattleEnd(*this, [this] { Close(); });
    _infoCharacteristicsButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab, HapticPreset::LightImpact);
        _unitCharacteristics->Show(_currentRobotContainer->GetCharacteristics());
    });
    _robotPlace = _robotObject->anchoredPosition;
    _robotSize = _robotObject->Size();
    _nameColor = _nameText->color;
    CreateIcons(given->units);
    ShowUnit(given->units.front());
}

void UnitsInfoWindow::CreateIcons(const std::vector<std::shared_ptr<RobotContainer>>& units) {
    _iconsParent->SetActive(units.size() > 1);
    if (units.size() < 2) return;
    for (const auto& robot : units) {
        UnitInfoIcon& icon = _unitInfoIcon.Instantiate(*_iconsParent);
        icon.Initialize(robot, IsPlayerRobot(robot));
        icon.onClick.Add([this, robot] {
            if (robot == _currentRobotContainer) return;
            GivePressFeedback(GameSound::ClickTab, HapticPreset::LightImpact);
            ShowUnit(robot);
        });
        _createdIcons.push_back(&icon);
    }
}

// The robots lent to a new player have no name of their own. They are named after their skeleton.
static std::string TitleOf(const RobotContainer& robot) {
    const Text& name = robot.IsEnemy() ? robot.enemyName : robot.Data().name;
    return name.IsEmpty() && robot.skeletonModule ? GetNameOf(*robot.skeletonModule) : name.String();
}

void UnitsInfoWindow::PlaceRobot(const RobotContainer& robot) {
    const NPCCharacteristics* const npc =
        robot.IsEnemy() ? Services().backend.Player().Config().npcs.Find(NPCTemplateId(robot.Data().id)) : nullptr;
    const auto look = npc ? Services().assetLoader.LoadNow<EnemyStaticData>(GetStaticDataKey(*npc).value.String())
                          : AssetReference<EnemyStaticData>();
    const Vector2 offset = look ? look.Asset().infoPopupPreviewOffset : DataVector();
    const float scale = look ? look.Asset().infoPopupPreviewScale : 1;
    _robotObject->anchoredPosition = _robotPlace + Vector3(offset);
    _robotObject->SetSize(_robotSize * scale); // the size, because the entrance animation changes `scale`
}

void UnitsInfoWindow::ShowUnit(const std::shared_ptr<RobotContainer>& robot) {
    _currentRobotContainer = robot;
    for (UnitInfoIcon* icon : _createdIcons) icon->Highlight(icon->GetRobot() == robot);
    _robotObject->UpdateSkins(*robot);
    PlaceRobot(*robot);
    const bool isEnemy = robot->IsEnemy();
    _nameText->text = TitleOf(*robot);
    _robotDescription->SetActive(!isEnemy);
    _powerHolder->SetActive(!isEnemy);
    _nameText->color = _nameColor;
    if (!isEnemy) {
        ShowRarity(*robot);
        _powerAttributeText->text = FormattedAmount(robot->GetTotalPower());
    }
    const CharacteristicsData values = robot->GetCharacteristics();
    _attackAttributeText->text = FormattedAmount(values.attack);
    _hpAttributeText->text = FormattedAmount(values.health);
    _armorAttributeText->text = FormattedAmount(values.defense);
    _initiativeAttributeText->text = FormattedAmount(values.initiative);
    UpdateElement(*robot);
    _robotAbilities->ShowSkills(*robot);
}

void UnitsInfoWindow::ShowRarity(const RobotContainer& robot) {
    const Rarity rarity = robot.GetRarity();
    _rarityText->UpdateColor(rarity);
    _rarityText->text = Translate(GetRarityLocalizedKey(rarity)) + " · " +
                        Translate("common_lvl_value", robot.skeletonModule->GetUILevelIndex());
    const auto* const look = StaticData().rarities->Find(rarity);
    if (look && !look->rarityLevelColor.IsEmpty()) _nameText->color = look->rarityLevelColor.ToColor();
    const auto show = [&](Image& image, SpriteId RarityStaticData::* picture) {
        image.SetActive(look && !(look->*picture).IsEmpty());
        if (image.IsActive()) image.sprite = (look->*picture).String();
    };
    show(*_rarityBorder, &RarityStaticData::levelBG);
    show(*_rarityGround, &RarityStaticData::nameBG);
}

void UnitsInfoWindow::UpdateElement(const RobotContainer& robot) {
    const ElementType element = robot.GetElementType();
    _elementHolder->SetActive(element != ElementType::None);
    if (element == ElementType::None) return;
    const ElementSetBonus bonus = ElementSetBonus::Of(robot);
    _elementIcon->UpdateElementSprite(element);
    _elementName->text = Translate(GetLocalizedKeyByElementType(element));
    _elementBonusAttack->text = Translate("units_info_attack_bonus", bonus.attack);
    _elementBonusDefence->text = Translate("units_info_defence_bonus", bonus.defence);
}

ElementSetBonus ElementSetBonus::Of(const RobotContainer& robot) {
    const PowerConstants& power = *robot.skeletonModule->Config().powerConstants;
    const int count = robot.CountRobotElements().maxSameElementCount;
    if (count < power.elementSetFour) return {};
    const auto percent = [](Fix64 factor) { return RoundedHalfToEven(std::abs(factor.ToFloat() - 1) * 100); };
    return count < power.elementSetSix
               ? ElementSetBonus{percent(power.battleElementBonusM4), percent(power.battleElementalFineM4)}
               : ElementSetBonus{percent(power.battleElementBonusM6), percent(power.battleElementalFineM6)};
}

} // namespace vettle
