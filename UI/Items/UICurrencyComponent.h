#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Services/Player/CurrencyService.h"
#include "UI/Items/UICurrencyContainer.h"

namespace vettle {

enum class SortingLayer;
struct MetaResourceAmountUpdatedMessage;

// The currency bar of the hub and of many windows. It follows every change of a balance. The layout sets the
// currencies:
//     "currencyContaines": {"length": 2}, "currencyContaines/0": {"type": "Vettle"}, ...
class UICurrencyComponent : public View {
public:
    Event<CurrenciesType> onCurrencyBuyClicked; // raised after the shop or the pop-up has been requested

    // For a bar that appears only while one reward arrives. Held-back currencies do not fly to it, but it counts them.
    bool isForOneReward = false;

    void SetActive(CurrenciesType type, bool isActive);
    void SetActive(const Poly<MetaResourceBase>& resource, int balance); // also shows a resource of an event
    void SetAllActive(bool isActive);
    void ShowOnly(const Poly<MetaResourceBase>& resource); // also a currency that the layout does not list
    bool IsActive(CurrenciesType type) const;

    void Show(Duration length); // slides in from above the parent
    void Hide(Duration length);
    void UpdateSortingLayer(SortingLayer layer, int order);

    // in the world: the middle of the currency's picture, as a target for flying pictures
    Vector2 GetPosition(CurrenciesType type) const;
    Image* GetImage(CurrenciesType type) const;

    // Counts to the new amount while the picture pulses. `isAlreadyAdded`: the balance contains `value` already, so
    // counting ends at the balance; otherwise it starts there.
    void UpdateText(CurrenciesType type, int value, bool isAlreadyAdded);
    void UpdateTextImmediately(CurrenciesType type, int value); // shows the balance plus `value`

    // Pictures fly from this place in the world to the bar. Ends when the first one has arrived, or at once if the bar
    // does not show the currency.
    Task<> CollectAsync(CurrenciesType type, int amount, Vector2 from);

private:
    void OnCreated() override;
    void OnCurrencyUpdated(const CurrencyContainer& currency);
    void OnMetaResourceUpdated(const MetaResourceAmountUpdatedMessage& message);
    void OnCurrencyBuyClick(const UICurrencyContainer& slot);
    void RefreshAll();
    int GetBalance(CurrenciesType type) const;
    void ShowValue(CurrenciesType type, int value);
    void SlideTo(float y, Duration length);
    UICurrencyContainer* FindSlot(CurrenciesType type) const;

    struct Count {
        LatestTween tween;
        int end = 0;
    };
    std::map<CurrenciesType, Count> _counts;
    LatestTween _sliding;
    PartList<UICurrencyContainer> _currencyContaines{this, "currencyContaines", 3};
    Part<UIMetaRewardCurrencyContainer> _currencyMetaRewardContainer{this, "currencyMetaRewardContainer", Absent};
};

} // namespace vettle
