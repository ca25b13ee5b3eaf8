#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Offers/OfferInGroup.h"
#include "Services/Offers/OfferLook.h"

namespace vettle {

// The looks of all offers that the player has now, each loaded once.
class OfferResourceProvider : public ResourceProvider<> {
public:
    // Of the offers that are there from now on. True when the set of looks has changed.
    Task<bool> LoadLooksAsync(AssetLoaderService& loader, std::vector<OfferInGroup> offers);
    const OfferLook* FindLook(const ShopOfferInfo& offer) const; // null for one that could not be loaded

private:
    std::map<std::string, AssetReference<OfferLook>> _looks; // by the offers' `AssetKey`
};

} // namespace vettle
