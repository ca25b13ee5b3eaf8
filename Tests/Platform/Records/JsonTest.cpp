#include "Platform/Records/Json.h"
#include "Tests/Platform/Records/Examples.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(Json, ReadsRecordsByMemberNames) {
    const auto battle = FromJson<Owned<SagaBattle>>(R"({
        "IsFinished": true,
        "Rewards": [{"$type": "CurrencyReward", "_type": "Vuvo", "_amount": 100}, null]
    })");
    EXPECT_TRUE(battle->isFinished);
    ASSERT_EQ(battle->rewards.Size(), 2);
    EXPECT_EQ(battle->rewards[0]->Amount(), 100);
    EXPECT_TRUE(battle->rewards[1].IsNull());
}

TEST(Json, WritesInfinityAsText) {
    const float infinity = std::numeric_limits<float>::infinity();
    EXPECT_EQ(ToJson(infinity), "\"inf\"");
    EXPECT_EQ(FromJson<float>("\"inf\""), infinity);
}

TEST(Json, ErrorsContainThePath) {
    struct Case {
        const char* json;
        const char* error;
    };
    for (const Case& c :
         {Case{R"({"Rewards": [{"$type": "CurrencyReward", "_amount": "many"}]})",
               "Rewards[0]._amount: expected Int32"},
          Case{R"({"Finished": true})", "Finished: expected a member of SagaBattle"},
          Case{R"({"Rewards": [{"$type": "SagaBattle"}]})", "Rewards[0]: expected a class that Reward admits"}}) {
        try {
            FromJson<Owned<SagaBattle>>(c.json);
            ADD_FAILURE() << c.json;
        } catch (const std::invalid_argument& error) {
            EXPECT_TRUE(std::string_view(error.what()).starts_with(c.error)) << error.what();
        }
    }
}

} // namespace vettle
