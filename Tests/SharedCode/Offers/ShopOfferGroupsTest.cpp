#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/NotificationsData.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

ShopOfferGroupInfo Group(const char* id, const char* placement, int priority = 1) {
    ShopOfferGroupInfo group;
    group.groupId = id;
    group.placement = placement;
    group.priority = priority;
    ActivableParams params;
    params.lifetime = ModelDuration(std::chrono::hours(1));
    group.activableParams = params;
    return group;
}

// On the map, three groups take turns after a group that runs only once. The groups of the shelf have a fixed order.
void Configure(SharedGameConfig& config) {
    config.globalOptions->balancedOfferPlacements = {"map"};
    for (const char* id : {"a", "b", "c"}) config.offerGroups.Add(Group(id, "map", 2));
    ShopOfferGroupInfo welcome = Group("welcome", "map", 1);
    welcome.activableParams->maxActivations = 1;
    config.offerGroups.Add(welcome);
    config.offerGroups.Add(Group("second", "shelf", 2));
    config.offerGroups.Add(Group("first", "shelf", 1));
    ShopTab tab;
    tab.tabId = "offers";
    tab.placementIds = {"map"};
    ShopSectionData section;
    section.section = "bundles";
    section.tabs = {tab};
    config.shopSections.Add(section);
}

std::vector<std::string> IdsOf(const OfferGroupList& groups) {
    std::vector<std::string> ids;
    for (const auto& group : groups) ids.push_back(group->groupId.String());
    return ids;
}

struct Shopper : TestPlayer {
    Shopper() : TestPlayer(Configure) {}
    // Lets the current offer end and returns the next group on the map.
    std::string Next() {
        StartClock(Now() + ModelDuration(std::chrono::hours(1)));
        TryActivateOfferGroups(nullptr);
        for (const std::string& id : IdsOf(OfferGroups().ActiveGroups(*this)))
            if (id != "first" && id != "second") return id;
        return "";
    }
};

} // namespace

TEST(ShopOfferGroups, ShowTheMostImportantGroupOfEachPlacement) {
    Shopper player;
    const OfferGroupList selected = player.OfferGroups().SelectGroupsToActivate(player);
    EXPECT_THAT(IdsOf(selected), ElementsAre("welcome", "first"));
    EXPECT_EQ(IdsOf(player.OfferGroups().SelectGroupsToActivate(player)), IdsOf(selected));
    player.TryActivateOfferGroups(nullptr);
    EXPECT_THAT(IdsOf(player.OfferGroups().SelectGroupsToActivate(player)), IsEmpty()) << "both places are taken";
    EXPECT_TRUE(player.Notifications().unseenActivationTabs.Contains({"bundles", "offers"}));
}

TEST(ShopOfferGroups, TakeTurnsUntilEachWasShown) {
    std::set<std::string> orders;
    for (std::uint64_t salt = 1; salt <= 20; ++salt) {
        Shopper player;
        player.OfferGroups().rotationSalt = salt;
        EXPECT_EQ(player.Next(), "welcome");
        std::string order;
        for (int cycle = 0; cycle < 3; ++cycle) {
            std::set<std::string> shown;
            for (int i = 0; i < 3; ++i) {
                order += player.Next();
                shown.insert(order.substr(order.size() - 1));
            }
            EXPECT_EQ(shown.size(), 3u) << order;
        }
        orders.insert(order);
    }
    EXPECT_GT(orders.size(), 5u) << "players see them in different orders";
}

TEST(ShopOfferGroups, FollowTheServersRequestOnlyInUnbalancedPlacements) {
    Shopper player;
    const SharedGameConfig& config = player.Config();
    const OfferGroupList wish{&config.offerGroups["a"], &config.offerGroups["second"]};
    EXPECT_THAT(IdsOf(player.OfferGroups().ReplaceBalancedGroups(player, wish)), ElementsAre("second", "welcome"));
}

TEST(ShopOfferGroups, RemoveGroupsMissingFromTheConfiguration) {
    Shopper player;
    player.OfferGroups().shownInCycle = {{"map", {"gone", "a"}}, {"shelf", {"first"}}};
    player.TryActivateOfferGroups(nullptr);
    ASSERT_EQ(player.OfferGroups().shownInCycle.Size(), 1);
    EXPECT_EQ(player.OfferGroups().shownInCycle.At("map"), (List<OfferGroupId>{"a", "welcome"}));
}

TEST(OfferPlacements, RefuseUnknownScreens) {
    EXPECT_EQ((OfferPlacementSourceRow{"Map", {"promo"}}.ToConfigData().location), LocationId::Map);
    try {
        (void)OfferPlacementSourceRow{"Moon", {}}.ToConfigData();
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "Failed to parse location, values should be Workshop, Map");
    }
}

TEST(ShopSections, ListTheirPlacementsByTab) {
    ShopTab vuvo, empty, sale;
    vuvo.placementIds = {"vuvo", "daily"};
    sale.placementIds = {"daily"};
    ShopSectionData section;
    EXPECT_TRUE(section.GetPlacementIds().IsEmpty());
    section.tabs = {vuvo, empty, sale};
    EXPECT_EQ(section.GetPlacementIds(), (List<OfferPlacementId>{"vuvo", "daily", "daily"}));
    EXPECT_EQ(ToText(SectionTabId{"bundles", {}}), "bundles/null");
}

} // namespace vettle
