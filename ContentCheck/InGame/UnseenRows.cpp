#include "ContentCheck/InGame/UnseenRows.h"

#include "ContentCheck/Mistakes.h"
#include "Features/Map/MapEpisode.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/LayoutCheck.h"
#include "Services/Offers/OfferLook.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Offers/ShopOfferView.h"

namespace vettle {
namespace {

// The shop leaves an offer out that none of its cards can show.
void CheckCardsOfOffers(const SharedGameConfig& config, Catalogue& catalogue, Mistakes& mistakes) {
    for (const ShopOfferInfo& offer : config.offers) {
        const std::string& key = offer.assetKey->value.String();
        if (!catalogue.Has(key, typeid(OfferLook))) continue; // told already
        const std::string problem = WhyNoCardShows(offer, catalogue.LoadNow<OfferLook>(key).Asset());
        if (!problem.empty())
            mistakes.Add("Offers", offer.offerId.AsText(), "the shop leaves it out: " + problem, "Rewards");
    }
}

using Report = std::function<void(const std::string& what)>;

void CheckMap(const std::string& name, const LayoutFile& layout, int levels, const Report& report) {
    const auto lengths = LayoutCheck::CountElements(name, NodeKind::Of<MapEpisode>(), {"levelPoints", "roads"});
    const auto compare = [&](const char* list, int length, int needed) {
        if (length != needed)
            report(Format("has {0} {1} for it: their \"length\" has to be {2}", length, list, needed));
    };
    compare("levelPoints", lengths[0], levels);
    compare("roads", lengths[1], levels - 1);
    for (int level = 0; level < levels; ++level) {
        const LayoutEntry* const place = layout.Find(Format("levelPoints/{0}", level));
        if (!place || !place->Find("at")) report(Format("doesn't say where levelPoints/{0} stands", level));
    }
    const auto placeOf = [&](const char* list) { // what isn't named stands in front of all
        return std::ranges::find(layout.Entries(), list, &LayoutEntry::path);
    };
    if (placeOf("levelPoints") < placeOf("roads")) report("names levelPoints before the roads, which then hide them");
}

// A level that has no place on the map can't be played, and the next sector stays closed.
void CheckMaps(Catalogue& catalogue, Mistakes& mistakes) {
    const auto map = catalogue.LoadNow<MapStaticData>("MapStaticData");
    for (int i = 0; map && i < map->sectors.Size(); ++i) {
        const std::string name = "MapEpisode/" + ToName(map->sectors[i].mapSectorType);
        if (const auto layout = Stage::Current().layouts.Get(name)) // one that is missing is told
            CheckMap(name, *layout, map->sectors[i].maxLevels, [&](const std::string& what) {
                mistakes.AddIn<MapStaticData>(Format("sectors/{0}/maxLevels", i),
                                              Format("Content/Layouts/{0}.json {1}", name, what));
            });
    }
}

void CheckRoadsEnd(const SharedGameConfig& config, const PlayerModel& player, Mistakes& mistakes) {
    if (const int last = GetMaxLevel(config); player.PlayerLevel() > last)
        mistakes.Note("TrophyRoadLevels", Text(std::to_string(last)),
                      Format("players have reached level {0}, and the road ends here", player.PlayerLevel()));
}

} // namespace

void CheckRowsAreSeen(const SharedGameConfig& config, const PlayerModel& player, Catalogue& catalogue,
                      Mistakes& mistakes) {
    CheckCardsOfOffers(config, catalogue, mistakes);
    CheckMaps(catalogue, mistakes);
    CheckRoadsEnd(config, player, mistakes);
}

} // namespace vettle
