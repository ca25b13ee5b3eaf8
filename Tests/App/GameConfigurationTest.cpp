#include "App/GameConfiguration.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(GameConfiguration, IsTheSameEachTime) { // or a reconnect would throw the player out of a battle
    const LoadedConfig first = LoadGameConfig(), second = LoadGameConfig();
    ASSERT_TRUE(first.shared && first.server);
    EXPECT_NE(first.shared, second.shared);
    EXPECT_EQ(first.baselineHash, second.baselineHash);
}

} // namespace vettle
