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

// By how much one characteristic has grown.
class UIItemCharacteristicBonusValue : public View {
public:
    void Initialize(const SpriteId& icon, const std::string& text);
    void Hide() { SetActive(false); }
    bool IsVisible() const { return IsActive(); }

private:
    Part<Image> _icon{this, "icon"};
    Part<Label> _value{this, "value"};
};

// Under the chosen module of the current robot: what its next level costs, or that it needs a rank first, or that it
// has all there is. It pays, and shows what was gained.
class ModuleLevelUpHandler : public View {
public:
    using Module = std::shared_ptr<const ModuleContainer>;

    void SetRobotView(RobotPortrait& robotView) { _robotView = &robotView; } // where gains rise from the module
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
    Part<Button> _smallRankUpButton{this,
                                    "smallRankUpButton"}; // a rank can be taken before the last level of the old one
    Part<RedDot> _smallRankUpgradeBadge{this, "smallRankUpgradeBadge", Required, "smallRankUpButton"};
    Part<Button> _rankUpButton{this, "rankUpButton"};
    Part<RedDot> _rankUpgradeBadge{this, "rankUpgradeBadge", Required, "rankUpButton"};
    Part<View> _maxLevelCaption{this, "maxLevelCaption"};
    Part<Label> _maxRankCaption{this, "maxRankCaption"}; // in place of the small button
    Part<Animator> _levelUpAnimator{this, "levelUpAnimator"};
};

} // namespace vettle
