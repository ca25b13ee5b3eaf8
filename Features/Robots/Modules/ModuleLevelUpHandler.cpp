#include "Features/Robots/Modules/ModuleLevelUpHandler.h"

#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Features/Robots/Modules/ModuleRankUpPopup.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Utils/Chance.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/RobotNotifications.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {

void UIItemCharacteristicBonusValue::Initialize(const SpriteId& icon, const std::string& text) {
    _icon->sprite = icon.String();
    _value->text = text;
    SetActive(true);
}

static const MetaResourcePrice* FindPrice(const std::vector<MetaResourcePrice>& prices, CurrenciesType type) {
    const auto found = std::ranges::find_if(
        prices, [&](const MetaResourcePrice& price) { return *price.resource == CurrencyMetaResource(type); });
    return found == prices.end() ? nullptr : &*found;
}

void ModuleLevelUpHandler::OnCreated() {
    _vettlePriceFormat = _levelUpPriceVettle->text;
    _didivarPriceFormat = _levelUpPriceDidivar->text;
    // Quick taps for several levels are allowed, but the first level with a price in Didivar needs a deliberate tap.
    IgnoreAccidentalTaps(*_levelUpButton,
                         [this] { return std::string(_levelUpPriceDidivar->IsActiveSelf() ? "dear" : ""); });
    _levelUpButton->OnClick([this] { OnLevelUpClicked(); });
    for (Button* const rankUp : {&*_rankUpButton, &*_smallRankUpButton}) {
        IgnoreRapidTaps(*rankUp); // this button replaces the level-up button, where the player may still be tapping
        rankUp->OnClick([this] { OnRankUpClicked(); });
    }
    _levelUpgradeBadge->ShowWhile([this] { return _module && IsUpgradeToMilestoneLevelPossible(*_module); });
    for (RedDot* const badge : {&*_rankUpgradeBadge, &*_smallRankUpgradeBadge})
        badge->ShowWhile([this] { return _module && IsRankUpgradePossibleForModule(*_module); });
    Listen(Services().modules.onModuleLevelUp, [this](const Module&) { UpdateView(); });
    Listen(Services().modules.onModuleRankUp, [this](const Module& module) { Initialize(module); });
    Listen(Services().currencies.onCurrencyUpdated, [this](const CurrencyContainer&) { UpdateView(); });
    Listen<BlueprintUpdateMessage, &ModuleLevelUpHandler::UpdateView>(Services().hub);
    for (UIItemCharacteristicBonusValue* const item : _levelUpItems) item->Hide();
    HideLevelUpUi();
}

void ModuleLevelUpHandler::Initialize(const Module& module) {
    if (module != _module) _gains->SetActive(false); // they belong to the previous module
    _module = module;
    UpdateView();
}

void ModuleLevelUpHandler::HideLevelUpUi() {
    _levelUpButton->SetActive(false);
    _smallRankUpButton->SetActive(false);
    _rankUpButton->SetActive(false);
    _maxLevelCaption->SetActive(false);
    _maxRankCaption->SetActive(false);
}

void ModuleLevelUpHandler::UpdateView() {
    if (!_module) return;
    HideLevelUpUi();
    for (RedDot* const badge : {&*_levelUpgradeBadge, &*_rankUpgradeBadge, &*_smallRankUpgradeBadge}) badge->Refresh();
    const ModuleService& modules = Services().modules;
    if (modules.IsModuleMaxLevelReached(*_module, true))
        _maxLevelCaption->SetActive(true);
    else if (modules.IsModuleMaxLevelReached(*_module, false)) {
        const bool isPossible = IsRankUpgradePossibleForModule(*_module);
        _rankUpButton->SetActive(true);
        _rankUpButton->SetBox(isPossible ? "primary" : "quiet"); // without the blueprints, it only shows the recipe
        _rankUpButton->sprite = isPossible ? "star brassInk" : "star brass";
    } else {
        _levelUpButton->SetActive(true);
        _smallRankUpButton->SetActive(!modules.IsMaxRankReached(*_module));
        _maxRankCaption->SetActive(modules.IsMaxRankReached(*_module));
        _insufficientPrices.clear();
        _isEnoughToLevelUp = modules.IsEnoughResourcesToLevelUpModule(*_module, &_insufficientPrices);
        ShowPrice(CurrenciesType::Vettle, *_levelUpPriceVettle, *_levelUpNotEnoughVettle, _vettlePriceFormat);
        ShowPrice(CurrenciesType::Didivar, *_levelUpPriceDidivar, *_levelUpNotEnoughDidivar, _didivarPriceFormat);
    }
}

