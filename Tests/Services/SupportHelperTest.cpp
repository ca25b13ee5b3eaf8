#include "Services/Device/SupportHelper.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(SupportHelper, TheSubjectContainsThePlayerIdAndItsSource) {
    constexpr const char* kStart = "mailto:support@vettle.example?subject=Support%20for%20ID%3A%20";
    EXPECT_EQ(GetSupportEmail("7+1", true), std::string(kStart) + "%207%2B1&body=");
    EXPECT_EQ(GetSupportEmail("7", false), std::string(kStart) + "cached%207&body=");
}

} // namespace
} // namespace vettle
