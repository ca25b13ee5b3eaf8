#pragma once

#include "Features/Battle/RobotSkillItemUI.h"

namespace vettle {

class RobotContainer;

// The abilities of the robot whose turn it is. A tap selects one for the next attack.
class UIAbilityComponent : public View {
public:
    void UpdateSkills(const RobotContainer& robot);
    void UpdateState(bool isPlayersTurn);
    void SetVisibility(bool isVisible) {
        _abilitiesHolder->SetActive(isVisible);
        _chosen->SetActive(isVisible);
    }

private:
    void OnCreated() override;
    void Explain(const AbilityContainer& ability);
    void PlaceExplanation();
    void OnSkillClick(RobotSkillItemUI& item);
    void OnSkillLongClick(const RobotSkillItemUI& item) const;

    Part<View> _abilitiesHolder{this, "abilitiesHolder"};
    Part<View> _chosen{this, "chosen"}; // describes the selected ability
    Part<Label> _chosenTitle{this, "chosenTitle", Required, "chosen"};
    Part<Label> _chosenText{this, "chosenText", Required, "chosen"};
    Template<RobotSkillItemUI> _item{this, "item"};

    std::vector<RobotSkillItemUI*> _items; // children of `_abilitiesHolder`
    Running _unlocking;
};

} // namespace vettle
