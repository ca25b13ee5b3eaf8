#include "Features/Promotions/PromoShowsRegistry.h"

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"

#include <gmock/gmock.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* kShows = "promo_shows.bin";

struct PromoShowsRegistryTest : testing::Test {
    static std::vector<EpochTime> Shows(const PromoShowsRegistry& registry, std::uint64_t player,
                                        const std::string& key) {
        const std::span<const EpochTime> shows = registry.GetShows(player, key);
        return {shows.begin(), shows.end()};
    }

    Loop loop;
    CapturedLog log;
    MemoryFiles files;
};

TEST_F(PromoShowsRegistryTest, SavesShowsForTheNextStart) {
    const std::string longKey = "Offers:" + std::string(193, 'x');
    PromoShowsRegistry registry(files);
    registry.HitShown(7, "Offers:a", EpochTime(0x0102));
    EXPECT_EQ(files.all[kShows], std::string("\1\0\0\0"
                                             "\7\0\0\0\0\0\0\0"
                                             "\x08"
                                             "Offers:a"
                                             "\2\1\0\0\0\0\0\0",
                                             29));
    registry.HitShown(9, longKey, EpochTime(0x0103));
    EXPECT_NE(files.all[kShows].find("\xC8\x01Offers:x"), std::string::npos);

    const PromoShowsRegistry next(files);
    EXPECT_THAT(Shows(next, 7, "Offers:a"), ElementsAre(EpochTime(0x0102)));
    EXPECT_THAT(Shows(next, 9, longKey), ElementsAre(EpochTime(0x0103)));
    EXPECT_THAT(Shows(next, 9, "Offers:a"), IsEmpty());
}

TEST_F(PromoShowsRegistryTest, RemovesShowsOfAllPlayersAfterTwoDays) {
    const EpochTime now(1'000'000'000);
    PromoShowsRegistry registry(files);
    registry.HitShown(1, "a", now - ModelDuration(48h));
    registry.HitShown(2, "b", now - ModelDuration(48h - 1ms));
    registry.HitShown(2, "c", now);
    EXPECT_THAT(Shows(registry, 1, "a"), IsEmpty());
    EXPECT_THAT(Shows(registry, 2, "b"), ElementsAre(now - ModelDuration(48h - 1ms)));
}

TEST_F(PromoShowsRegistryTest, StartsWithAnEmptyHistoryIfTheFileIsDamaged) {
    {
        PromoShowsRegistry registry(files);
        for (int i = 0; i < 20; ++i) registry.HitShown(7 + i % 3, "Offers:" + std::to_string(i), EpochTime(i + 1));
    }
    const std::string whole = files.all[kShows];
    std::mt19937 random(5);
    for (int trial = 0; trial < 5000; ++trial) {
        std::string damaged = whole.substr(0, random() % (whole.size() + 1));
        for (int i = 0; i < 3 && !damaged.empty(); ++i)
            damaged[random() % damaged.size()] = static_cast<char>(random());
        files.all[kShows] = damaged;
        log.entries.clear();
        PromoShowsRegistry registry(files);
        ASSERT_LE(log.entries.size(), 1u);
        registry.HitShown(1, "next", EpochTime(100));
        log.entries.clear();
        const PromoShowsRegistry next(files);
        ASSERT_THAT(log.entries, IsEmpty());
        ASSERT_THAT(Shows(next, 1, "next"), testing::Contains(EpochTime(100)));
    }
    files.all[kShows] = std::string("\2\0\0\0rest", 8);
    EXPECT_THAT(Shows(PromoShowsRegistry(files), 7, "Offers:0"), IsEmpty());
    EXPECT_THAT(log.entries, IsEmpty()) << "a file of another version is no damage";
}

} // namespace
} // namespace vettle
