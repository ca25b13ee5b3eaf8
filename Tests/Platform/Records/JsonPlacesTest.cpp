#include "Platform/Records/JsonPlaces.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(JsonPlaces, GiveTheLineOfEachValue) {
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

TEST(JsonPlaces, ExplainSyntaxErrors) {
    struct Case {
        const char* json;
        int line;
        const char* words;
    };
    for (const Case& c : {
             Case{"{\"a\": 1,\n\"b\": [2]}", 0, ""},
             Case{"{\"a\": 1\n\"b\": 2}", 2, "a comma or a bracket is missing"},
             Case{"{\"a\": [1, 2\n}", 2, "a comma or a bracket is missing"},
             Case{"{\"a\": 1,\n}", 2, "a comma too many"},
             Case{"[\n1,\n]", 3, "a comma too many"},
             Case{"{\n\"a\" 1}", 2, "a colon is missing"},
             Case{"{\"a\":\ntop}", 2, "a text stands in quotes"},
             Case{"{\"a\":\n\"top\n}", 2, "no quote at its end"},
             Case{"{\"a\": {\n\"b\": 1}", 2, "a bracket is not closed"},
             Case{"{\"a\": 1}\n}", 2, "one is closed too early"},
         }) {
        SCOPED_TRACE(c.json);
        const std::optional<JsonSyntaxError> fault = FindSyntaxError(c.json);
        EXPECT_EQ(fault ? fault->line : 0, c.line);
        if (fault) EXPECT_NE(fault->text.find(c.words), std::string::npos) << fault->text;
    }
}

} // namespace vettle
