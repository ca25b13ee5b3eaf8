#include "SharedCode/Chests/TLEChestEvent.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Chests/GachaChestData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

TLEChestEventModel* FindChestEvent(PlayerModel& player, const Text& keyId) {
    return const_cast<TLEChestEventModel*>(FindChestEvent(std::as_const(player), keyId));
}

const TLEChestEventModel* FindChestEvent(const PlayerModel& player, const Text& keyId) {
    auto events = EventsOf<TLEChestEventModel>(player);
    std::erase_if(events,
                  [&](const auto* event) { return !event->EventContent() || event->EventContent()->keyId != keyId; });
    if (events.size() > 1)
        player.Log().Warning(
            "[TLEChests] Trying to GetModelByKeyId {0}, but the count of models with this keyId is {1}", keyId,
            events.size());
    const auto priority = [](const TLEChestEventModel* event) {
        return event->IsInActivePhase() ? 2 : event->IsKeyConsumePossible() ? 1 : 0;
    };
    const auto first = std::ranges::max_element(events, {}, priority);
    return first == events.end() ? nullptr : *first;
}

void TLEChestEventModel::AddKeys(PlayerModel& player, const RewardSource& source, int amount) {
    keysAmount = WrappingAdd(keysAmount, amount);
    const TLEChestKeyMetaResource resource(EventContent()->keyId);
    const Text name = "TLEKey_" + resource.keyId.String();
    ReportResourceChange(player, resource, name, ItemCategory::Gacha, keysAmount, amount, source);
}

bool TLEChestEventModel::IsKeyConsumePossible() const {
    return IsActivePhase(phase) || (!IsRunningOrAhead() && !isExpiredKeyConversionCompleted);
}

int TLEChestEventModel::GetDropsAmountForDropType(GachaChestDropType type) const {
    return type == GachaChestDropType::DropX1 ? 1 : 10;
}

int TLEChestEventModel::GetBuyPrice(GachaChestDropType type) const {
    return WrappingMultiply(EventContent()->buyX1Price, GetDropsAmountForDropType(type));
}

int TLEChestEventModel::GetDropsLeftToGuarantee() const {
    const int interval = EventContent()->dropsForGuaranteedRewardCount;
    return interval < 2 ? 1 : interval - chestDropsCount % interval;
}

bool TLEChestEventModel::IsGuaranteeRewardAvailable() const {
    return GetDropsLeftToGuarantee() == 1 && EventContent()->guaranteeDropType != GuaranteeDropType::None;
}

bool TLEChestEventModel::IsNewModuleGuaranteeRewardAvailable() const {
    return IsGuaranteeRewardAvailable() && EventContent()->guaranteeDropType == GuaranteeDropType::NewModuleAndRarity;
}

bool CanBeDrawn(const ChestPool& pool) {
    return std::ranges::any_of(pool, [](const TLEChestRewardItem* item) { return item->weight > 0; });
}

ChestPool TLEChestEventModel::GetPool() const {
    ChestPool pool;
    for (const Owned<TLEChestRewardItem>& item : EventContent()->rewardsToDrop)
        if (item && item->reward) pool.push_back(&*item);
    return pool;
}

// Keeps the blueprints of this rarity. With `mustBeNew`, keeps only those of modules that the player does not own.
static ChestPool Filter(ChestPool pool, const PlayerModel& player, Rarity rarity, bool mustBeNew) {
    std::erase_if(pool, [&](const TLEChestRewardItem* item) {
        const auto* blueprint = item->reward.As<BlueprintReward>();
        const ModuleSharedData* module =
            blueprint ? player.Config().modulesConfig.Find(blueprint->templateId) : nullptr;
        if (!module || module->rarity != rarity) return true;
        return mustBeNew && player.Inventory().IsModuleUnlocked(blueprint->templateId);
    });
    return pool;
}

bool TLEChestEventModel::IsNewModuleGuaranteePossible(const PlayerModel& player) const {
    return !Filter(GetPool(), player, EventContent()->guaranteedRewardRarity, true).empty();
}

// Ignores a guarantee that no reward can fulfil.
ChestPool TLEChestEventModel::GetPoolOfNextDrop(const PlayerModel& player) const {
    ChestPool pool = GetPool();
    if (!IsGuaranteeRewardAvailable()) return pool;
    const Rarity rarity = EventContent()->guaranteedRewardRarity;
    if (IsNewModuleGuaranteeRewardAvailable())
        if (ChestPool ofNewModules = Filter(pool, player, rarity, true); CanBeDrawn(ofNewModules)) return ofNewModules;
    ChestPool ofRarity = Filter(pool, player, rarity, false);
    return CanBeDrawn(ofRarity) ? ofRarity : pool;
}

