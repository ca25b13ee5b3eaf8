#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"

namespace vettle {

struct PlayerModel;
struct PlayerReward;
struct RewardSource;

enum class GachaChestDropType : std::int32_t;

VETTLE_ENUM(GuaranteeDropType, None = 0, NewModuleAndRarity, ItemRarity);

struct TLEChestRewardItem {
    Poly<PlayerReward> reward;
    int weight = 0;

    static void Describe(Record<TLEChestRewardItem>& record);
};
using ChestPool = std::vector<const TLEChestRewardItem*>;
bool CanBeDrawn(const ChestPool& pool); // something of it has a weight

struct TLEChestWidgetBase : Polymorphic {
    static void Describe(Record<TLEChestWidgetBase>& record);
};

struct TLEChestEventContent : LiveOpsEventContent {
    LocalizedText eventNameLocalized;
    Text keyId;
    Text keyAssetKey;
    Text bundleAssetKey;
    int priority = 0;
    ModelDuration endSoonPopupRepeatDelay{3600000};
    int buyX1Price = 0;
    List<Owned<TLEChestRewardItem>> rewardsToDrop;
    GuaranteeDropType guaranteeDropType{};
    Rarity guaranteedRewardRarity{};
    int dropsForGuaranteedRewardCount = 1;
    int keyPriceInVuvo = 1;
    int conversionRateToStandaloneKey = 1;
    List<Poly<TLEChestWidgetBase>> widgets;

    void Validate(ConfigValidationResult& problems, const SharedConfigBase& config) const override;
    bool ShouldWarnAboutOverlapWith(const LiveOpsEventContent& other) const override; // both would take the same keys
    static void Describe(Record<TLEChestEventContent>& record);
};

struct TLEChestWidgetDataModulesSet : TLEChestWidgetBase {
    ElementType element{};
    Rarity rarity{};
    OrderedMap<ModuleType, ModuleTemplateId> modules;

    static void Describe(Record<TLEChestWidgetDataModulesSet>& record);
};

struct TLEChestWidgetDataSingleModule : TLEChestWidgetBase {
    ModuleTemplateId module;

    static void Describe(Record<TLEChestWidgetDataSingleModule>& record);
};

struct TLEChestEventModel : LiveOpsEventModelBase<TLEChestEventContent> {
    bool isWelcomePopupShown = false;
    EpochTime endSoonPopupLastShowTime;
    bool isExpiredKeyConversionCompleted = false;
    int keysAmount = 0;
    int chestDropsCount = 0;
    bool isShopTabVisited = false;

    int GetDropsAmountForDropType(GachaChestDropType type) const; // one or ten
    int GetBuyPrice(GachaChestDropType type) const;               // in keys
    bool IsEnoughKeysToBuy(GachaChestDropType type) const { return keysAmount >= GetBuyPrice(type); }
    int GetDropsLeftToGuarantee() const; // 1 if the next one is guaranteed
    bool IsGuaranteeRewardAvailable() const;
    bool IsNewModuleGuaranteePossible(const PlayerModel& player) const;
    ChestPool GetPool() const;                                    // what can be drawn at all
    ChestPool GetPoolOfNextDrop(const PlayerModel& player) const; // narrowed by a guarantee that is due

    void AddKeys(PlayerModel& player, const RewardSource& source, int amount); // negative to spend, without a check
    bool IsKeyConsumePossible() const;
    bool WaitsForPlayer() const override { return keysAmount > 0; } // keys are converted in review
    void KeepReachedIn(TLEChestEventContent& planned, PlayerModelBase&) const override;
    bool IsEventCompletedForUser() const { return !IsRunningOrAhead() && isExpiredKeyConversionCompleted; }
    std::int64_t GetBuyPriceInVuvo(int keys) const;
    void ConvertExpiredKeys(PlayerModel& player); // into print keys; the event is over for the player then

    static void Describe(Record<TLEChestEventModel>& record);

private:
    bool IsRunningOrAhead() const { return phase < LiveOpsEventPhase::Review; }
    bool IsNewModuleGuaranteeRewardAvailable() const;
};

// Who gets keys of this kind, and pays with them: the event that runs, before one that has ended and still keeps its
// own. Null if none uses them.
TLEChestEventModel* FindChestEvent(PlayerModel& player, const Text& keyId);

} // namespace vettle
