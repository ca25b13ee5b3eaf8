#include "Reserve/Services/Dates.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

TEST(Dates, FindsTheStartOfAWeekAndTheNextTenPM) {
    using namespace std::chrono;
    const sys_time<milliseconds> tenPM = sys_days(2024y / March / 6) + 22h; // a Wednesday
    EXPECT_EQ(StartOfWeek(tenPM, Monday), sys_days(2024y / March / 4));
    EXPECT_EQ(StartOfWeek(tenPM, Thursday), sys_days(2024y / February / 29));
    EXPECT_EQ(RoundToNextTenPM(tenPM), tenPM);
    EXPECT_EQ(RoundToNextTenPM(tenPM + 1s), tenPM + 24h);
}

TEST(Dates, ConvertToAndFromUnixTime) {
    const UtcTime date = UnixTimeStampToDateTime(1'709'762'401);
    EXPECT_EQ(date, std::chrono::sys_days(2024y / std::chrono::March / 6) + 22h + 1s);
    EXPECT_EQ(ConvertToUnixTimestamp(date + 999ms), 1'709'762'401);
    EXPECT_EQ(ConvertToUnixTimestamp(UtcTime(-1ms)), -1);
}

TEST(Dates, AreParsedFromTexts) {
    using namespace std::chrono;
    const auto date = WrittenDate::TryParseExact("2024-03-06T22:00:01.5000000-01:30");
    ASSERT_TRUE(date);
    EXPECT_EQ(date->time, local_days(2024y / March / 6) + 22h + 1500ms);
    EXPECT_EQ(date->utcOffset, -90min);
    EXPECT_EQ(WrittenDate::TryParseExact("2024-03-06T22:00:01.5000000Z")->utcOffset, 0min);
    EXPECT_EQ(WrittenDate::TryParseExact("2024-03-06T22:00:01.5000000")->utcOffset, std::nullopt);
    for (const char* wrong : {"", "2024-03-06", "2024-02-30T22:00:01.5000000Z", "2024-03-06T24:00:00.0000000Z",
                              "2024-03-06T22:00:01.5000000 Z", "2024-03-06T22:00:01.5000000Z "})
        EXPECT_FALSE(WrittenDate::TryParseExact(wrong)) << wrong;
}

} // namespace
} // namespace vettle