// Shows the whole price, not just the missing part.
void ModuleLevelUpHandler::ShowPrice(CurrenciesType type, Label& enough, Label& notEnough, const std::string& format) {
    const std::vector<MetaResourcePrice> prices = _module->GetLevelUpPrice();
    const MetaResourcePrice* const price = FindPrice(prices, type);
    const bool isEnough = !FindPrice(_insufficientPrices, type);
    enough.SetActive(price && isEnough);
    notEnough.SetActive(price && !isEnough);
    if (price) enough.text = notEnough.text = Format(format, FormattedAmount(price->amount));
}

void ModuleLevelUpHandler::OnLevelUpClicked() {
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
    if (_isEnoughToLevelUp) {
        const ActionOutcome outcome = Services().modules.TryUpgradeModuleLevel(*_module);
        if (!HandleActionOutcome(outcome)) return;
        Services().audio.PlaySound(GameSound::LevelUp);
        // during a lesson, `HandleActionOutcome` also returns true for a refused action
        if (outcome == PlatformResult::Success) ShowLevelUp();
    } else {
        Services().audio.PlaySound(GameSound::ClickTab);
        if (!_insufficientPrices.empty()) AskForMissingAsync(_insufficientPrices.front(), "ModuleLevelUp");
    }
}

void ModuleLevelUpHandler::OnRankUpClicked() {
    GivePressFeedback(GameSound::ClickTab);
    Services().popups.EnqueueLast<ModuleRankUpPopup>({_module});
}

void ModuleLevelUpHandler::ShowLevelUp() {
    _gains->SetActive(true);
    for (UIItemCharacteristicBonusValue* const item : _levelUpItems) item->Hide();
    PlaceGains();
    _levelUpAnimator->Play("LevelUpAnimation");
    if (const auto robot = Services().robots.GetCurrentRobotContainer()) {
        LevelOverrides before;
        before.moduleOverrides[_module->TemplateId()] = {.levelOverrideDiff = -1};
        const int gain = robot->GetTotalPower() - robot->GetTotalPower(before);
        _powerIncreaseCaption->text =
            Translate("common_counter_text_pwr_with_base_icon_green_txt", FormattedAmount(gain));
    }
    ShowGains();
    _levelUpEffect->Play();
}

void ModuleLevelUpHandler::PlaceGains() {
    if (!_robotView) return;
    const bool isSkeleton = _module->Type() == ModuleType::Skeleton;
    const Box part = isSkeleton ? _robotView->Bounds() : _robotView->BoundsOf(ToRobotModule(_module->Type()));
    _gains->SetPosition(Vector3(_robotView->ToWorld()(part.Centre())));
}

void ModuleLevelUpHandler::ShowGains() {
    if (_module->GetLevelIndex() == 0) {
        LogError("Can't show upgrade characteristics count if module container level is 0!");
        return;
    }
    std::vector<NamedCharacteristic> gains;
    const CharacteristicsData before = _module->GetCharacteristics(-1);
    for (const NamedCharacteristic& now : _module->GetCharacteristics().GetPositiveCharacteristics())
        if (const int gain = now.value - std::max(before.GetValueByName(now.name), 0))
            gains.push_back({now.name, gain});
    for (const auto& [name, gain] : gains) {
        UIItemCharacteristicBonusValue* const place = FindFreePlace(static_cast<int>(gains.size()));
        if (!place) return;
        const CharacteristicsIconName look = StaticData().characteristics->GetItem(Text(name));
        place->Initialize(look.icon, Translate(look.shortName, gain));
    }
}

// With one or two gains, the outermost places stay empty. They are the last ones.
UIItemCharacteristicBonusValue* ModuleLevelUpHandler::FindFreePlace(int gains) const {
    const int left = gains == 1 ? 3 : gains == 2 ? 2 : 0;
    std::vector<UIItemCharacteristicBonusValue*> free;
    for (int i = 0; i < _levelUpItems.Count() - left; ++i)
        if (!_levelUpItems[i].IsActiveSelf()) free.push_back(&_levelUpItems[i]);
    return GetRandomElement(free);
}

} // namespace vettle
