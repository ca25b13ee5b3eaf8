#include "Platform/Records/Bytes.h"
#include "Tests/Platform/Records/Examples.h"
#include "Tests/Support/Hex.h"

#include <gtest/gtest.h>

namespace vettle {

template <class T> void Read(std::string_view bytes, const Pass& pass) { FromBytes<T>(bytes, pass); }

struct BadInput {
    const char* name;
    void (*read)(std::string_view bytes, const Pass& pass);
    const char* hex;
    const char* error;
    const char* member = "";
    int offset = -1;
    const ConfigResolver* resolver = nullptr;
};

TEST(Errors, NameTheProblemAndItsPosition) {
    const SmallConfig config;
    const BadInput cases[]{
        {"another wire type of a member", Read<Owned<Currency>>, "0F 02 02 02 02 0C 04 00 11",
         "Failed to deserialize Currency.amount, did you change the type?\n"
         "Unexpected WireType String when reading value of type Int32 at offset 7, expected VarInt",
         "Currency.amount", 7},
        {"another wire type at the top", Read<Owned<Currency>>, "01",
         "Unexpected WireType Null when reading value of type Currency at offset 1, expected NullableStruct"},
        {"another wire type of a key", Read<OrderedMap<RankRarityId, int>>, "13 00 02 0C",
         "Unexpected WireType VarInt when reading value of type RankRarityId at offset 4, expected Struct"},
        {"a count below null", Read<List<Text>>, "12 03",
         "Invalid value collection size -2 (maximum allowed is 16384). Collection size limit can be controlled with "
         "[MaxCollectionSize()]."},
        {"a count above the member's limit", Read<Owned<Robot>>, "0F 02 12 08 08 0C",
         "Invalid value collection size 4 (maximum allowed is 3). Collection size limit can be controlled with "
         "[MaxCollectionSize()].",
         "Robot.modules", 5},
        {"a code of another base", Read<Poly<Reward>>, "0E 06 11", "Unknown derived type of Reward: 3"},
        {"an id that a closed enum lacks", Read<ClientSlot>, "02 04", "Unknown enum element of ClientSlotGame: 2"},
        {"an id that is too long", Read<ModuleId>, "0C 82 10", "invalid stringid size 1025"},
        {"a wire type that can't be skipped", Read<Owned<Currency>>, "0F 02 14 66 00 11",
         "Unknown wire type at offset 3: ObjectTable"},
        {"a wire type that does not exist", Read<Owned<Currency>>, "0F 02 40 66 00 11",
         "Unknown wire type at offset 3: 64"},
        {"a number of six bytes", Read<int>, "02 80 80 80 80 80 01", "Invalid data found in IOBuffer (at offset 1)"},
        {"an early end", Read<Owned<Currency>>, "0F 02 02 02", "reading past end-of-buffer", "Currency.type", 4},
        {"a small number that is too large", Read<std::int16_t>, "02 80 F1 04",
         "the number 40000 is too large for its type"},
        {"a text below null", Read<Text>, "0C 03", "Invalid String size: -2"},
        {"a text above the limit", Read<Text>, "0C 82 80 80 40", "String size too large: 67108865 (max=67108864)"},
        {"a text longer than the input", Read<Text>, "0C 0A 61",
         "String size larger than remaining input: size=5, remaining=1)"},
        {"a text that is not UTF-8", Read<Text>, "0C 06 ED A0 80", "ReadString(): string did not terminate properly"},
        {"a kind that is too large", Read<EntityId>, "10 02 02 05 02 04 80 08 11",
         "Deserialized an invalid EntityKind value (1024), maximum value is 1024", "EntityId._rawKind"},
        {"the same key twice", Read<OrderedMap<int, int>>, "13 04 02 02 02 02 02 02", "a map has the same key twice"},
        {"a row without a configuration", Read<ConfigPtr<LevelConfig>>, "02 10",
         "Trying to deserialize a config data reference to '8' (type LevelConfig), but reference resolver is null. "
         "Note: if this happened while loading the game config, it probably means the reference needs to be wrapped "
         "in ConfigRef<>, i.e. ConfigRef<LevelConfig> ."},
        {"a row that is gone", Read<ConfigPtr<LevelConfig>>, "02 10",
         "Encountered a LevelConfig reference to unknown item '8'", "", -1, &config},
        {"a reference to nothing", Read<ConfigRef<ModuleConfig>>, "0C 02 78",
         "Encountered a ModuleConfig reference to unknown item 'x'", "", -1, &config},
    };
    for (const BadInput& bad : cases) {
        SCOPED_TRACE(bad.name);
        try {
            bad.read(Bytes(bad.hex), {.resolver = bad.resolver});
            ADD_FAILURE() << "it was read";
        } catch (const SerializationException& error) {
            EXPECT_STREQ(error.what(), bad.error);
            EXPECT_EQ(error.member, bad.member);
            if (bad.offset >= 0) EXPECT_EQ(error.offset, static_cast<std::size_t>(bad.offset));
        }
    }
}

template <class T> std::string WriteError(const T& value) {
    try {
        ToBytes(value);
        return "it was written";
    } catch (const SerializationException& error) {
        return error.what();
    }
}

struct ForeignReward : Reward {
    int Amount() const override { return 0; }
};

TEST(Errors, PreventWritingUnreadableBytes) {
    EXPECT_EQ(
        WriteError(ConfigPtr<LevelConfig>()),
        "Null LevelConfig cannot be serialized, because its key type Int32 is not nullable and LevelConfig has no "
        "ConfigNullSentinelKey defined. A config reference is serialized as its key.");
    EXPECT_EQ(WriteError(Poly<Reward>(ForeignReward())).find("Unknown derived type of Reward: ForeignReward"), 0u);
    EXPECT_NE(WriteError(Text("\xC3")), "it was written");
    EXPECT_NE(WriteError(Robot{"r", {"1", "2", "3", "4"}}), "it was written");
}

// Members with `NullOnFailure` become null after any error inside them, and the other members are read.
TEST(Errors, MakeMembersNullThatAllowIt) {
    const SmallConfig config;
    const auto forms =
        FromBytes<AllForms>(Bytes("10 0C 1E 02 78 02 20 10 02 02 01 02 04 0A 11"), {.resolver = &config});
    EXPECT_TRUE(forms.module.IsNull());
    EXPECT_TRUE(forms.level.IsNull());
    EXPECT_EQ(forms.large, 5);
}

std::string Boxes(int count) {
    std::string bytes = "\x0E";
    for (int i = 0; i < count - 1; ++i) bytes += Bytes("34 0E 02");
    return bytes + '\0' + std::string(static_cast<std::size_t>(count - 1), '\x11');
}

TEST(Errors, LimitNestedRecords) {
    const auto deepest = FromBytes<Poly<Reward>>(Boxes(256));
    EXPECT_THROW(FromBytes<Poly<Reward>>(Boxes(257)), DepthExceededException);
    BoxReward outer;
    outer.content = deepest;
    EXPECT_EQ(WriteError(Poly<Reward>(outer)), "Depth limit exceeded. Depth is at least 256.");
}

// A wrong count must not cost memory or time, and deeply nested unknown values must not exhaust the stack.
TEST(Errors, StopHarmfulInputEarly) {
    EXPECT_THROW(FromBytes<List<ConfigContent<ModuleConfig>>>(Bytes("12 FE FF FF FF 0F 0F")), IODecodingError);
    EXPECT_THROW(FromBytes<List<Text>>(Bytes("12 80 80 02 0C")), IODecodingError);
    EXPECT_EQ(FromBytes<Owned<Currency>>(Bytes("0F 02 12 66 FE FF FF FF 0F 01 11"))->amount, 0);
    constexpr std::size_t depth = 1'000'000;
    std::string nested = Bytes("0F 02");
    for (std::size_t i = 0; i < depth; ++i) nested += "\x10\x66";
    nested += std::string(depth, '\x11') + Bytes("02 04 0E 11");
    EXPECT_EQ(FromBytes<Owned<Currency>>(nested)->amount, 7);
}

} // namespace vettle
