#include "Features/Shop/Chests/TLEChestView.h"

#include "Platform/Engine/Core/Letters.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "Services/Utils/Colors.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/ItemInfo.h"
#include "UI/Rewards/ModuleSets.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Robots/RobotModuleSetBuilder.h"

namespace vettle {

TLEChestEventHandler& ChestEvents() { return Services().liveEvents.GetEventHandler<TLEChestEventHandler>(); }

// --- featured rewards

std::shared_ptr<ItemViewModel> TLEChestWidget::Show(const TLEChestWidgetBase& data) {
    _infoButton->interactable = false;
    _element->SetActive(false);
    _powerContext->SetActive(dynamic_cast<const TLEChestWidgetDataSingleModule*>(&data));
    ItemViewModel item;
    if (const auto* const set = dynamic_cast<const TLEChestWidgetDataModulesSet*>(&data)) {
        ModulesSetWidgetData modules{.element = set->element, .rarity = set->rarity};
        for (const auto& [type, module] : set->modules) modules.modules.Add(module);
        if (const auto robot = RobotModuleSetBuilder(Services().modules).BuildFromWidget(modules)) {
            _figure->UpdateSkins(*robot);
            _power->text = FormattedAmount(robot->GetTotalPower());
            ShowElement(set->element == ElementType::None ? robot->GetElementType() : set->element);
        }
        _name->text = Translate(GetRarityLocalizedKey(set->rarity));
        _name->UpdateColor(set->rarity);
        item.item = MakeModuleSet(modules.modules.Items(), set->rarity);
        return std::make_shared<ItemViewModel>(std::move(item));
    }
    const auto* const single = dynamic_cast<const TLEChestWidgetDataSingleModule*>(&data);
    const auto module = single ? Services().modules.GetModuleContainerByTemplateId(single->module) : nullptr;
    if (!module) return nullptr;
    _figure->UpdateSkins(*module);
    _name->text =
        Translate(Services().modules.GetModuleStaticDataBySharedData(module->SharedData())->nameLocalizationKey);
    _name->UpdateColor(module->SharedData().rarity);
    _power->text = FormattedAmount(module->GetTotalPower());
    ShowElement(module->SharedData().element);
    item.item = ModuleItem{single->module};
    item.isNew = IsNewModule(single->module);
    return std::make_shared<ItemViewModel>(std::move(item));
}

void TLEChestWidget::ShowElement(ElementType element) {
    _element->SetActive(element != ElementType::None);
    _element->UpdateElementSprite(element);
}

void TLEChestWidget::SetItemInfoGroup(std::shared_ptr<const ItemInfoGroup> group, int index) {
    _infoButton->interactable = true;
    _infoButton->OnClick([group, index] { ShowItemInfo(group, index); });
}

// --- guaranteed rewards

void TLEChestGuaranteeLabelComponent::Refresh(const TLEChestEventModel& event) {
    const TLEChestEventContent& content = *event.EventContent();
    SetActive(content.guaranteeDropType != GuaranteeDropType::None);
    if (!IsActiveSelf()) return;
    const bool isNow = event.IsGuaranteeRewardAvailable();
    const bool isNewModule = content.guaranteeDropType == GuaranteeDropType::NewModuleAndRarity &&
                             event.IsNewModuleGuaranteePossible(Services().backend.Player());
    const Color color = StaticData().colors->GetColorForRarity(content.guaranteedRewardRarity).ToColor();
    const std::string hex = GetStringFromColor(color);
    const std::string rarity = ToUpper(Translate(GetRarityLocalizedKey(content.guaranteedRewardRarity)));
    const char* const now =
        isNewModule ? "feature_tle_chest_now_new_module_guaranteed" : "feature_tle_chest_now_item_guaranteed";
    const char* const later =
        isNewModule ? "feature_tle_chest_more_new_module_guaranteed" : "feature_tle_chest_more_item_guaranteed";
    _guaranteeLabel->text =
        isNow ? Translate(now, hex, rarity) : Translate(later, event.GetDropsLeftToGuarantee(), hex, rarity);
}

// --- the machine

void TLEChestView::Show(ModelGuid event, UICurrencyComponent& currencyBar) {
    _event = event;
    _currencyBar = Handle<UICurrencyComponent>(currencyBar);
    const TleChestEventController& controller = *Controller();
    const TLEChestEventContent& content = controller.Content();
    _scenery->Show(controller.Bundle().scenery.String());
    _eventName->text = Translate(content.eventNameLocalized);
    ShowChances(content);
    ShowWidgets(content);
    Listen<MetaResourceAmountUpdatedMessage, &TLEChestView::Refresh>(Services().hub);
    Listen(ChestEvents().onEventPhaseChanged, [this](auto& changed, LiveOpsEventPhase) {
        if (changed.id == _event) ShowTimer();
    });
    Listen(Services().events.On<EventType::OnTLEGachaChestDrop>(),
           [this](const EventType::OnTLEGachaChestDrop& again) { DropAsync(again.type); });
    Refresh();
    ShowTimer();
    if (controller.Model().isShopTabVisited) return;
    (void)Services().backend.ExecuteAction(SetTLEChestShopTabVisitedAction(event));
    // A player who has seen the machine needs no welcome pop-up.
    (void)Services().backend.ExecuteAction(SetTLEChestWelcomeShownAction(event));
}

void TLEChestView::Refresh() {
    const TleChestEventController* const controller = Controller();
    if (!controller) return;
    ShowPrices();
    _guarantee->Refresh(controller->Model());
    if (UICurrencyComponent* const bar = _currencyBar.Get()) {
        bar->SetAllActive(false);
        bar->SetActive(TLEChestKeyMetaResource(controller->Content().keyId), controller->Model().keysAmount);
    }
}

void TLEChestView::ShowTimer() {
    const TleChestEventController* const controller = Controller();
    const bool isOn = controller && controller->Model().IsInActivePhase();
    _timer->ShowUntilEndOf(isOn ? controller->Model().schedule : nullptr);
}

void TLEChestView::ShowChances(const TLEChestEventContent& content) {
    const auto moduleOf = [&config = Services().backend.Player().Config()](const PlayerReward& reward) {
        const auto* const blueprint = dynamic_cast<const BlueprintReward*>(&reward);
        return blueprint ? config.modulesConfig.Find(blueprint->templateId) : nullptr;
    };
    using enum ModuleType;
    constexpr std::array kTypes{Head, LeftHand, RightHand, Torso, Legs, Skeleton};
    for (int i = 0; i < _types.Count(); ++i) {
        const ModuleType type = kTypes.at(static_cast<std::size_t>(i));
        std::optional<int> minAmount, maxAmount;
        const auto isOfType = [&](const PlayerReward& reward) {
            const ModuleSharedData* const module = moduleOf(reward);
            if (!module || module->type != type) return false;
            const int amount = dynamic_cast<const BlueprintReward&>(reward).amount;
            minAmount = std::min(minAmount.value_or(amount), amount);
            maxAmount = std::max(maxAmount.value_or(amount), amount);
            return true;
        };
        const float percentage = GetDropPercentage(content.rewardsToDrop, isOfType);
        _types[i].SetActive(percentage > 0);
        _types[i].SetPercentage(percentage);
        _types[i].SetRange(minAmount.value_or(0), maxAmount.value_or(0));
    }
    const float currencies = GetDropPercentage(
        content.rewardsToDrop, [](const PlayerReward& reward) { return dynamic_cast<const CurrencyReward*>(&reward); });
    _currencies->SetActive(currencies > 0);
    _currencies->SetPercentage(currencies);
    ShowRarities(_rarities, [&](Rarity rarity) {
        return GetDropPercentage(content.rewardsToDrop, [&](const PlayerReward& reward) {
            const ModuleSharedData* const module = moduleOf(reward);
            return module && module->rarity == rarity;
        });
    });
}

void TLEChestView::ShowWidgets(const TLEChestEventContent& content) {
    auto group = std::make_shared<ItemInfoGroup>();
    std::vector<TLEChestWidget*> known;
    for (int i = 0; i < _widgets.Count(); ++i) {
        const bool isThere = i < content.widgets.Size() && content.widgets[i];
        _widgets[i].SetActive(isThere);
        const auto item = isThere ? _widgets[i].Show(*content.widgets[i]) : nullptr;
        if (!item) continue;
        group->push_back(item);
        known.push_back(&_widgets[i]);
    }
    for (int i = 0; i < std::ssize(known); ++i) known[static_cast<std::size_t>(i)]->SetItemInfoGroup(group, i);
}

std::optional<List<Poly<PlayerReward>>> TLEChestView::TryDrop(GachaChestDropType type) {
    const auto dropped = ExecuteAndCatch<TLEChestDropCompletedMessage>(DropTLEGachaChestsRewardAction(type, _event));
    return dropped ? std::optional(dropped->rewards) : std::nullopt;
}

std::vector<WeightedReward> TLEChestView::Chances() const {
    std::vector<WeightedReward> chances;
    if (const TleChestEventController* const controller = Controller())
        for (const Owned<TLEChestRewardItem>& item : controller->Content().rewardsToDrop)
            if (item) chances.push_back({item->reward, item->weight});
    return chances;
}

} // namespace vettle
