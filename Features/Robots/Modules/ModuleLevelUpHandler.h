#pragma once

#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "UI/Robots/RedDot.h"

namespace vettle {

class RobotPortrait;

// The increase of one characteristic.
class UIItemCharacteristicBonusValue : public View {
public:
    void Initialize(const SpriteId& icon, const std::string& text);
    void Hide() { SetActive(false); }
    bool IsVisible() const { return IsActive(); }

private:
    Part<Image> _icon{this, "icon"};
    Part<Label> _value{this, "value"};
};

// The level-up controls of the selected module. They show the price of the next level, the button for the next rank, or
// that the module has reached its limit. After a level-up, they show the gains.
class ModuleLevelUpHandler : public View {
public:
    using Module = std::shared_ptr<const ModuleContainer>;

    // the gains appear over the module on this robot
    void SetRobotView(RobotPortrait& robotView) { _robotView = &robotView; }
    void Initialize(const Module& module);
    void HideLevelUpUi();

private:
    void OnCreated() override;
    void UpdateView();
    void ShowPrice(CurrenciesType type, Label& enough, Label& notEnough, const std::string& format);
    void OnLevelUpClicked();
    void OnRankUpClicked();
    void ShowLevelUp();
    void PlaceGains();
    void ShowGains();
    UIItemCharacteristicBonusValue* FindFreePlace(int gains) const;

    RobotPortrait* _robotView = nullptr;
    Module _module;
    bool _isEnoughToLevelUp = false;
    std::vector<MetaResourcePrice> _insufficientPrices;
    std::string _vettlePriceFormat, _didivarPriceFormat;

    Part<View> _gains{this, "gains"};
    Part<ParticleEffect> _levelUpEffect{this, "levelUpEffect", Required, "gains"};
    PartList<UIItemCharacteristicBonusValue> _levelUpItems{this, "levelUpItems", 6, "gains"};
    Part<Label> _powerIncreaseCaption{this, "powerIncreaseCaption", Required, "gains"};
    Part<Button> _levelUpButton{this, "levelUpButton"};
    Part<View> _prices{this, "prices", Required, "levelUpButton"};
    Part<Label> _levelUpPriceVettle{this, "levelUpPriceVettle", Required, "prices"};
    Part<Label> _levelUpNotEnoughVettle{this, "levelUpNotEnoughVettle", Required, "prices"};
    Part<Label> _levelUpPriceDidivar{this, "levelUpPriceDidivar", Required, "prices"};
    Part<Label> _levelUpNotEnoughDidivar{this, "levelUpNotEnoughDidivar", Required, "prices"};
    Part<RedDot> _levelUpgradeBadge{this, "levelUpgradeBadge", Required, "levelUpButton"};
    // the next rank is available before the last level of the current one
    Part<Button> _smallRankUpButton{this, "smallRankUpButton"};
    Part<RedDot> _smallRankUpgradeBadge{this, "smallRankUpgradeBadge", Required, "smallRankUpButton"};
    Part<Button> _rankUpButton{this, "rankUpButton"};
    Part<RedDot> _rankUpgradeBadge{this, "rankUpgradeBadge", Required, "rankUpButton"};
    Part<View> _maxLevelCaption{this, "maxLevelCaption"};
    Part<Label> _maxRankCaption{this, "maxRankCaption"}; // replaces the small button
    Part<Animator> _levelUpAnimator{this, "levelUpAnimator"};
};

} // namespace vettle
