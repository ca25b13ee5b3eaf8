#include "Platform/Records/Bytes.h"
#include "Platform/Records/Patches.h"
#include "Platform/Records/References.h"
#include "Tests/Platform/Records/Examples.h"
#include "Tests/Support/Hex.h"

#include <gtest/gtest.h>

namespace vettle {

using Patch = ConfigLibraryPatch<ModuleConfig>;

TEST(References, AreVisitedInOrderAndResolved) {
    Patch patch;
    patch.appended.Add(ModuleConfig{"third", ConfigRef<ModuleConfig>("3")});
    patch.replaced.Add(ModuleConfig{"first", ConfigRef<ModuleConfig>("1")});
    patch.replaced.Add(ModuleConfig{"none"});
    patch.replaced.Add(nullptr);
    patch.replaced.Add(ModuleConfig{"second", ConfigRef<ModuleConfig>("crown")});

    const SmallConfig config;
    std::vector<std::string> keys;
    WalkReferences(patch, [&](const FoundReference& found) {
        keys.push_back(found.reference.Key().String());
        if (found.reference.Key() == "crown") found.Resolve(config);
    });
    EXPECT_EQ(keys, (std::vector<std::string>{"1", "crown", "3"}));
    EXPECT_EQ(patch.replaced.Last()->upgradesTo->id, "crown");
    EXPECT_FALSE(CanHoldReferences(*kTypeOf<Owned<Robot>>));
}

TEST(Patches, HaveTheSavedFormat) {
    EXPECT_EQ(Hex(ToBytes(Owned<Patch>(New))), "0F 02 12 02 00 0F 12 04 00 0F 11");
    EXPECT_EQ(TableOf<Patch>().name, "ConfigLibraryPatch<ModuleId,ModuleConfig>");
    EXPECT_THROW(FromBytes<Owned<Patch>>(Bytes("0F 02 12 02 01 11")), SerializationException); // a null group
    Patch large;
    for (int i = 0; i < 20'000; ++i) large.appended.Add(nullptr);
    EXPECT_EQ(FromBytes<Patch>(ToBytes(large)).appended.Size(), 20'000);
}

TEST(Patches, ReplaceOnlyTheListedMembers) {
    ConfigStructurePatch<Currency> patch{Currency{CurrenciesType::Vuvo, 5}, {2, 99}};
    Currency currency{CurrenciesType::Vettle, 1};
    patch.ApplyTo(currency);
    EXPECT_EQ(currency.type, CurrenciesType::Vettle);
    EXPECT_EQ(currency.amount, 5);
}

} // namespace vettle
