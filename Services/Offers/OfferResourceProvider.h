#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/Offers/OfferInGroup.h"
#include "Services/Offers/OfferLook.h"

namespace vettle {

using OfferLooks = std::map<std::string, AssetReference<OfferLook>>; // by `AssetKey`

// The looks of all offers that are available to the player. Each one is loaded once.
class OfferResourceProvider : public ResourceProvider<> {
public:
    Task<std::shared_ptr<OfferLooks>> LoadLooksAsync(AssetLoaderService& loader,
                                                     std::vector<OfferInGroup> offers) const;
    bool ReplaceLooks(OfferLooks looks); // replaces the current looks; returns whether the set of keys has changed
    const OfferLook* FindLook(const ShopOfferInfo& offer) const; // null: the look could not be loaded

private:
    OfferLooks _looks;
};

} // namespace vettle
