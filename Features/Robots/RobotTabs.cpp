#include "Features/Robots/RobotTabs.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/GameServices.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotCharacteristics.h"

namespace vettle {

void RobotTabBase::Activate() {
    _tabButton->SetSubViewsState(true);
    _content->SetActive(true);
    Refresh();
}
void RobotTabBase::Deactivate() {
    _tabButton->SetSubViewsState(false);
    _content->SetActive(false);
}
void RobotTabBase::Refresh() {
    if (const auto robot = Services().robots.GetCurrentRobotContainer()) Show(*robot);
}

void RobotTabSet::Construct(std::initializer_list<RobotTabBase*> tabs) {
    _chosen = *tabs.begin();
    for (RobotTabBase* const tab : tabs) {
        tab->TabButton().OnClick([this, tab] {
            if (tab == _chosen) return;
            GivePressFeedback(GameSound::ClickTab);
            std::exchange(_chosen, tab)->Deactivate();
            tab->Activate();
        });
        tab->Deactivate();
    }
}

void GeneralInfoRobotTab::Show(const RobotContainer& robot) {
    _skeletonName->text = GetNameOf(*robot.skeletonModule);
    const ModuleStaticData* const look = robot.skeletonModule->staticData;
    _description->text = look ? Translate(look->descriptionLocalizationKey) : "";
    const PowerConstants& constants = *Services().backend.Player().Config().powerConstants;
    _installedModulesText->text =
        Translate("robot_window_text_installed", robot.CountInstalledModules(), constants.elementSetSix);
    const RobotElements elements = robot.CountRobotElements();
    const int level = UiItemSingleElementBonusView::GetBonusLevel(elements.maxSameElementCount);
    const bool isFull = elements.maxSameElementCount >= UiItemSingleElementBonusView::GetCountOfBestBonus();
    const int missing =
        (level == 0 ? constants.elementSetFour : constants.elementSetSix) - elements.maxSameElementCount;
    const auto* const element = StaticData().elements->Find(elements.maxSameElementType);
    const std::string name = element ? Translate(element->elementShort) : "";
    _bonusText->text =
        isFull ? Translate("robot_window_text_bonus_full", name)
        : element
            ? Translate(level == 1 ? "robot_window_text_bonus_more" : "robot_window_text_bonus_missing", name, missing)
            : Translate("robot_window_text_bonus_none", constants.elementSetFour);
    _setBonusBar->Show(robot.Data(), Services().backend.Player());
}

void UIItemRobotCharacteristicView::SetFull(const NamedCharacteristic& characteristic) {
    const CharacteristicsIconName look = StaticData().characteristics->GetItem(Text(characteristic.name));
    _icon->sprite = look.icon.String();
    _nameText->text = Translate(look.fullName);
    _valueText->text = FormattedAmount(characteristic.value);
    _descriptionText->text = Translate(look.description);
}

static void LogArtifactsCharacteristics(const RobotContainer& robot) {
    const std::vector<const ArtifactItem*> artifacts = robot.Data().EquippedArtifacts();
    CharacteristicsDataFloat sum;
    for (const ArtifactItem* const artifact : artifacts) sum += artifact->GetCharacteristics(robot.GetElementType());
    std::string entries;
    for (const NamedCharacteristic& each : sum.ToInt().GetPositiveCharacteristics())
        entries += (entries.empty() ? "" : ",\n") + Format("{0} {1}", each.name, each.value);
    LogInfo(Format("[Artifacts] Robot {0} element {1}, {2} artifacts characteristics:\n{3}", robot.Id(),
                   robot.GetElementType(), artifacts.size(), entries));
}

void CharacteristicsRobotTab::Show(const RobotContainer& robot) {
    LogArtifactsCharacteristics(robot);
    for (Node* const row : _list->Content().Children()) row->DestroyAtOnce();
    for (const NamedCharacteristic& each : robot.GetCharacteristics().GetPositiveCharacteristics())
        _row.Instantiate(_list->Content()).SetFull(each);
}

void ActiveAbilitiesSubTab::Show(const RobotContainer& robot) {
    for (UIAbilityItem* const item : std::exchange(_items, {})) item->DestroyAtOnce();
    const auto abilities = SortAbilities(robot.GetSkills());
    _explanation->SetActive(!abilities.empty());
    for (const auto& ability : abilities) {
        auto& item = Build<UIAbilityItem>(*_entries, "ability");
        item.Initialize(ability);
        item.opensTooltip = false;
        item.catchesTouches = abilities.size() > 1; // a single ability is always selected
        item.OnClick([this, &item] {
            GivePressFeedback(GameSound::ClickAbility);
            Select(item);
        });
        _items.push_back(&item);
    }
    if (!_items.empty()) Select(*_items.front());
}

void ActiveAbilitiesSubTab::Select(UIAbilityItem& item) {
    for (UIAbilityItem* const other : _items) other->SetSelected(other == &item);
    const AbilityContainer& ability = *item.GetAbility();
    _abilityInfo->Initialize(ability, false);
    for (Node* const node : _explanation->Content().Children())
        if (node != &*_abilityInfo) node->DestroyAtOnce();
    const auto& effects = ability.Config().effects;
    for (int i = 0; i < effects.Size(); ++i)
        _effect.Instantiate(_explanation->Content())
            .Initialize({&*effects[i],
                         {ability.GetEffectLevel(i), ability.GetEffectRate(i)},
                         {},
                         AbilityDescriptionType::White});
}

} // namespace vettle
