#include "Features/Shop/Chests/ChestView.h"

#include "Features/Shop/Chests/ChestOpening.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Events/EventService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Shop/FreeDrop.h"
#include "Services/Shop/ShopService.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/ItemInfo.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

// --- both machines

void ChestPage::OnCreated() {
    _dropX1->OnClick([this] { DropAsync(GachaChestDropType::DropX1); });
    _dropX10->OnClick([this] { DropAsync(GachaChestDropType::DropX2); });
    _infoButton->OnClick([this] {
        ShowChanceTable({.rewards = Chances()});
        Services().audio.PlaySound(GameSound::ClickInfoButton);
    });
}

void ChestPage::OnUpdate() {
    const Color brassInk{0.165f, 0.1f, 0.03f, 1}, ink{0.957f, 0.945f, 0.91f, 1};
    const bool isUnaffordable = _dropX1->IsActiveSelf() && _dropX1->State() == PriceState::Unaffordable;
    _partsText->color = isUnaffordable ? ink : brassInk;
}

static std::string PartsText(const ChestDrop& drop) {
    const int parts = CountParts(drop);
    return parts == 1 ? Translate("chest_parts_one") : Translate("chest_parts", parts);
}

void ChestPage::ShowPrices() {
    _partsText->text = PartsText({GachaChestDropType::DropX1, EventId()});
    _morePartsText->text = PartsText({GachaChestDropType::DropX2, EventId()});
    for (const auto& [button, type] :
         {std::pair(&*_dropX1, GachaChestDropType::DropX1), std::pair(&*_dropX10, GachaChestDropType::DropX2)})
        if (const std::optional<MetaResourcePrice> price = PriceOf({type, EventId()})) button->Show(*price);
}

Task<> ChestPage::DropAsync(GachaChestDropType type) {
    Services().audio.PlaySound(GameSound::ClickBuyLootBox);
    if (std::exchange(_isAsking, true)) co_return;
    const bool canPay = co_await AskForKeysAsync({type, EventId()});
    _isAsking = false;
    if (!canPay) co_return;
    if (const auto rewards = TryDrop(type))
        OpenAsync(*rewards, type);
    else
        ShowErrorPopup({}, Translate("chest_refused"));
}

Task<> ChestPage::OpenAsync(List<Poly<PlayerReward>> rewards, GachaChestDropType type) {
    co_await OpenChestsAsync(std::move(rewards), {type, EventId()});
}

// --- the fabricator

void ChestView::OnCreated() {
    ChestPage::OnCreated();
    ShowPrices();
    _freeDropButton->OnClick([this] { DropFree(); });
    _moduleInfoButton->OnClick([this] {
        if (_shownModule) ShowItemInfo(std::make_shared<ItemInfoGroup>(ItemInfoGroup{_shownModule}), 0);
    });
    Listen(Services().events.On<EventType::OnGachaChestDrop>(),
           [this](const EventType::OnGachaChestDrop& again) { DropAsync(again.type); });

    using enum ModuleType;
    constexpr std::array kTypes{Head, LeftHand, RightHand, Torso, Legs, Skeleton};
    for (int i = 0; i < _types.Count(); ++i)
        _types[i].SetPercentage(GetPercentageByType(kTypes.at(static_cast<std::size_t>(i))));
    ShowRarities(_rarities, &GetPercentageByRarity);
    RefreshFreeDrop();
    ShowPreviewsAsync();
}

void ChestView::RefreshFreeDrop() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    const bool isFree = IsAvailableFreeDrop(player, Services().tutorial, player->Now());
    if (std::exchange(_isFree, isFree).value_or(isFree) != isFree)
        Services().shop.onBadgesChanged.Raise(); // the free drop has appeared, or was used
    _freeDropButton->SetActive(isFree);
    _dropX1->SetActive(!isFree);
    Node& first = isFree ? static_cast<Node&>(*_freeDropButton) : *_dropX1;
    if (_partsText->Parent() != &first) _partsText->SetParent(first);
    const bool willBeFree = !isFree && player->Config().gachaChestsConfig->gachaChestIsFreeDrop;
    _freeDropTimer->SetActive(willBeFree && Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_7));
    const std::int64_t left = GetNextFreeDropTime(*player, player->Now()).milliseconds;
    const std::int64_t minutes = left < 1000 ? 0 : (left + 59'999) / 60'000; // rounded up
    _freeDropText->text = Translate("common_txt_timer_free_in", minutes / 60, minutes % 60);
}

void ChestView::DropFree() {
    const auto dropped = ExecuteAndCatch<ChestsRewardCompletedMessage>(GachaChestBluePrintRewardsFreeAction());
    if (dropped)
        OpenAsync(dropped->rewards, dropped->dropType);
    else
        ShowErrorPopup({}, Translate("chest_free_refused"));
    RefreshFreeDrop();
}

std::optional<List<Poly<PlayerReward>>> ChestView::TryDrop(GachaChestDropType type) {
    const auto dropped = ExecuteAndCatch<ChestsRewardCompletedMessage>(GachaChestsBlueprintRewardAction(type));
    return dropped ? std::optional(dropped->rewards) : std::nullopt;
}

std::vector<WeightedReward> ChestView::Chances() const {
    std::vector<WeightedReward> chances;
    for (const ModuleSharedData* module : GetChestModules())
        chances.push_back({BlueprintReward(module->templateId, 1), module->chestsWeight});
    return chances;
}

// --- the preview of modules

Task<> ChestView::ShowPreviewsAsync() {
    const auto settings = Services().assetLoader.LoadNow<ChestsStaticData>("ChestsStaticData");
    const Duration fade = Seconds(0.5);
    for (bool isFirst = true;; isFirst = false) {
        const ModuleSharedData* const next = _previews.Next(settings.Asset());
        if (!next) {
            LogWarning("No modules available.");
            _preview->SetActive(false);
        } else {
            if (!isFirst) co_await Play(FadeTo(*_preview, 0, fade)).Ended();
            _preview->SetActive(true);
            ShowPreview(*next);
            if (!isFirst) co_await Play(FadeTo(*_preview, 1, fade)).Ended();
        }
        co_await Delay(Seconds(settings.Asset().changeModuleTimerSeconds));
    }
}

void ChestView::ShowPreview(const ModuleSharedData& module) {
    const auto container = Services().modules.MakeNewModule(module.templateId);
    const ModuleStaticData* const look = Services().modules.GetModuleStaticDataBySharedData(module);
    if (!container || !look) return;
    _module->UpdateSkins(*container);
    _elementIcon->UpdateElementSprite(module.element);
    _moduleName->text = Translate(look->nameLocalizationKey);
    _moduleRarity->text = Translate(GetRarityLocalizedKey(module.rarity));
    for (UIRarityColorText* const text : {&*_moduleName, &*_moduleRarity}) text->UpdateColor(module.rarity);
    _rarityGlow->color = _moduleRarity->color;
    _shownModule = std::make_shared<ItemViewModel>(
        ItemViewModel{.item = ModuleItem{module.templateId}, .isNew = IsNewModule(module.templateId)});
}

} // namespace vettle
