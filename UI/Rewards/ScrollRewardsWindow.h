// The last window of each sequence of rewards. Shows all rewards and the experience that came with them.
#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Offers/ChestDrop.h"
#include "UI/Offers/PriceButton.h"
#include "UI/Rewards/BlueprintConversion.h"
#include "UI/Rewards/HeldCurrencies.h"
#include "UI/Rewards/RaysView.h"
#include "UI/Rewards/TrophyRoadProgressBarController.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

class RewardItemViewBase;

struct ScrollRewardsWindowParameters {
    List<Poly<PlayerReward>> rewards = Empty; // in the order of the cells
    int expAmount = 0;
    bool isPurchaseRewards = false;
    bool keepsBlueprints = false;
    const char* heading = "common_text_you_got_rewards"; // key of a text
    std::function<void()> onFinished = {};
    std::optional<ChestDrop> chest = {};       // the draw that the rewards come from
    std::shared_ptr<HeldCurrencies> held = {}; // these currencies fly to the bar when the player continues
    Text newsId = {};                          // see `GrantedRewards`
};

// A tap while the cells appear ends their animation, and the next tap continues. After a level-up, the player continues
// with the button of its pop-up.
class ScrollRewardsWindowBase : public WindowBase {
public:
    bool CatchesTouches() const override { return true; }

protected:
    void OnStateOpening() override;
    void OnButtonClose() override;
    virtual void PlayOpenSounds() = 0;

    void Finish(); // called when the player continues

    const ScrollRewardsWindowParameters& Parameters() const { return *Parameter<ScrollRewardsWindowParameters>(); }

private:
    Task<> ShowAsync();
    void CreateCells();
    Task<> EnableTooltipsLaterAsync();
    void ColorRaysByRarity(const List<Poly<PlayerReward>>& rewards);
    void Enlarge();
    void ExplainPurposes(const std::vector<ConvertedBlueprint>& converted);
    void FitList();
    Task<> ShowExperienceAsync();
    void SetTapToContinueEnabled(bool isEnabled);

    std::vector<RewardItemViewBase*> _cells;
    LatestTween _arrival;
    Duration _skippedAt = Seconds(-1);
    bool _isTapToContinueEnabled = false;
    bool _isFinished = false;
    Part<View> _fewRewards{this, "fewRewards"};         // for up to 5 rewards
    Part<ScrollView> _manyRewards{this, "manyRewards"}; // for more than 5 rewards
    Part<TrophyRoadProgressBarController> _experienceBar{this, "experienceBar"};
    Part<Image> _tapToContinue{this, "tapToContinue"};
    Part<Label> _tapToContinueText{this, "tapToContinueText", Required, "tapToContinue"};
    Part<RaysView> _rays{this, "rays"};        // in the colour of the highest rarity
    Template<Label> _purpose{this, "purpose"}; // below a blueprint whose module the player already owns
};

class ScrollRewardsTransparentWindow : public ScrollRewardsWindowBase {
    void OnStateOpening() override;
    void PlayOpenSounds() override;

    Part<Label> _heading{this, "heading"};
};

// After a chest, this window offers another draw.
class ScrollRewardsSolidWindow : public ScrollRewardsWindowBase {
public:
    bool IsOfChest() const { return Parameters().chest.has_value(); }

private:
    void OnStateOpening() override;
    void PlayOpenSounds() override;
    void ShowChest(const ChestDrop& drop);
    Task<> CraftAsync(ChestDrop drop);

    bool _isCrafting = false;
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<View> _buttonsHolder{this, "buttonsHolder"};
    Part<Button> _confirmButton{this, "confirmButton", Required, "buttonsHolder"};
    Part<PriceButton> _craftButton{this, "craftButton", Required, "buttonsHolder"};
    Part<Label> _craftText{this, "craftText", Required, "buttonsHolder"};

    Part<Label> _titleText{this, "titleText"};
    Part<Label> _subtitleText{this, "subtitleText"};
};

} // namespace vettle
