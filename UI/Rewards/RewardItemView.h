#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Services/Scene/SpinnerAnimation.h"
#include "UI/Items/ItemTile.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// Any reward but a module, and how much of it.
class RewardItemView : public RewardItemViewBase {
public:
    void Show(std::shared_ptr<ItemViewModel> item);
    void Show(Poly<PlayerReward> reward);
    void SetAmount(int amount);
    void SetLevel(int level);             // of an artifact that has grown
    void SetChance(float chance);         // in place of the amount; from 0 to 1
    void SetSelectedAmount(int selected); // "3/12"; below 1 the amount alone
    void SetSelectedState(bool isChecked) { frame->isSelected = isChecked; }
    void SetLiningState(bool isLined) { frame->hasLining = isLined; } // on a panel that has its own colour
    void WriteLarger();                                         // the amount, in a place that shows its cells small
    void SetGlowState(GlowState state) { frame->glow = state; } // while the player works with it

private:
    void ShowLook();
    Node& GetItemRectForHint() override;

    Part<ItemTile> _picture{this, "picture"};
    Part<RobotPortrait> _module{this, "module"}; // in place of a picture
    Part<Image> _element{this, "element"};
    Part<Image> _setIcon{this, "setIcon"};
    Part<Label> _level{this, "level"};
    Part<SpinnerAnimation> _spinner{this, "spinner"};
    Part<Label> _amount{this, "amount"};
};

} // namespace vettle
