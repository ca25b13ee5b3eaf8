#include "Features/Robots/Artifacts/ArtifactChangeTracker.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(ArtifactSetBonusChange, TypeFollowsTheChangeOfLevel) {
    using enum ArtifactSetBonusChangeType;
    struct Case {
        int before, after;
        ArtifactSetBonusChangeType type;
    };
    for (const Case& c : {Case{0, 1, Activated}, Case{1, 2, Upgraded}, Case{2, 1, Downgraded}, Case{1, 0, Deactivated}})
        EXPECT_EQ((ArtifactSetBonusChange{.levelBefore = c.before, .levelAfter = c.after}.Type()), c.type);
}

} // namespace vettle
