#include "Platform/Records/Bytes.h"
#include "Platform/Records/Json.h"
#include "Tests/Platform/Records/Examples.h"
#include "Tests/Support/Hex.h"

#include <gtest/gtest.h>

namespace vettle {

constexpr Pass kSaved{.purpose = Purpose::Persisted, .version = 16};

template <class T> void ExpectBytes(const T& value, const char* hex, const Pass& pass = {}) {
    EXPECT_EQ(Hex(ToBytes(value, pass)), hex);
    EXPECT_EQ(Hex(ToBytes(FromBytes<T>(Bytes(hex), pass), pass)), hex);
}

TEST(Bytes, ScalarsHaveTheSavedFormat) {
    ExpectBytes(0, "02 00");
    ExpectBytes(-65, "02 81 01");
    ExpectBytes(1000, "02 D0 0F");
    ExpectBytes(std::numeric_limits<int>::min(), "02 FF FF FF FF 0F");
    ExpectBytes(4294967295u, "02 FF FF FF FF 0F");
    ExpectBytes(std::uint8_t{255}, "02 FF 01");
    ExpectBytes(std::numeric_limits<std::int64_t>::min(), "02 FF FF FF FF FF FF FF FF FF 01");
    ExpectBytes(~std::uint64_t{0}, "02 FF FF FF FF FF FF FF FF FF 01");
    ExpectBytes(true, "02 01");
    ExpectBytes(Fix64(-1) / 2, "07 FF FF FF FF 80 00 00 00");
    ExpectBytes(Fix32{0x28000}, "04 00 02 80 00");
    ExpectBytes(1.0f, "0A 00 00 80 3F");
    ExpectBytes(1.0, "0B 00 00 00 00 00 00 F0 3F");
    ExpectBytes(ModelGuid{1, 0x0203}, "1F 00 00 00 00 00 00 00 01 00 00 00 00 00 00 02 03");
    ExpectBytes(Text(), "0C 01");
    ExpectBytes(Text(""), "0C 00");
    ExpectBytes(Text("abc"), "0C 06 61 62 63");
    ExpectBytes(ByteArray(), "0D 01");
    ExpectBytes(ByteArray{"\xFF"}, "0D 02 FF");
    ExpectBytes(EpochTime(1000), "10 02 02 D0 0F 11");
    ExpectBytes(ModelDuration(-1), "10 02 02 01 11");
    ExpectBytes(std::optional(5), "15 02 0A");
    ExpectBytes(std::optional<int>(), "15 00");
    ExpectBytes(std::optional(ModelDuration(-1)), "0F 02 02 02 01 11");
    ExpectBytes(ClientSlot::None, "02 01");
    ExpectBytes(PcgRandom(), "10 02 02 00 11");
    EXPECT_TRUE(FromBytes<bool>(Bytes("02 05"))); // any byte except zero means true
}

TEST(Bytes, CollectionsHaveTheSavedFormat) {
    ExpectBytes(List<Text>(), "12 01");
    ExpectBytes(List<Text>(Empty), "12 00 0C");
    ExpectBytes(List<Text>{"abc"}, "12 02 0C 06 61 62 63");
    ExpectBytes(List<Owned<Currency>>{nullptr}, "12 02 0F 00");
    ExpectBytes(OrderedMap<int, int>{{1, 2}}, "13 02 02 02 02 04");
    ExpectBytes(OrderedMap<int, int>(Empty), "13 00 02 02");
    EXPECT_EQ(Hex(ToBytes(FromBytes<OrderedSet<int>>(Bytes("12 06 02 06 02 06")))), "12 04 02 06 02");
}

TEST(Bytes, RecordsHaveTheSavedFormat) {
    ExpectBytes(Owned<Currency>(), "0F 00");
    ExpectBytes(Owned<Currency>(Currency{CurrenciesType::Vuvo, 500}), "0F 02 02 02 02 02 04 E8 07 11");
    ExpectBytes(Poly<Reward>(), "0E 00");
    ExpectBytes(Poly<Reward>(CurrencyReward(CurrenciesType::Vettle, 100)), "0E 0A 02 02 00 02 04 C8 01 11");
    SagaBattle battle;
    battle.isFinished = true;
    ExpectBytes(Poly<BattleBase>(battle), "0E 06 12 02 01 02 06 01 11"); // inherited members are sorted by tag, too
    EXPECT_EQ(Hex(ToBytes(Poly<Reward>(DoubledReward(CurrenciesType::Vettle, 100)))), "0E 0A 02 02 00 02 04 C8 01 11");
}

TEST(Bytes, ConfigRowsHaveTheSavedFormat) {
    const SmallConfig config;
    const Pass pass{.resolver = &config};
    ExpectBytes(ConfigPtr<ModuleConfig>(), "0C 01");
    ExpectBytes(ConfigPtr<ModuleConfig>(&config.module), "0C 0A 63 72 6F 77 6E", pass);
    ExpectBytes(ConfigPtr<LevelConfig>(&config.level), "02 0E", pass);
    ExpectBytes(ConfigRef<ModuleConfig>("gone"), "0C 08 67 6F 6E 65"); // unchanged without a configuration
    ExpectBytes(ConfigContent<LevelConfig>(config.level), "0F 02 02 02 0E 02 04 C8 01 11");
    EXPECT_EQ(FromBytes<ConfigRef<ModuleConfig>>(Bytes("0C 0A 63 72 6F 77 6E"), pass).Get(), &config.module);
}

TEST(Bytes, OtherValidFormsAreReadToo) {
    struct Case {
        const char* name;
        const char* hex;
    };
    for (const Case& c : {Case{"in another order", "0F 02 02 04 0E 02 02 02 11"},
                          Case{"a repeated tag", "0F 02 02 04 08 02 02 02 02 04 0E 11"},
                          Case{"present by any byte but zero", "0F 05 02 02 02 02 04 0E 11"},
                          Case{"an unknown record", "0F 02 02 02 02 10 66 0C 02 06 61 62 63 11 02 04 0E 11"},
                          Case{"an unknown map", "0F 02 02 02 02 13 66 04 02 0C 02 02 61 04 00 02 04 0E 11"},
                          Case{"an unknown absent number", "0F 02 02 02 02 15 66 00 02 04 0E 11"}}) {
        const auto read = FromBytes<Owned<Currency>>(Bytes(c.hex));
        EXPECT_EQ(read->type, CurrenciesType::Vuvo) << c.name;
        EXPECT_EQ(read->amount, 7) << c.name;
    }
}

TEST(Bytes, PurposeAndVersionSelectTheMembers) {
    const Owned<Robot> robot = Robot{"r", {}, 9, "x"};
    EXPECT_EQ(Hex(ToBytes(robot, kSaved)), "0F 02 0C 02 02 72 12 08 01 11");
    EXPECT_EQ(Hex(ToBytes(robot, {.purpose = Purpose::Network, .version = 15})),
              "0F 02 0C 02 02 72 0C 04 02 78 12 08 01 02 0A 12 11");
    const auto read = FromBytes<Owned<Robot>>(ToBytes(robot), kSaved); // reading uses the flags, but not the version
    EXPECT_EQ(read->level, 7);
    EXPECT_EQ(read->oldId, "x");
}

TEST(Bytes, StepsOfTheBaseRunFirstAfterReading) {
    const auto battle = FromBytes<Owned<SagaBattle>>(Bytes("0F 02 11"));
    EXPECT_EQ(battle->stepsAfterReading, "base battle");
}

TEST(Bytes, OldEntityIdsAreConverted) {
    const auto read = FromBytes<EntityId>(Bytes("10 02 02 85 80 80 80 80 80 80 80 04 02 04 00 11"));
    EXPECT_EQ(read, (EntityId{5, 1}));
}

TEST(Bytes, AllMemberTypesCanBeReadBack) {
    const SmallConfig config;
    AllForms forms;
    forms.flag = false;
    forms.large = -5'000'000'000;
    forms.seed = ~0ull;
    forms.share = 1.5f;
    forms.exact = Fix64(-1) / 2;
    forms.guid = {1, 2};
    forms.time = EpochTime(1000);
    forms.slot = ClientSlot::TournamentLeague;
    forms.maybeNumber = 5;
    forms.map.Add({3, Rarity::Rare}, Currency{CurrenciesType::Vuvo, 500});
    forms.set = {3, 1, 2};
    forms.queue.Enqueue(CurrencyReward(CurrenciesType::Vettle, 100));
    forms.module = &config.module;
    forms.level = &config.level;
    forms.reference = ConfigRef<ModuleConfig>("crown");
    forms.contents.Add(config.module);
    forms.rankRarity = {2, Rarity::Rare};

    const std::string bytes = ToBytes(forms);
    const auto read = FromBytes<AllForms>(bytes, {.resolver = &config});
    EXPECT_EQ(Hex(ToBytes(read)), Hex(bytes));
    EXPECT_EQ((*read.map.Find({3, Rarity::Rare}))->amount, 500);
    EXPECT_EQ(Hex(ToBytes(FromJson<AllForms>(ToJson(read), &config))), Hex(bytes));
}

} // namespace vettle
