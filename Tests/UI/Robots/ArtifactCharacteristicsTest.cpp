#include "UI/Robots/ArtifactCharacteristics.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

// 90 * 1.15 must be computed in single precision: in double precision it would be rounded to 103.
TEST(ArtifactCharacteristics, RoundsValuesOnceAndHalvesToEven) {
    struct Case {
        int value;
        float multiplier;
        int shown;
    };
    for (const Case& c : {Case{90, 1.15f, 104}, Case{10, 1.15f, 12}, Case{30, 1.15f, 34}, Case{7, 1.15f, 8},
                          Case{3, 1.5f, 4}, Case{5, 1.5f, 8}, Case{131, 1, 131}})
        EXPECT_EQ(GetDisplayedValue(Fix64(c.value), c.multiplier), c.shown) << c.value;
}

} // namespace
} // namespace vettle
