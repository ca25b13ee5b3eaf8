#pragma once

#include "Features/Shop/ShopGroupContent.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Offers/OffersContent.h"

namespace vettle {

// Offers for scrap dust, available once the player has the processing plant. They change every day.
class SecretSectionGroupContent : public ShopGroupContent {
public:
    void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) override;
    bool ContentIsEmpty() const override { return !_offers || _offers->Count() == 0; }

private:
    OffersContent* _offers = nullptr;
    Part<OfferViewDurationComponent> _presetTimer{this, "presetTimer"};
    Part<ScrollView> _offersRoot{this, "offersRoot"};
};

void RegisterSecretSection(ShopService& shop);

} // namespace vettle
