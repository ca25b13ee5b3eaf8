#include "Platform/Records/Bytes.h"
#include "Platform/Records/IndexedTypes.h"
#include "Platform/Records/PlaceholderConfig.h"
#include "Tests/Platform/Records/Examples.h"
#include "Tests/Support/Hex.h"

#include <gtest/gtest.h>

namespace vettle {

TypeTable ExampleTypes() {
    const ValueType* const roots[]{kTypeOf<AllForms>};
    return TypeTable(AllCodedClasses(), roots, {});
}

TEST(TypeTable, ContainsTheTypesOfAllMembers) {
    const TypeTable types = ExampleTypes();
    EXPECT_EQ(types.Find("OrderedMap<RankRarityId,Currency>"), (kTypeOf<OrderedMap<RankRarityId, Owned<Currency>>>));
    EXPECT_EQ(types.Find("OrderedSet<int>"), kTypeOf<OrderedSet<int>>);
    // The name of a row's type stands for a reference to such a row.
    EXPECT_EQ(types.Find("ModuleConfig"), kTypeOf<ConfigPtr<ModuleConfig>>);
    EXPECT_EQ(types.Find("ConfigDataContent<ModuleConfig>[]"), kTypeOf<List<ConfigContent<ModuleConfig>>>);
    EXPECT_EQ(types.Find("ConfigLibraryPatch<int,LevelConfig>"), kTypeOf<Owned<ConfigLibraryPatch<LevelConfig>>>);
    EXPECT_EQ(types.Find("Robot"), nullptr);
}

constexpr char kSlots[] = "slot\ttype\twire\tcode\tbase\tnot_public\timplicit_members\tconstructor\thooks\n"
                          "0\tReward\t14\t\t\t0\t0\t0\t\n"
                          "1\tConfigDataContent<ModuleConfig>[]\t18\t\t\t1\t0\t0\t\n"
                          "2\tModuleConfig\t15\t\t\t0\t0\t0\t\n"
                          "3\tBoxReward\t15\t26\tReward\t0\t0\t1\t\n"
                          "4\tForgottenType\t15\t\t\t0\t0\t0\t\n"
                          "5\tCurrencyReward\t15\t5\tReward\t0\t0\t0\t\n"
                          "6\tRankRarityId\t16\t\t\t0\t0\t0\t\n"
                          "\tPerk\t15\t7\tReward\t0\t0\t0\t\n"; // has no number, and must not use the next free one

TEST(TypeTable, ContainsBasesThatOnlyTheListNames) {
    const ValueType* const roots[]{kTypeOf<AllForms>};
    const auto list = ParseTypeList("5\tCurrencyReward\t15\t5\tReward,Prize\t0\t0\t0\t\n");
    const TypeTable types(AllCodedClasses(), roots, {}, list);
    const ValueType* const prize = types.Find("Prize");
    ASSERT_TRUE(prize);
    EXPECT_EQ(Hex(WriteValue(*prize, prize->make().get(), {})), "0E 00");
    EXPECT_EQ(prize->GetFamily().byCode.size(), 1u);
    EXPECT_TRUE(prize->GetFamily().byCode.contains(5));
}

TEST(IndexedTypes, ReadAndWriteByNumber) {
    const TypeTable types = ExampleTypes();
    const IndexedTypes indexed(types, ParseTypeList(kSlots));
    const auto write = [&](int index, const void* object) {
        Writer writer{Pass()};
        indexed.SerializeObject(writer, index, object);
        return Hex(writer.Take());
    };
    const auto rewrite = [&](int index, const char* hex) {
        const std::string bytes = Bytes(hex);
        Reader reader(bytes, {});
        return write(index, indexed.DeserializeObject(reader, index).get());
    };
    EXPECT_EQ(write(0, nullptr), "0E 00");
    EXPECT_EQ(write(2, nullptr), "0C 01");
    EXPECT_THROW(write(6, nullptr), std::logic_error);
    EXPECT_EQ(rewrite(0, "0E 0A 02 02 00 02 04 C8 01 11"), "0E 0A 02 02 00 02 04 C8 01 11");
    // The input is a table of objects, which contains only the members of each row.
    EXPECT_EQ(rewrite(1, "14 02 0C 02 02 61 11"), "12 02 0F 02 0C 02 02 61 0C 04 01 11");
    for (const int unsupported : {-1, 4, 7}) {
        EXPECT_THROW(write(unsupported, nullptr), SerializationException);
        EXPECT_THROW(rewrite(unsupported, "0F 00"), SerializationException);
    }
}

TEST(IndexedTypes, DescribeEachType) {
    const TypeTable types = ExampleTypes();
    const IndexedTypes indexed(types, ParseTypeList(kSlots));
    EXPECT_EQ(indexed.Entries()[0].DerivedTypes(indexed), (std::vector<std::pair<int, int>>{{26, 3}, {5, 5}}));
    EXPECT_EQ(indexed.Entries()[2].Wire(), WireType::NullableStruct);
    EXPECT_EQ(indexed.ConfigRefContainingTypeFlags(),
              (std::vector<bool>{false, true, false, false, false, false, false}));
    EXPECT_EQ(indexed.IndexOf("Perk"), -1);
    EXPECT_EQ(indexed.ContextMemberIdToString(0), "ModuleConfig.Id");
    EXPECT_EQ(indexed.ContextMemberIdToString(-1), "");
}

TEST(PlaceholderConfig, HasAllRowsExceptTheUnknownKeys) {
    const TypeTable types = ExampleTypes();
    const PlaceholderConfig config(types, {"gone", "8"});
    const std::string bytes = Bytes("02 0E");
    EXPECT_EQ(FromBytes<ConfigPtr<LevelConfig>>(bytes, {.resolver = &config})->level, 7);
    EXPECT_THROW(FromBytes<ConfigPtr<LevelConfig>>(Bytes("02 10"), {.resolver = &config}), SerializationException);
    EXPECT_EQ(config.FindRow(typeid(ModuleConfig), {"gone"}), nullptr);
}

} // namespace vettle
