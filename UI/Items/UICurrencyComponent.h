#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Services/Player/CurrencyService.h"
#include "UI/Items/UICurrencyContainer.h"

namespace vettle {

enum class SortingLayer;
struct MetaResourceAmountUpdatedMessage;

// The currency bar of the hub and of many windows. It follows every change of a balance. The layout says what it shows:
//     "currencyContaines": {"length": 2}, "currencyContaines/0": {"type": "Vettle"}, ...
class UICurrencyComponent : public View {
public:
    Event<CurrenciesType> onCurrencyBuyClicked; // what it leads to has been asked for already

    void SetActive(CurrenciesType type, bool isActive);
    void SetActive(const Poly<MetaResourceBase>& resource, int balance); // shows a resource of an event, too
    void SetAllActive(bool isActive);
    bool IsActive(CurrenciesType type) const;

    void Show(Duration length); // slides in from above its parent
    void Hide(Duration length);
    void UpdateSortingLayer(SortingLayer layer, int order);

    Vector2 GetPosition(CurrenciesType type) const; // in the world: where its picture stands, for what flies there
    Image* GetImage(CurrenciesType type) const;

    // Counts, while the picture pulses: up to the balance if `value` is in it already, else on from there.
    void UpdateText(CurrenciesType type, int value, bool isAlreadyAdded);
    void UpdateTextImmediately(CurrenciesType type, int value); // beyond the balance

    // Pictures fly from there in the world to their place here. Ends when the first has arrived, and at once for a
    // currency that has no place.
    Task<> CollectAsync(CurrenciesType type, int amount, Vector2 from);

private:
    void OnCreated() override;
    void OnCurrencyUpdated(const CurrencyContainer& currency);
    void OnMetaResourceUpdated(const MetaResourceAmountUpdatedMessage& message);
    void OnCurrencyBuyClick(const UICurrencyContainer& slot);
    void RefreshAll();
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
