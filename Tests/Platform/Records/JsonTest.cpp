#include "Platform/Records/Json.h"
#include "Tests/Platform/Records/Examples.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(Json, ReadsWhatPeopleWrite) {
    const auto battle = FromJson<Owned<SagaActiveBattle>>(R"({
        "IsFinished": true,
        "RewardsDefeat": [{"$type": "CurrencyReward", "_type": "Vuvo", "_amount": 100}, null]
    })");
    EXPECT_TRUE(battle->isFinished);
    ASSERT_EQ(battle->rewardsDefeat.Size(), 2);
    EXPECT_EQ(battle->rewardsDefeat[0]->Amount(), 100);
    EXPECT_TRUE(battle->rewardsDefeat[1].IsNull());
}

TEST(Json, ErrorsNameThePlace) {
    struct Case {
        const char* json;
        const char* error;
    };
    for (const Case& c : {Case{R"({"RewardsDefeat": [{"$type": "CurrencyReward", "_amount": "many"}]})",
                               "RewardsDefeat[0]._amount: expected Int32"},
                          Case{R"({"Finished": true})", "Finished: expected a member of SagaActiveBattle"},
                          Case{R"({"RewardsDefeat": [{"$type": "SagaActiveBattle"}]})",
                               "RewardsDefeat[0]: expected a class that PlayerReward admits"}}) {
        try {
            FromJson<Owned<SagaActiveBattle>>(c.json);
            ADD_FAILURE() << c.json;
        } catch (const std::invalid_argument& error) {
            EXPECT_STREQ(error.what(), c.error);
        }
    }
}

} // namespace vettle
