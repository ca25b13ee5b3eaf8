#pragma once

#include "Platform/Engine/Scene/Vector.h"
#include "Platform/Model/ActionOutcome.h"
#include "Platform/Values/Enum.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "Services/StaticData/LookData.h"

namespace vettle {

class BackendClient;
class CurrenciesResourceProvider;
class ProgressionEventHub;
struct CurrencyUpdatedMessage;

// The reason for a currency change, as reported to analytics and to cheat detection.
VETTLE_ENUM(ItemType, Purchase = 0, Upgrade, Shop, Reward, Battle, Split, Fusion, Cheat, Tutorial, None, Modules,
            HardCurrencyExchange, IAP, DailyReward, BattleReward = 15, Dungeon, AccountLevel);

// A snapshot of one balance, with the static data to display it.
struct CurrencyContainer {
    const StandaloneCurrencyStaticData* staticData = nullptr; // null for a currency that no screen shows
    CurrencyData data;

    SpriteId Sprite() const { return staticData ? staticData->commonData.sprite : SpriteId(); }
};

// Reads and changes the player's balances. It caches nothing: every answer comes from the player model.
class CurrencyService : public Service, public IResourceUser {
public:
    CurrencyService(ProgressionEventHub& hub, BackendClient& backend);

    bool IsEnough(CurrenciesType type, int amount) const;
    bool IsEnough(const CurrencyData& price) const { return IsEnough(price.type, price.amount); }
    bool CurrentPlayerHasAny(CurrenciesType type) const; // false before a session has started
    int GetAmount(CurrenciesType type) const;
    CurrencyContainer GetCurrency(CurrenciesType type) const;
    const StandaloneCurrencyStaticData* GetCurrencyStaticData(CurrenciesType type) const;

    // These do not check the balance: call `IsEnough` first. They throw for `CurrenciesType::XP`.
    ActionOutcome TrySpend(CurrenciesType type, int amount, ItemType itemType);
    ActionOutcome TryAdd(CurrenciesType type, int amount, ItemType itemType);
    // Adds `amount`, or sets the balance to it if `isForced`.
    ActionOutcome UpdateAmount(CurrenciesType type, ItemType itemType, int amount, bool isForced);

    // Subtracts `amount` from what the currency bars show until it is released. The player already owns it; the bar
    // counts up when the reward's coins land.
    void HoldBack(CurrenciesType type, int amount);
    void Release(CurrenciesType type, int amount);
    int GetShownAmount(CurrenciesType type) const;

    void ToggleCurrencyOverlay(bool isVisible) { currencyOverlayToggled.Raise(isVisible); }

    // Lets `count` coins fly from `start` to `end`, in world coordinates. Completes when the last one has landed.
    Task<> PlayCollectionAnimationAsync(CurrenciesType type, Vector2 start, Vector2 end, Duration length, int count,
                                        CancelToken token = {});
    Task<> PlayCustomCollectionAnimationAsync(SpriteId coin, Vector2 start, Vector2 end, Duration length, int count,
                                              CancelToken token = {});

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override { _resources = nullptr; }

    Event<int, CurrenciesType> onCurrencySpent; // raised before `onCurrencyUpdated`
    Event<CurrencyContainer> onCurrencyUpdated;
    Event<CurrenciesType, int> onCurrencyArrived; // raised by `Release(type, amount)`
    Event<bool> currencyOverlayToggled;

private:
    void OnCurrencyUpdated(const CurrencyUpdatedMessage& message);

    BackendClient& _backend;
    const CurrenciesResourceProvider* _resources = nullptr; // null until `Retain`
    const Subscription _updated;
    std::map<CurrenciesType, int> _heldBack;
};

} // namespace vettle
