#include "Platform/Records/Bytes.h"
#include "Platform/Records/Json.h"
#include "Tests/Platform/Records/Examples.h"
#include "Tests/Support/Hex.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(Bytes, OfARecord) {
    const std::string bytes = Bytes("0F 02 02 02 02 02 04 E8 07 11");
    const Owned<CurrencySaveData> currency = CurrencySaveData{CurrenciesType::Vuvo, 500};
    EXPECT_EQ(Hex(ToBytes(currency)), Hex(bytes));
    EXPECT_EQ(FromBytes<Owned<CurrencySaveData>>(bytes)->amount, 500);
}

TEST(Bytes, OfAPolymorphicRecord) {
    const Poly<PlayerReward> reward = CurrencyReward(CurrenciesType::Vettle, 100);
    EXPECT_EQ(Hex(ToBytes(reward)), "0E 0A 02 02 00 02 04 C8 01 11");
    EXPECT_EQ(FromBytes<Poly<PlayerReward>>(ToBytes(reward))->Amount(), 100);
}

struct OneRowOfEach : ConfigResolver {
    const void* FindRow(std::type_index row, const ConfigKey& key) const override {
        if (row == typeid(ModuleSharedData)) return key.As<ModuleTemplateId>() == "scrapjaw_head" ? &module : nullptr;
        return key.As<int>() == 7 ? &level : nullptr;
    }
    ModuleSharedData module{"scrapjaw_head", ConfigRef<ModuleSharedData>("scrapjaw_head")};
    ArtifactLevelConfig level{7};
};

TEST(Bytes, OfAllForms) {
    const OneRowOfEach config;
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
    forms.map.Add({3, Rarity::Rare}, CurrencySaveData{CurrenciesType::Vuvo, 500});
    forms.set = {3, 1, 2};
    forms.queue.Enqueue(CurrencyReward(CurrenciesType::Vettle, 100));
    forms.module = &config.module;
    forms.artifactLevel = &config.level;
    forms.reference = ConfigRef<ModuleSharedData>("scrapjaw_head");
    forms.contents.Add(config.module);

    const std::string bytes = ToBytes(forms);
    const auto read = FromBytes<AllForms>(bytes, {.resolver = &config});
    EXPECT_EQ(Hex(ToBytes(read)), Hex(bytes));
    EXPECT_EQ(read.map.Find({3, Rarity::Rare})->operator->()->amount, 500);
    EXPECT_EQ(read.steps, 1);
    EXPECT_EQ(Hex(ToBytes(FromJson<AllForms>(ToJson(read), &config))), Hex(bytes));
}

} // namespace vettle
