#include "Platform/Records/JsonPlaces.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(JsonPlaces, KnowTheLineOfEveryValue) {
    const std::string json = "{\n  \"rows\": [\n    [1,\n 2], {\"name\":\n \"x\"},\n 3\n  ],\n  \"last\": true\n}";
    for (const auto& [path, line] : {std::pair{"rows", 2},
                                     {"rows/0", 3},
                                     {"rows/0/0", 3},
                                     {"rows/0/1", 4},
                                     {"rows/1/name", 5},
                                     {"rows/2", 6},
                                     {"last", 8},
                                     {"rows/3", 0}})
        EXPECT_EQ(LineOf(json, path), line) << path;
    EXPECT_EQ(LineOf("{\"a\": 1,\n\"b\": oops", "a"), 1) << "up to the fault";
}

} // namespace vettle
