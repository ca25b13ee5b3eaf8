#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Offers/OfferInGroup.h"
#include "Services/Offers/OfferLook.h"

namespace vettle {

using OfferLooks = std::map<std::string, AssetReference<OfferLook>>; // by the offers' `AssetKey`

// The looks of all offers that the player has now, each loaded once.
class OfferResourceProvider : public ResourceProvider<> {
public:
    Task<std::shared_ptr<OfferLooks>> LoadLooksAsync(AssetLoaderService& loader,
                                                     std::vector<OfferInGroup> offers) const;
    bool Keep(OfferLooks looks); // from now on, and no others. True when the set has changed
    const OfferLook* FindLook(const ShopOfferInfo& offer) const; // null for one that could not be loaded

private:
    OfferLooks _looks;
};

} // namespace vettle
