// The tabs of the robot section.
#pragma once

#include "Platform/Engine/UI/ScrollView.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Items/AbilityInfo.h"
#include "UI/Robots/AbilityItems.h"
#include "UI/Robots/UIItemRobotSetBonusBar.h"

namespace vettle {

struct NamedCharacteristic;

class RobotTabBase : public View {
public:
    TwoStatesButton& TabButton() const { return *_tabButton; }
    bool IsShown() const { return _content->IsActive(); }
    void Activate();
    void Deactivate();
    void Refresh(); // shows the current robot

protected:
    virtual void Show(const RobotContainer& robot) = 0;

    Part<TwoStatesButton> _tabButton{this, "tabButton"};
    Part<View> _content{this, "content"};
};

// A group of tabs. One tab is active, initially the first.
class RobotTabSet {
public:
    void Construct(std::initializer_list<RobotTabBase*> tabs);
    RobotTabBase& Chosen() const { return *_chosen; }

private:
    RobotTabBase* _chosen = nullptr;
};

// The robot's elements, and the conditions of their bonus.
class GeneralInfoRobotTab : public RobotTabBase {
    void Show(const RobotContainer& robot) override;

    Part<Label> _skeletonName{this, "skeletonName", Required, "content"};
    Part<Label> _description{this, "description", Required, "content"};
    Part<Label> _installedModulesText{this, "installedModulesText", Required, "content"};
    Part<Label> _bonusText{this, "bonusText", Required, "content"};
    Part<UIItemExtendedRobotSetBonusBar> _setBonusBar{this, "setBonusBar", Required, "content"};
};

class UIItemRobotCharacteristicView : public View {
public:
    void SetFull(const NamedCharacteristic& characteristic);

private:
    Part<Image> _icon{this, "icon"};
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _valueText{this, "valueText"};
    Part<Label> _descriptionText{this, "descriptionText"};
};

class CharacteristicsRobotTab : public RobotTabBase {
    void Show(const RobotContainer& robot) override;

    Part<ScrollView> _list{this, "list", Required, "content"};
    Template<UIItemRobotCharacteristicView> _row{this, "row"};
};

// The abilities that the robot uses in its turns, with an explanation of the selected one.
class ActiveAbilitiesSubTab : public RobotTabBase {
    void Show(const RobotContainer& robot) override;
    void Select(UIAbilityItem& item);

    std::vector<UIAbilityItem*> _items;
    Part<View> _entries{this, "entries", Required, "content"};
    Part<ScrollView> _explanation{this, "explanation", Required, "content"};
    Part<UIAbilityInfoComponent> _abilityInfo{this, "abilityInfo", Required, "content"};
    Template<UIAbilityEffectEntryComponent> _effect{this, "effect"};
};

// Its layout explains where passive abilities come from.
class PassiveAbilitiesSubTab : public RobotTabBase {
    void Show(const RobotContainer&) override {}
};

class AbilitiesRobotTab : public RobotTabBase {
    void OnCreated() override { _subTabs.Construct({&*_activeAbilitiesSubTab, &*_passiveAbilitiesSubTab}); }
    void Show(const RobotContainer&) override { _subTabs.Chosen().Activate(); }

    RobotTabSet _subTabs;
    Part<ActiveAbilitiesSubTab> _activeAbilitiesSubTab{this, "activeAbilitiesSubTab", Required, "content"};
    Part<PassiveAbilitiesSubTab> _passiveAbilitiesSubTab{this, "passiveAbilitiesSubTab", Required, "content"};
};

} // namespace vettle
