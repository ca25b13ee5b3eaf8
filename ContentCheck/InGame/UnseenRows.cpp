#include "ContentCheck/InGame/UnseenRows.h"

#include "ContentCheck/Mistakes.h"
#include "Features/LiveEvents/BossFight/BossFightTrack.h"
#include "Features/Map/MapEpisode.h"
#include "Features/RollingOffers/RollingOffersChain.h"
#include "Features/Shop/OffersGroupContents.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/LayoutCheck.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Offers/OfferLook.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/StaticData/EventData.h"
#include "Services/StaticData/MapData.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Shop/ShopSections.h"
#include "UI/Offers/ShopOfferView.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {
namespace {

// The shop does not show an offer whose rewards fit on none of its cards.
void CheckCardsOfOffers(const SharedGameConfig& config, Catalogue& catalogue, Mistakes& mistakes) {
    for (const ShopOfferInfo& offer : config.offers) {
        const std::string& key = offer.assetKey->value.String();
        if (!catalogue.Has(key, typeid(OfferLook))) continue; // reported elsewhere
        const std::string problem = FindHiddenCardReason(offer, catalogue.LoadNow<OfferLook>(key).Asset());
        if (!problem.empty())
            mistakes.Add("Offers", offer.offerId.AsText(), "the shop does not show this offer: " + problem, "Rewards");
    }
}

using Report = std::function<void(const std::string& what)>;

void CheckMap(const std::string& name, const LayoutFile& layout, int levels, const Report& report) {
    const auto lengths = LayoutCheck::CountElements(name, NodeKind::Of<MapEpisode>(), {"levelPoints", "roads"});
    const auto compare = [&](const char* list, int length, int needed) {
        if (length != needed)
            report(Format("has {0} {1} for this sector: \"length\" must be {2}", length, list, needed));
    };
    compare("levelPoints", lengths[0], levels);
    compare("roads", lengths[1], levels - 1);
    for (int level = 0; level < levels; ++level) {
        const LayoutEntry* const place = layout.Find(Format("levelPoints/{0}", level));
        if (!place || !place->Find("at")) report(Format("has no place (\"at\") for levelPoints/{0}", level));
    }
    const auto placeOf = [&](const char* list) { // a list that the layout does not name is drawn in front of all others
        return std::ranges::find(layout.Entries(), list, &LayoutEntry::path);
    };
    if (placeOf("levelPoints") < placeOf("roads")) report("names levelPoints before roads, so the roads hide them");
}

// A level without a place on the map can't be played, and the next sector stays locked.
void CheckMaps(Catalogue& catalogue, Mistakes& mistakes) {
    const auto map = catalogue.LoadNow<MapStaticData>("MapStaticData");
    for (int i = 0; map && i < map->sectors.Size(); ++i) {
        const std::string name = "MapEpisode/" + ToName(map->sectors[i].mapSectorType);
        if (const auto layout = Stage::Current().layouts.Get(name)) // a missing layout is reported elsewhere
            CheckMap(name, *layout, map->sectors[i].maxLevels, [&](const std::string& what) {
                mistakes.AddIn<MapStaticData>(Format("sectors/{0}/maxLevels", i),
                                              Format("Content/Layouts/{0}.json {1}", name, what));
            });
    }
}

// Returns how many rewards can be read side by side on such a card: the more there are, the smaller they get.
int CountReadable(Node& card, const char* place) {
    constexpr int kTriedRewards = 10;
    constexpr float kMinScale = 0.3f; // share of a cell
    Node& row = *card.FindNode(place);
    for (int i = 0; i < kTriedRewards; ++i) Build<RewardItemView>(row, "reward");
    ShrinkToFit(row);
    Stage::Current().screen->Arrange();
    const auto widthOf = [](const Node& node) { return node.WorldCorners()[2].x - node.WorldCorners()[0].x; };
    const Node& cell = *row.Children().front();
    const float scale = widthOf(cell) / cell.Size().x / (widthOf(card) / card.Size().x);
    card.DestroyAtOnce();
    return static_cast<int>(kTriedRewards * scale / kMinScale);
}

// Checks only lists that have no limit of their own.
void CheckRewardsCanBeRead(const SharedGameConfig& config, const ServerGameConfig& events, Catalogue& catalogue,
                           Mistakes& mistakes) {
    const auto check = [&](const char* table, const Text& row, const char* column, const auto& cards, auto rewards,
                           int readable) {
        int maxCount = 0;
        for (const auto& card : cards) maxCount = std::max(maxCount, ((*card).*rewards).Size());
        if (maxCount > readable)
            mistakes.Note(table, row,
                          Format("{0} rewards stand side by side, but only {1} can be read", maxCount, readable),
                          column);
    };
    Node& scene = Stage::Current().scenes.Active();
    const int free = CountReadable(Build<BossFightRewardTrackItemView>(scene, "milestone"), "freeRewards");
    const int premium = CountReadable(Build<BossFightRewardTrackItemView>(scene, "milestone"), "premiumRewards");
    for (const BossFightRewardsConfig& boss : config.bossFightRewardsConfigs) {
        const Text id = boss.configId.AsText();
        check("BossFightRewardsConfigs", id, "Milestones[].FreeRewards", boss.milestones,
              &BossFightMilestoneData::freeRewards, free);
        check("BossFightRewardsConfigs", id, "Milestones[].PremiumRewards", boss.milestones,
              &BossFightMilestoneData::premiumRewards, premium);
    }
    for (const auto& conveyor : events.rollingOffersTemplates) {
        const std::string look = conveyor.content->staticDataAssetKey.String();
        if (!catalogue.Has(look, typeid(EventBundleStaticData))) continue; // reported elsewhere
        const std::string card = catalogue.LoadNow<EventBundleStaticData>(look)->generalCard.String();
        if (!catalogue.Has(card, typeid(Node))) continue;
        check("RollingOffersTemplates", conveyor.templateId.AsText(), "Offers[].Rewards", conveyor.content->offers,
              &RollingOfferConfig::rewards,
              CountReadable(Instantiate(catalogue.LoadNow<RollingOfferCard>(card), scene), "rewards"));
    }
}

// The more packs a shelf holds, the closer they stand, until their buttons touch.
void CheckShelves(const SharedGameConfig& config, Mistakes& mistakes) {
    const ShopSectionData* const section = config.shopSections.Find(kCurrencySection);
    if (!section) return; // reported elsewhere
    Node& shelf = Build<ShopShelf>(Stage::Current().scenes.Active(), "shelf");
    const Node& pack = Build<ShopOfferView>(shelf, "pack");
    const float room = shelf.FindNode("cards")->Size().x - pack.Size().x;
    const int maxCount = 1 + static_cast<int>(room / pack.FindNode("buyButton")->Size().x);
    shelf.DestroyAtOnce();
    for (const auto& tab : section->tabs)
        for (const OfferPlacementId& placement : tab->placementIds)
            for (const ShopOfferGroupInfo& group : config.offerGroups)
                if (group.placement == placement && group.offers.Size() > maxCount)
                    mistakes.Note("OfferGroups", group.groupId.AsText(),
                                  Format("the group has {0} offers, but the shelf has room for {1}",
                                         group.offers.Size(), maxCount),
                                  "Offers");
}

void CheckEndOfTrophyRoad(const SharedGameConfig& config, const PlayerModel& player, Mistakes& mistakes) {
    if (const int last = GetMaxLevel(config); player.PlayerLevel() > last)
        mistakes.Note("TrophyRoadLevels", Text(std::to_string(last)),
                      Format("players have reached level {0}, but the trophy road ends here", player.PlayerLevel()));
}

} // namespace

void FindUnseenRows(const SharedGameConfig& config, const ServerGameConfig& events, const PlayerModel& player,
                    Catalogue& catalogue, Mistakes& mistakes) {
    CheckCardsOfOffers(config, catalogue, mistakes);
    CheckMaps(catalogue, mistakes);
    CheckRewardsCanBeRead(config, events, catalogue, mistakes);
    CheckShelves(config, mistakes);
    CheckEndOfTrophyRoad(config, player, mistakes);
}

} // namespace vettle
