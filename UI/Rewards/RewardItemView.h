#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Services/Scene/SpinnerAnimation.h"
#include "UI/Items/ItemTile.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A cell for any item but a module, with its amount.
class RewardItemView : public RewardItemViewBase {
public:
    void Show(std::shared_ptr<ItemViewModel> item);
    void Show(Poly<PlayerReward> reward);
    void SetAmount(int amount);
    void SetLevel(int level);             // for an upgraded artifact
    void SetChance(float chance);         // replaces the amount; from 0 to 1
    void SetSelectedAmount(int selected); // such as "3/12"; below 1, only the amount
    void SetSelectedState(bool isChecked) { frame->isSelected = isChecked; }
    void SetLiningState(bool isLined) { frame->hasLining = isLined; } // for cells on a coloured panel
    // enlarges the amount, for places that show their cells small
    void EnlargeAmount();
    void SetGlowState(GlowState state) { frame->glow = state; } // marks the cell while the player uses it

private:
    void ShowLook();
    Node& GetItemRectForHint() override;

    Part<ItemTile> _picture{this, "picture"};
    Part<RobotPortrait> _module{this, "module"}; // replaces the picture if the item belongs to a module
    Part<Image> _element{this, "element"};
    Part<Image> _setIcon{this, "setIcon"};
    Part<Label> _level{this, "level"};
    Part<SpinnerAnimation> _spinner{this, "spinner"};
    Part<Label> _amount{this, "amount"};
};

} // namespace vettle
