#include "Services/Player/CurrencyService.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/CurrenciesResourceProvider.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/StaticData/GameData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/ActionResult.h"
#include "Tests/Services/TestBackend.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct CurrencyServiceTest : testing::Test, IAssetResourceContainer {
    CurrencyServiceTest() {
        backend.StartSession().Messages().ConnectTo(&hub);
        AddGameData(catalogue, ReadGameData());
        provider.LoadAsync(assetLoader);
        for (int i = 0; i < 3; ++i) loop.Frame(Seconds(0.016));
    }
    IResourceProvider* FindResourceProvider(std::type_index type) const override {
        return type == typeid(CurrenciesResourceProvider) ? &provider : nullptr;
    }

    Loop loop;
    Catalogue catalogue;
    AssetLoaderService assetLoader{catalogue};
    ProgressionEventHub hub;
    TestBackend backend;
    mutable CurrenciesResourceProvider provider;
    CurrencyService currencies{hub, backend};
    MetaRewardService rewards;
};

TEST_F(CurrencyServiceTest, RaisesSpentBeforeTheNewBalance) {
    std::string journal;
    currencies.onCurrencyUpdated.Add([&](const CurrencyContainer& now) {
        journal += ToName(now.data.type) + " " + std::to_string(now.data.amount) + "; ";
    });
    currencies.onCurrencySpent.Add(
        [&](int amount, CurrenciesType type) { journal += "-" + std::to_string(amount) + " " + ToName(type) + ", "; });
    EXPECT_EQ(currencies.TryAdd(CurrenciesType::Vuvo, 8, ItemType::Reward), ActionResult::Success);
    EXPECT_EQ(currencies.TrySpend(CurrenciesType::Vuvo, 5, ItemType::Shop), ActionResult::Success);
    (void)currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, 100, true);
    EXPECT_EQ(journal, "Vuvo 8; -5 Vuvo, Vuvo 3; Vuvo 100; ");
    EXPECT_THROW((void)currencies.TryAdd(CurrenciesType::XP, 1, ItemType::Reward), std::invalid_argument);
}

TEST_F(CurrencyServiceTest, FindsStaticDataOnlyWhileResourcesAreRetained) {
    EXPECT_TRUE(currencies.GetCurrency(CurrenciesType::Vuvo).Sprite().IsNull());
    currencies.Retain(*this);
    EXPECT_EQ(currencies.GetCurrency(CurrenciesType::Vuvo).Sprite(), SpriteId("vuvo"));
    EXPECT_FALSE(currencies.GetCurrencyStaticData(CurrenciesType::CopperKey));
    currencies.Release();
    EXPECT_TRUE(currencies.GetCurrency(CurrenciesType::Vuvo).Sprite().IsNull());
}

TEST_F(CurrencyServiceTest, FindsStaticDataOfRewardsThroughTheirAdapter) {
    const CurrencyReward vettle(CurrenciesType::Vettle, 5);
    EXPECT_THROW(rewards.GetStaticDataByMetaReward(vettle), std::invalid_argument);
    rewards.Retain(*this);
    EXPECT_EQ(rewards.GetStaticDataByMetaReward(vettle)->sprite, SpriteId("vettle"));
    EXPECT_EQ(rewards.GetStaticDataByMetaReward(PlayerExperienceReward(5))->sprite, SpriteId("icon_xp"));
    EXPECT_EQ(rewards.GetStaticDataByResource(CurrencyMetaResource(CurrenciesType::Didivar))->sprite,
              SpriteId("didivar"));
    EXPECT_EQ(&rewards.GetAdapter<CurrenciesResourceProvider>(), &provider);
    try {
        rewards.GetStaticDataByResource(TLEChestKeyMetaResource("spring"));
        FAIL() << "there is no adapter for keys";
    } catch (const std::invalid_argument& error) {
        EXPECT_STREQ(error.what(), "No static-data adapter registered for reward type TLEChestKeyReward");
    }
}

} // namespace
} // namespace vettle
