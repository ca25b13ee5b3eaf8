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

// What analytics and the rules against cheating book a change under.
VETTLE_ENUM(ItemType, Purchase = 0, Upgrade, Shop, Reward, Battle, Split, Fusion, Cheat, Tutorial, None, Modules,
            HardCurrencyExchange, IAP, DailyReward, BattleReward = 15, Dungeon, AccountLevel);

// A balance as it was when somebody asked, and how that currency looks.
struct CurrencyContainer {
    const StandaloneCurrencyStaticData* staticData = nullptr; // none for a currency that no screen shows
    CurrencyData data;

    SpriteId Sprite() const { return staticData ? staticData->commonData.sprite : SpriteId(); }
};

// What the player has of each currency. Nothing is remembered here: every answer comes from the player model.
class CurrencyService : public Service, public IResourceUser {
public:
    CurrencyService(ProgressionEventHub& hub, BackendClient& backend);

    bool IsEnough(CurrenciesType type, int amount) const;
    bool IsEnough(const CurrencyData& price) const { return IsEnough(price.type, price.amount); }
    bool CurrentPlayerHasAny(CurrenciesType type) const; // no, if there is no player yet
    int GetAmount(CurrenciesType type) const;
    CurrencyContainer GetCurrency(CurrenciesType type) const;
    const StandaloneCurrencyStaticData* GetCurrencyStaticData(CurrenciesType type) const;

    // Nobody checks here whether the player can afford it: ask first. Experience is no currency to them.
    ActionOutcome TrySpend(CurrenciesType type, int amount, ItemType itemType);
    ActionOutcome TryAdd(CurrenciesType type, int amount, ItemType itemType);
    // Sets it when forced.
    ActionOutcome UpdateAmount(CurrenciesType type, ItemType itemType, int amount, bool isForced);

    // What the player has won and not seen arrive yet. He owns it, but bars don't count it until it is released.
    void HoldBack(CurrenciesType type, int amount);
    void Release(CurrenciesType type, int amount);
    int GetShownAmount(CurrenciesType type) const;

    void ToggleCurrencyOverlay(bool isVisible) { currencyOverlayToggled.Raise(isVisible); }

    // Pictures fly from here to there in the world, one after another. Ends when the last has arrived.
    Task<> PlayCollectionAnimationAsync(CurrenciesType type, Vector2 start, Vector2 end, Duration length, int count,
                                        CancelToken token = {});
    Task<> PlayCustomCollectionAnimationAsync(SpriteId coin, Vector2 start, Vector2 end, Duration length, int count,
                                              CancelToken token = {});

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override { _resources = nullptr; }

    Event<int, CurrenciesType> onCurrencySpent; // before the next one
    Event<CurrencyContainer> onCurrencyUpdated;
    Event<CurrenciesType, int> onCurrencyArrived; // of what was held back
    Event<bool> currencyOverlayToggled;

private:
    void OnCurrencyUpdated(const CurrencyUpdatedMessage& message);

    BackendClient& _backend;
    const CurrenciesResourceProvider* _resources = nullptr; // while it is retained
    const Subscription _updated;
    std::map<CurrenciesType, int> _heldBack;
};

} // namespace vettle
