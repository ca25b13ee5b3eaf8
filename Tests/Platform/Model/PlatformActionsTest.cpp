#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/AnalyticsRegistry.h"
#include "Platform/Records/Record.h"
#include "Tests/Platform/Model/SmallGame.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace testing;

struct GoldMailItem : PlayerMailItem {
    GoldMailItem() = default;
    explicit GoldMailItem(int gold) {
        SimplePlayerMail mail;
        if (gold > 0) mail.attachments.Add(SmallReward(gold));
        contents = mail;
    }
    void ConsumeRewards(PlayerModelBase& player) override {
        for (const auto& reward : contents->ConsumableRewards())
            dynamic_cast<SmallPlayer&>(player).gold += reward.As<SmallReward>()->amount;
        hasBeenConsumed = true;
    }
};

template <class Action> ActionOutcome RunAction(const Action& action, PlayerModelBase& player) {
    if (const ActionOutcome refused = action.Run(player, false); refused != PlatformResult::Success) return refused;
    return action.Run(player, true);
}

TEST(PlatformActions, MailIsConsumedOnceAndCannotBeDeletedBefore) {
    SmallPlayer player;
    DeliverMailAction deliver;
    deliver.item = GoldMailItem(5);
    const ModelGuid id = deliver.item->Id();
    EXPECT_EQ(RunAction(deliver, player), PlatformResult::Success);
    EXPECT_EQ(RunAction(deliver, player), PlatformResult::UnknownError) << "it is there already";

    ConsumeMailAction consume;
    DeleteMailAction remove;
    consume.mailId = remove.mailId = id;
    EXPECT_EQ(RunAction(remove, player), PlatformResult::UnknownError) << "its rewards would be lost";
    EXPECT_EQ(RunAction(consume, player), PlatformResult::Success);
    EXPECT_EQ(RunAction(consume, player), PlatformResult::RewardAlreadyClaimed);
    EXPECT_EQ(player.gold, 5);
    EXPECT_EQ(RunAction(remove, player), PlatformResult::Success);
    EXPECT_TRUE(player.mailInbox.IsEmpty());
}

struct GoldSpent : PlayerEventBase {
    Metal metal = Metal::Copper;
    Text source;
    std::optional<int> amount;
    Fix64 share = Fix64::Ratio(-1, 2);
    bool isFree = true;

    static void Describe(Record<GoldSpent>& record) {
        record.Code(3);
        record.Member(1, "Metal", &GoldSpent::metal);
        record.Member(2, "Source", &GoldSpent::source);
        record.Member(3, "Amount", &GoldSpent::amount);
        record.Member(4, "Share", &GoldSpent::share);
        record.Member(5, "IsFree", &GoldSpent::isFree);
    }
};

TEST(AnalyticsRegistry, ParametersAreTheMembersOfTheEvent) {
    constexpr AnalyticsEventSpec specs[]{Spec<GoldSpent>({.displayName = "Gold spent", .sendToAnalytics = true})};
    const AnalyticsRegistry registry(specs);
    GoldSpent event;
    const auto parameters = registry.ParametersOf(event);
    EXPECT_THAT(parameters, ElementsAre(AnalyticsParameter{"Metal", "Copper"},
                                        Field(&AnalyticsParameter::name, "Source"), AnalyticsParameter{"Amount", {}},
                                        AnalyticsParameter{"Share", -0.5}, AnalyticsParameter{"IsFree", true}));
    event.amount = 0;
    EXPECT_EQ(registry.ParametersOf(event)[2].value, AnalyticsParameter({"", std::int64_t{0}}).value);
    EXPECT_EQ(registry.Find(event)->EventType(), "GoldSpent");

    constexpr AnalyticsEventSpec twice[]{Spec<GoldSpent>({}), Spec<GoldSpent>({})};
    EXPECT_THROW(AnalyticsRegistry{twice}, std::logic_error);
}

struct OldPlayer : SmallPlayer {
    int current = 6;

    SchemaVersions SupportedSchemaVersions() const override { return {4, current}; }
    void MigrateToNextVersion(int version) override {
        if (version == 4) gold += 1;
        if (version == 5) gold *= 10;
        if (version == 6) throw std::runtime_error("no gold");
    }
};

TEST(SchemaVersions, MigrationsRunInOrderFromTheStoredVersion) {
    OldPlayer player;
    player.MigrateFrom(4);
    EXPECT_EQ(player.gold, 10);
    player.MigrateFrom(6);
    EXPECT_EQ(player.gold, 10);
    player.current = 7;
    try {
        player.MigrateFrom(6);
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "Migration of OldPlayer from version 6 to 7 failed: no gold");
    }
}

} // namespace vettle
