#include "ContentCheck/Outliers/DerivedNumbers.h"

#include "App/GameConfiguration.h"
#include "ContentCheck/Mistakes.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Services/Map/Campaign.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "Tests/Support/Writable.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

struct DerivedNumbers : testing::Test {
    DerivedNumbers() { AddGameData(catalogue, data); }

    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(ConfigTablesFolder()), problems);
    const SharedGameConfig& config = *configs.shared;
    Mistakes mistakes{problems};
    Catalogue catalogue;
    const std::shared_ptr<StaticDataFiles> data = ReadGameData();
};

TEST_F(DerivedNumbers, LabelsMatchTheShopsPrices) {
    const auto sell = [&](const char* offer, int vettle, int price) {
        ShopOfferInfo& row = Writable(*config.offers.Find(offer));
        row.rewards = {CurrencyReward(CurrenciesType::Vettle, vettle)};
        row.metaResourcePrice->amount = price;
    };
    sell("vettle_1000", 2000, 40);
    sell("vettle_6000", 12000, 200);
    struct Case {
        const char* name;
        const char* offer;
        Text discount, times;
        bool isNoted;
    };
    for (const Case& c :
         {Case{"a sixth, rounded", "vettle_6000", "17", {}, false}, Case{"far too much", "vettle_6000", "40", {}, true},
          Case{"a fifth more for the same", "vettle_6000", {}, "1.2", false},
          Case{"twice as much", "vettle_6000", {}, "2", true}, Case{"for money", "vuvo_500", {}, "9", true},
          Case{"what the shop has no price for", "vettle_blueprint_epic", "40", {}, false}}) {
        SCOPED_TRACE(c.name);
        Owned<OfferLabels>& labels = Writable(*config.offers.Find(c.offer)).offerLabels;
        labels = New;
        labels->discountValue = c.discount;
        labels->xValue = c.times;
        mistakes.notes.clear();
        CompareLabelsWithPrices(config, mistakes);
        const auto noted = Contains(AllOf(HasSubstr(c.offer), HasSubstr("by the shop's own prices")));
        if (c.isNoted)
            EXPECT_THAT(mistakes.notes, noted);
        else
            EXPECT_THAT(mistakes.notes, Not(noted));
    }
}

// The best pack sells 1200 Vuvo for the same money.
TEST_F(DerivedNumbers, DiscountsAreComparedWithTheBestPack) {
    ShopOfferInfo& pack = Writable(*config.offers.Find("weekly_pack"));
    for (const auto& [vuvo, discount, isNoted] : {std::tuple(1200, "30", true), std::tuple(2400, "50", false)}) {
        pack.rewards = {CurrencyReward(CurrenciesType::Vuvo, vuvo)};
        pack.offerLabels->discountValue = discount;
        mistakes.notes.clear();
        CompareLabelsWithPrices(config, mistakes);
        const auto isOfPack = [](const std::string& note) { return note.find("weekly_pack") != note.npos; };
        EXPECT_EQ(std::ranges::any_of(mistakes.notes, isOfPack), isNoted) << vuvo;
    }
}

// Players see no number jump between two phases of the tutorial.
TEST_F(DerivedNumbers, TutorialPhasesContinueWithTheSameAmounts) {
    const auto vettleOf = [&](MainTutorialPhase phase) -> int& {
        auto& purse = Writable(*config.tutorialStepRewards.Find(phase)).currencies;
        return (*std::ranges::find_if(purse, [](const auto& each) { return each->currency == CurrenciesType::Vettle; }))
            ->amount;
    };
    const LevelPayment won =
        CalculateRewards(data->Find<LevelStaticData>("Junkyard_1")->rewards.easyLevelData.rewards, true);
    const int levelUp = config.modulesConfig.Find("right_hand_ember")->GetLevelUpPrice(0).front().amount;
    using enum MainTutorialPhase;
    vettleOf(Tutorial_Phase_3) = vettleOf(Tutorial_Phase_2) + *won.Find(CurrenciesType::Vettle);
    vettleOf(Tutorial_Phase_4) = vettleOf(Tutorial_Phase_3) - levelUp;
    const auto jumpsAt = [](const char* phase) { return Contains(AllOf(HasSubstr(phase), HasSubstr(" Vettle, but"))); };
    CompareCurrenciesOfLessons(config, *data, mistakes);
    EXPECT_THAT(mistakes.notes, Not(jumpsAt("Tutorial_Phase_3")));
    EXPECT_THAT(mistakes.notes, Not(jumpsAt("Tutorial_Phase_4")));
    ++vettleOf(Tutorial_Phase_3);
    CompareCurrenciesOfLessons(config, *data, mistakes);
    EXPECT_THAT(mistakes.notes, jumpsAt("Tutorial_Phase_3"));
    EXPECT_THAT(mistakes.notes, jumpsAt("Tutorial_Phase_4"));
}

TEST_F(DerivedNumbers, TowersPayMoreThanARepeatedLevelAndLessThanANewOne) {
    const auto& level = *data->Find<LevelStaticData>("Junkyard_8");
    const auto payOf = [&](bool isFirst) {
        return *CalculateRewards(level.rewards.easyLevelData.rewards, isFirst).Find(CurrenciesType::Vettle);
    };
    Writable(*config.globalOptions).sagaChallengePrice->amount = 2;
    Writable(*config.towerConfig.Find("General")).challengePrice->amount = 1;
    for (const auto& [pay, isNoted] : {std::pair(payOf(false) / 2, true), std::pair(payOf(false) / 2 + 1, false),
                                       std::pair(payOf(true) - 1, false), std::pair(payOf(true), true)}) {
        Writable(*FindTowerRoom(config, "General", 0)).victoryRewards = {CurrencyReward(CurrenciesType::Vettle, pay)};
        mistakes.notes.clear();
        CompareTowerRewards(config, *data, mistakes);
        const auto isOfTower = [](const std::string& note) { return note.find("General") != note.npos; };
        EXPECT_EQ(std::ranges::any_of(mistakes.notes, isOfTower), isNoted) << pay;
    }
}

} // namespace
} // namespace vettle
