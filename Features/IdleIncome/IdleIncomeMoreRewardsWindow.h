#pragma once

#include "Features/IdleIncome/IdleIncomeLevels.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// Fills the jar at once: first for free, then for a price. Both have a daily limit.
class IdleIncomeMoreRewardsWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void OnUpdate() override;
    void Refresh();
    void ShowOffer(const PlayerModel& player, bool isFree);
    void ShowCountdown(UiItemDurationComponent& countdown, bool isShown);
    void FillJar(bool isFree);
    Task<> FillJarAsync(bool isFree);

    Part<Label> _title{this, "title"};
    PartList<Label> _amounts{this, "amounts", 3}; // Vettle, experience, items
    Part<Label> _availableCountText{this, "availableCountText"};
    Part<Button> _freeButton{this, "freeButton"};
    Part<Button> _buyButton{this, "buyButton"};
    Part<UiItemDurationComponent> _freeLimitTimer{this, "freeLimitTimer"};
    Part<UiItemDurationComponent> _reachedLimitTimer{this, "reachedLimitTimer"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};

    Running _filling;
};

} // namespace vettle
