// Windows that reveal a single reward. Their parameter is a Poly<PlayerReward>.
#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "Platform/Engine/UI/Scenery.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/Items/DataColors.h"
#include "UI/Rewards/RaysView.h"
#include "UI/Robots/ModuleCharacteristics.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

class RewardItemViewBase;

// A printer builds the reward in the dark and then reveals it, with the colour and the sound of its rarity. A tap in
// the first seconds skips it.
class NewRewardWindowBase : public WindowBase {
public:
    static constexpr float skipButtonLifetime = 2; // in seconds

    bool CatchesTouches() const override { return true; }

protected:
    void OnStateOpening() override;
    bool FadesOut() const override;
    virtual RewardItemViewBase& ShowReward(const Poly<PlayerReward>& reward, Node& place) = 0;
    virtual void UseColor(Color color); // the colour of the rarity
    // Closes the window, unless a lesson is running or this touch has closed a hint.
    void Skip();

    Part<View> _details{this, "details"}; // appears last

private:
    void HandleRaritySoundReady();

    Rarity _rarity{};
    Part<Image> _plate{this, "plate"};
    Part<View> _printed{this, "printed"}; // grows upwards while it is printed
    Part<RobotPortrait> _modulePrintIcon{this, "modulePrintIcon", Required, "printed"};
    Part<Image> _itemPrintIcon{this, "itemPrintIcon", Required, "printed"};
    Part<Image> _printHead{this, "printHead"};
    Part<RaysView> _rays{this, "rays"};
    Part<Image> _glow{this, "glow"};
    Part<View> _card{this, "card"};
    Part<ParticleEffect> _sparks{this, "sparks"};
    Part<ParticleEffect> _moreSparks{this, "moreSparks"};
    Part<Button> _skipArea{this, "skipArea"};
    Part<Button> _nextButton{this, "nextButton"};
    Part<Animator> _printer{this, "printer"};
};

class NewModuleRewardWindow : public NewRewardWindowBase {
    RewardItemViewBase& ShowReward(const Poly<PlayerReward>& reward, Node& place) override;
    void UseColor(Color color) override;
    void ShowModuleGain(const UIItemModuleCharacteristics::Module& module);

    Part<Scenery> _machine{this, "machine"};
    Part<Scenery> _frame{this, "frame"};
    Part<Label> _titleText{this, "titleText"};
    Part<Label> _nameText{this, "nameText", Required, "details"};
    Part<Label> _infoText{this, "infoText", Required, "details"};
    Part<UIItemModuleCharacteristics> _moduleCharacteristics{this, "moduleCharacteristics", Required, "details"};
};

// For all other rewards of a chest.
class NewItemRewardWindow : public NewRewardWindowBase {
    RewardItemViewBase& ShowReward(const Poly<PlayerReward>& reward, Node& place) override;

    Part<UIRarityColorText> _labelRarityView{this, "labelRarityView", Required, "details"};
    Part<Label> _nameText{this, "nameText", Required, "details"};
    Part<Label> _infoText{this, "infoText", Required, "details"};
};

} // namespace vettle
