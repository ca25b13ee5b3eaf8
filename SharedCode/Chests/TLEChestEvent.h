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
bool CanBeDrawn(const ChestPool& pool); // true if a reward has a weight above 0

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
    // Returns true if both events use the same keys.
    bool ShouldWarnAboutOverlapWith(const LiveOpsEventContent& other) const override;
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

    int GetDropsAmountForDropType(GachaChestDropType type) const; // 1 or 10
    int GetBuyPrice(GachaChestDropType type) const;               // in keys
    bool IsEnoughKeysToBuy(GachaChestDropType type) const { return keysAmount >= GetBuyPrice(type); }
    int GetDropsLeftToGuarantee() const; // 1 if the next drop is guaranteed
    bool IsGuaranteeRewardAvailable() const;
    bool IsNewModuleGuaranteePossible(const PlayerModel& player) const;
    ChestPool GetPool() const; // all rewards of the chest
    // Contains only guaranteed rewards if the next drop has a guarantee.
    ChestPool GetPoolOfNextDrop(const PlayerModel& player) const;

    // A negative amount spends keys. This does not check the balance.
    void AddKeys(PlayerModel& player, const RewardSource& source, int amount);
    bool IsKeyConsumePossible() const;
    bool IsWaitingForPlayer() const override { return keysAmount > 0; } // unused keys are converted after the event
    void PreserveProgressIn(TLEChestEventContent& planned, const PlayerModelBase&) const override;
    bool IsEventCompletedForUser() const { return !IsRunningOrAhead() && isExpiredKeyConversionCompleted; }
    std::int64_t GetBuyPriceInVuvo(int keys) const;
    void ConvertExpiredKeys(PlayerModel& player); // converts them to print keys and ends the event for the player

    static void Describe(Record<TLEChestEventModel>& record);

private:
    bool IsRunningOrAhead() const { return phase < LiveOpsEventPhase::Review; }
    bool IsNewModuleGuaranteeRewardAvailable() const;
};

// Finds the event that uses this kind of keys. A running event comes before an ended one whose keys are not converted
// yet. Null if no event uses them.
TLEChestEventModel* FindChestEvent(PlayerModel& player, const Text& keyId);
const TLEChestEventModel* FindChestEvent(const PlayerModel& player, const Text& keyId);

} // namespace vettle
