#include "Services/Offers/OfferResourceProvider.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Config/AssetKeyId.h"

namespace vettle {

static std::string LookKeyOf(const ShopOfferInfo& offer) {
    return offer.assetKey ? offer.assetKey->value.String() : std::string();
}

Task<std::shared_ptr<OfferLooks>> OfferResourceProvider::LoadLooksAsync(AssetLoaderService& loader,
                                                                        std::vector<OfferInGroup> offers) const {
    std::vector<std::pair<const ShopOfferInfo*, Task<AssetReference<OfferLook>>>> loads;
    std::set<std::string> started;
    for (const OfferInGroup& each : offers)
        if (const std::string key = LookKeyOf(*each.offer); started.insert(key).second)
            loads.emplace_back(each.offer, loader.LoadAsync<OfferLook>(key));

    const auto looks = std::make_shared<OfferLooks>();
    for (const auto& [offer, load] : loads) {
        std::string error = "there is no asset with this key";
        try {
            AssetReference<OfferLook> look = co_await load;
            if (look) {
                looks->emplace(LookKeyOf(*offer), std::move(look));
                continue;
            }
        } catch (const std::exception& failure) {
            error = failure.what();
        }
        LogError(Format("[OfferResourceProvider] Failed to load offer factory. OfferId={0}, AssetKey={1}, Error={2}",
                        offer->offerId, LookKeyOf(*offer), error));
    }
    co_return looks;
}

bool OfferResourceProvider::ReplaceLooks(OfferLooks looks) {
    const bool hasChanged = !std::ranges::equal(std::views::keys(looks), std::views::keys(_looks));
    _looks = std::move(looks); // the new references already exist, so assets that are still used stay loaded
    return hasChanged;
}

const OfferLook* OfferResourceProvider::FindLook(const ShopOfferInfo& offer) const {
    const auto found = _looks.find(LookKeyOf(offer));
    return found == _looks.end() ? nullptr : &found->second.Asset();
}

} // namespace vettle
