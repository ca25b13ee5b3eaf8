// The last window of every sequence of rewards: all of them, and the experience that came with them.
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
    List<Poly<PlayerReward>> rewards = Empty; // as they shall stand
    int expAmount = 0;
    bool isPurchaseRewards = false;
    const char* heading = "common_text_you_got_rewards"; // a text's key
    std::function<void()> onFinished = {};
    std::optional<ChestDrop> chest = {};       // from which they came
    std::shared_ptr<HeldCurrencies> held = {}; // they fly to the bar when the player goes on
    Text newsId = {};                          // see `GrantedRewards`
};

// A tap while the cells still come puts them in their places, the next one goes on. After a level-up its pop-up is the
// way out.
class ScrollRewardsWindowBase : public WindowBase {
public:
    bool CatchesTouches() const override { return true; }

protected:
    void OnStateOpening() override;
    void OnButtonClose() override;
    virtual void PlayOpenSounds() = 0;

    void Finish(); // the player goes on

    const ScrollRewardsWindowParameters& Parameters() const { return *Parameter<ScrollRewardsWindowParameters>(); }

private:
    Task<> ShowAsync();
    void CreateCells();
    Task<> ExplainSoonAsync();
    void ColorByBest(const List<Poly<PlayerReward>>& rewards);
    void Enlarge();
    void NamePurposes(const std::vector<ConvertedBlueprint>& converted);
    void FitList();
    Task<> ShowExperienceAsync();
    void SetTapToContinueEnabled(bool isEnabled);

    std::vector<RewardItemViewBase*> _cells;
    LatestTween _arrival;
    Duration _arrivedByTapAt = Seconds(-1);
    bool _isTapToContinueEnabled = false;
    bool _isFinished = false;
    Part<View> _fewRewards{this, "fewRewards"};         // up to 5
    Part<ScrollView> _manyRewards{this, "manyRewards"}; // more
    Part<TrophyRoadProgressBarController> _experienceBar{this, "experienceBar"};
    Part<Image> _tapToContinue{this, "tapToContinue"};
    Part<Label> _tapToContinueText{this, "tapToContinueText", Required, "tapToContinue"};
    Part<RaysView> _rays{this, "rays"};        // in the colour of the best of them
    Template<Label> _purpose{this, "purpose"}; // below a part that the player has already
};

class ScrollRewardsTransparentWindow : public ScrollRewardsWindowBase {
    void OnStateOpening() override;
    void PlayOpenSounds() override;

    Part<Label> _heading{this, "heading"};
};

// After a chest it offers the next one.
class ScrollRewardsSolidWindow : public ScrollRewardsWindowBase {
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