// The player's keys do not lose value. A guarantee stays as it is once the player has come closer to it.
void TLEChestEventModel::PreserveProgressIn(TLEChestEventContent& planned, const PlayerModelBase&) const {
    const TLEChestEventContent& own = *EventContent();
    if (keysAmount > 0) {
        planned.buyX1Price = std::min(planned.buyX1Price, own.buyX1Price);
        planned.conversionRateToStandaloneKey =
            std::max(planned.conversionRateToStandaloneKey, own.conversionRateToStandaloneKey);
    }
    if (own.guaranteeDropType != GuaranteeDropType::None &&
        GetDropsLeftToGuarantee() < own.dropsForGuaranteedRewardCount) {
        planned.guaranteeDropType = own.guaranteeDropType;
        planned.guaranteedRewardRarity = own.guaranteedRewardRarity;
        planned.dropsForGuaranteedRewardCount = own.dropsForGuaranteedRewardCount;
    }
}

void TLEChestEventModel::ConvertExpiredKeys(PlayerModel& player) {
    if (const int keys = keysAmount; keys > 0) {
        const RewardSource source{.source = "tle_key_conversion"};
        const std::int64_t printKeys = std::int64_t{keys} * EventContent()->conversionRateToStandaloneKey;
        constexpr std::int64_t kMaxAmount = std::numeric_limits<int>::max();
        player.Currencies().AddCurrency(CurrenciesType::PrintKey, static_cast<int>(std::min(printKeys, kMaxAmount)),
                                        player, source);
        AddKeys(player, source, -keys);
    }
    isExpiredKeyConversionCompleted = true;
    SetEventFinalized(player);
}

std::int64_t TLEChestEventModel::GetBuyPriceInVuvo(int keys) const {
    return std::int64_t{keys} * EventContent()->keyPriceInVuvo;
}

void TLEChestRewardItem::Describe(Record<TLEChestRewardItem>& record) {
    record.Member(1, "Reward", &TLEChestRewardItem::reward);
    record.Member(2, "Weight", &TLEChestRewardItem::weight);
}

void TLEChestWidgetBase::Describe(Record<TLEChestWidgetBase>&) {}

void TLEChestEventContent::Describe(Record<TLEChestEventContent>& record) {
    record.Code(3);
    record.Member(1, "EventNameLocalized", &TLEChestEventContent::eventNameLocalized);
    record.Member(2, "KeyId", &TLEChestEventContent::keyId);
    record.Member(3, "KeyAssetKey", &TLEChestEventContent::keyAssetKey);
    record.Member(4, "BundleAssetKey", &TLEChestEventContent::bundleAssetKey);
    record.Member(5, "Priority", &TLEChestEventContent::priority);
    record.Member(6, "EndSoonPopupRepeatDelay", &TLEChestEventContent::endSoonPopupRepeatDelay);
    record.Member(7, "BuyX1Price", &TLEChestEventContent::buyX1Price);
    record.Member(8, "RewardsToDrop", &TLEChestEventContent::rewardsToDrop);
    record.Member(9, "GuaranteeDropType", &TLEChestEventContent::guaranteeDropType);
    record.Member(10, "GuaranteedRewardRarity", &TLEChestEventContent::guaranteedRewardRarity);
    record.Member(11, "DropsForGuaranteedRewardCount", &TLEChestEventContent::dropsForGuaranteedRewardCount);
    record.Member(12, "KeyPriceInVuvo", &TLEChestEventContent::keyPriceInVuvo);
    record.Member(14, "ConversionRateToStandaloneKey", &TLEChestEventContent::conversionRateToStandaloneKey);
    record.Member(15, "Widgets", &TLEChestEventContent::widgets);
}

void TLEChestWidgetDataModulesSet::Describe(Record<TLEChestWidgetDataModulesSet>& record) {
    record.Code(1);
    record.Member(1, "Element", &TLEChestWidgetDataModulesSet::element);
    record.Member(2, "Rarity", &TLEChestWidgetDataModulesSet::rarity);
    record.Member(3, "Modules", &TLEChestWidgetDataModulesSet::modules);
}

void TLEChestWidgetDataSingleModule::Describe(Record<TLEChestWidgetDataSingleModule>& record) {
    record.Code(2);
    record.Member(1, "Module", &TLEChestWidgetDataSingleModule::module);
}

void TLEChestEventModel::Describe(Record<TLEChestEventModel>& record) {
    record.Base<LiveOpsEventModelRoot>();
    record.Code(3);
    record.Member(1, "IsWelcomePopupShown", &TLEChestEventModel::isWelcomePopupShown);
    record.Member(2, "EndSoonPopupLastShowTime", &TLEChestEventModel::endSoonPopupLastShowTime);
    record.Member(3, "IsExpiredKeyConversionCompleted", &TLEChestEventModel::isExpiredKeyConversionCompleted);
    record.Member(4, "KeysAmount", &TLEChestEventModel::keysAmount);
    record.Member(5, "ChestDropsCount", &TLEChestEventModel::chestDropsCount);
    record.Member(6, "IsShopTabVisited", &TLEChestEventModel::isShopTabVisited);
}

} // namespace vettle
