#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/Scenery.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

struct LevelContainer;

struct SagaLevelInfoPopupPayload {
    int levelIndex = 0;
    std::function<void()> onChallenge;    // the player wants to fight, and can pay
    std::function<void(int)> onGoToLevel; // called with the current level, if this one is locked
};

// The enemies, the rewards and the price of a level of the campaign.
class SagaLevelInfoPopup : public PopupViewBase<SagaLevelInfoPopupPayload> {
private:
    void DoInitialize() override;
    Task<> DoShowFirstTimeAnimationAsync() override;

    void ShowLevel(bool isLocked);
    void ShowEnemies(const LevelContainer& level);
    void RefreshPrice();
    void SetupCurrencyBar();
    Task<> SpawnWinRewardsAsync();
    void OnChallengeClick();
    void OnToCurrentLevelClick();

    Part<Scenery> _view{this, "view"};
    Part<Label> _levelNameText{this, "levelNameText"};
    Part<Label> _sectorNameText{this, "sectorNameText"};
    PartList<RobotFigure> _enemies{this, "enemies", 3};
    Part<Label> _powerText{this, "powerText"};
    Part<Image> _lockIcon{this, "lockIcon"};
    PartList<Image> _activeStars{this, "activeStars", 3};
    Part<Label> _starsRule{this, "starsRule"}; // how to earn the missing stars
    Part<View> _rewardsHolder{this, "rewardsHolder"};
    Part<Button> _challengeButton{this, "challengeButton"};
    Part<Label> _priceNormalText{this, "priceNormalText", Required, "challengeButton"};
    Part<Label> _priceNotEnoughText{this, "priceNotEnoughText", Required, "challengeButton"};
    Part<Button> _toCurrentLevelButton{this, "toCurrentLevelButton"};
    Part<Button> _closeButton{this, "closeButton"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};

    Task<> _rewardsSpawnTask;
};

} // namespace vettle
