#include "Services/Player/KeyRegisterService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(KeyRegisterService, ReportsANewKeyImmediatelyAndThenOnlyChanges) {
    KeyRegisterService keys;
    std::string journal;
    const auto write = [&](bool isOn) { journal += isOn ? "on " : "off "; };

    Subscription pip = keys.AddListener("Avatar_pip", write);
    EXPECT_EQ(journal, "off ");
    for (const bool isOn : {false, true, true}) keys.SetIsOn("Avatar_pip", isOn);
    EXPECT_EQ(std::exchange(journal, {}), "off on ");

    const Subscription late = keys.AddListener("Avatar_pip", write);
    EXPECT_EQ(journal, "");
    pip.End();
    keys.SetIsOn("Avatar_pip", false);
    EXPECT_EQ(journal, "off ");
    EXPECT_EQ(keys.TryGetIsOn("Avatar_pip"), false);
}

TEST(KeyRegisterService, IgnoresUnknownAndEmptyKeys) {
    KeyRegisterService keys;
    keys.SetIsOn("", true);
    EXPECT_FALSE(keys.AddListener("", [](bool) { FAIL(); }).IsActive());
    EXPECT_EQ(keys.TryGetIsOn(""), std::nullopt);
    EXPECT_EQ(keys.TryGetIsOn("avatar_pip"), std::nullopt);
    keys.SetIsOn("Avatar_pip", true);
    EXPECT_EQ(keys.TryGetIsOn("Avatar_pip"), true);
}

} // namespace
} // namespace vettle
