// What the robot window tells of a robot, page by page.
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
    void Refresh(); // for the current robot

protected:
    virtual void Show(const RobotContainer& robot) = 0;

    Part<TwoStatesButton> _tabButton{this, "tabButton"};
    Part<View> _content{this, "content"};
};

// Several in one place, of which one is chosen: at first the first.
class RobotTabSet {
public:
    void Construct(std::initializer_list<RobotTabBase*> tabs);
    RobotTabBase& Chosen() const { return *_chosen; }

private:
    RobotTabBase* _chosen = nullptr;
};

// The elements of its modules, and what their bonus needs.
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

// The abilities that it uses in its turns, of which one is explained.
class ActiveAbilitiesSubTab : public RobotTabBase {
    void Show(const RobotContainer& robot) override;
    void Select(UIAbilityItem& item);

    std::vector<UIAbilityItem*> _items;
    Part<View> _entries{this, "entries", Required, "content"};
    Part<ScrollView> _explanation{this, "explanation", Required, "content"};
    Part<UIAbilityInfoComponent> _abilityInfo{this, "abilityInfo", Required, "content"};
    Template<UIAbilityEffectEntryComponent> _effect{this, "effect"};
};

// Where those come from that work by themselves: the layout tells it.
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
