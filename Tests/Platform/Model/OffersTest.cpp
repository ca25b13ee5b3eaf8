#include "Tests/Platform/Model/SmallGame.h"

#include "Platform/Records/Bytes.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;
using namespace testing;

namespace {

OfferInfoBase Offer(const char* id, std::optional<int> maxPerPlayer = {}) {
    OfferInfoBase offer;
    offer.offerId = id;
    offer.maxPurchasesPerPlayer = maxPerPlayer;
    return offer;
}

OfferGroupInfoBase Group(const char* id, int priority, std::vector<const char*> offers = {"gems"}) {
    OfferGroupInfoBase group;
    group.groupId = id;
    group.placement = "shop";
    group.priority = priority;
    for (const char* offer : offers) group.offers.Add(ConfigRef<OfferInfoBase>(offer));
    group.activableParams = New;
    return group;
}

struct OffersTest : Test {
    void LoadRows() { // loads `offers` and `groups` with their current values
        config.offers = ConfigLibrary<OfferId, OfferInfoBase>(offers);
        config.offerGroups = ConfigLibrary<OfferGroupId, OfferGroupInfoBase>(groups);
        player.SetActiveConfig(config.Linked());
    }
    void Start() {
        LoadRows();
        player.TryActivateOfferGroups(nullptr);
    }
    std::vector<std::string> Active() const {
        std::vector<std::string> ids;
        for (const auto& group : player.groups->ActiveGroups(player)) ids.push_back(group->groupId.String());
        return ids;
    }
    void Buy(const OfferGroupId& group, const OfferId& offer) {
        const auto& rows = *player.ActiveConfig();
        player.groups->OnPurchasedOffer(*rows.FindOfferGroup(group), *rows.FindOffer(offer), player);
    }
    OfferStatus Status(const OfferGroupId& group, const OfferId& offer) const {
        const auto& rows = *player.ActiveConfig();
        return player.groups->StatusOf(*rows.FindOfferGroup(group), *rows.FindOffer(offer), player);
    }
    void Refresh() {
        const OfferGroupsRefreshInfo info = player.groups->RefreshInfo(player);
        player.groups->FinalizeAndRefresh(info, player);
        player.TryActivateOfferGroups(&info);
    }

    std::vector<OfferInfoBase> offers{Offer("gems")};
    std::vector<OfferGroupInfoBase> groups;
    SmallConfig config;
    SmallPlayer player;
};

TEST_F(OffersTest, PlacementShowsTheGroupWithTheHighestPriority) {
    groups = {Group("second", 2), Group("first", 1)};
    groups[1].activableParams->lifetime = ModelDuration(1h);
    groups[1].activableParams->cooldown = ModelDuration(2h);
    Start();
    EXPECT_THAT(Active(), ElementsAre("first"));
    EXPECT_FALSE(player.groups->RefreshInfo(player).HasAny()) << "or the shop would redraw for nothing";

    player.Pass(1h);
    EXPECT_THAT(Active(), IsEmpty()) << "although it is not finalized yet";
    const OfferGroupsRefreshInfo info = player.groups->RefreshInfo(player);
    EXPECT_EQ(info.groupsToFinalize.Size(), 1);
    EXPECT_EQ(info.groupsToActivate[0]->groupId, "second") << "the first one cools down";
    Refresh();
    EXPECT_THAT(Active(), ElementsAre("second"));
}

TEST_F(OffersTest, LimitsEndOffersAndGroups) {
    offers = {Offer("gems", 2), Offer("gold")};
    groups = {Group("all", 1, {"gems", "gold"})};
    groups[0].activableParams->maxConsumesPerActivation = 3;
    groups[0].activableParams->maxActivations = 1;
    Start();
    EXPECT_EQ(Status("all", "gems").purchasesRemaining, 2);
    Buy("all", "gems");
    Buy("all", "gems");
    EXPECT_TRUE(Status("all", "gems").isActive);
    EXPECT_FALSE(Status("all", "gems").isPurchasable);
    EXPECT_TRUE(Status("all", "gold").isPurchasable);
    Buy("all", "gold");
    EXPECT_THAT(Active(), IsEmpty());
    Refresh();
    EXPECT_THAT(Active(), IsEmpty()) << "it may not start twice";
}

TEST_F(OffersTest, ScheduledGroupStartsOnceInEachRound) {
    RecurringCalendarSchedule weekly; // Thursday and Friday, because it begins on 1 January 1970
    weekly.duration.days = 2;
    weekly.endingSoon.hours = 6;
    weekly.recurrence = CalendarPeriod{.days = 7};
    groups = {Group("weekend", 1)};
    groups[0].activableParams->schedule = weekly;
    groups[0].activableParams->maxConsumesPerActivation = 1;
    Start();
    EXPECT_THAT(Active(), ElementsAre("weekend"));
    player.Pass(43h);
    EXPECT_EQ(player.groups->VisibilityOf(*player.ActiveConfig()->FindOfferGroup("weekend"), player)->phase,
              OfferGroupVisibility::Phase::EndingSoon);
    Buy("weekend", "gems");
    Refresh();
    EXPECT_THAT(Active(), IsEmpty());
    player.Pass(24h * 6);
    Refresh();
    EXPECT_THAT(Active(), ElementsAre("weekend"));
}

TEST_F(OffersTest, GroupKeepsItsStateWhileItsRowIsMissing) {
    groups = {Group("old", 1)};
    Start();
    Buy("old", "gems");
    const auto restart = [&] { // as the server half does between sessions
        const std::string bytes = ToBytes(player.groups);
        LoadRows();
        player.groups = FromBytes<Owned<OfferGroupsModelBase>>(bytes, {.resolver = player.ActiveConfig().get()});
    };
    const std::vector<OfferGroupInfoBase> before = std::exchange(groups, {Group("new", 1)});
    restart();
    EXPECT_EQ(player.groups->TryGetState("old"), nullptr);
    groups = before;
    restart();
    ASSERT_NE(player.groups->TryGetState("old"), nullptr);
    EXPECT_EQ(player.groups->TryGetState("old")->totalPurchases, 1);
}

} // namespace
} // namespace vettle
