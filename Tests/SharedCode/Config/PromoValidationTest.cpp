#include "SharedCode/Config/Validation/PromoValidation.h"

#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Records/Json.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Offers/ShopOffers.h"

#include <gmock/gmock.h>

namespace vettle {

using testing::ElementsAre;
using testing::IsEmpty;
using namespace std::chrono_literals;

static std::vector<std::string> FieldsOf(const std::vector<PromoProblem>& problems) {
    std::vector<std::string> fields;
    for (const PromoProblem& problem : problems) fields.push_back(problem.field);
    return fields;
}

TEST(Promotions, NeedAValidCapping) {
    struct Case {
        const char* name;
        PromoCapping capping;
        std::vector<std::string> enabled, disabled; // the faulty fields
    };
    for (const Case& c : {
             Case{"no limit", {0, {}}, {"P.Cappings[0].Count"}, {}},
             Case{"once in two days", {1, ModelDuration(48h)}, {}, {}},
             Case{"longer than the history",
                  {1, ModelDuration(48h + 1ms)},
                  {"P.Cappings[0].Period"},
                  {"P.Cappings[0].Period"}},
             Case{"no period", {1, {}}, {"P.Cappings[0].Period"}, {"P.Cappings[0].Period"}},
             Case{"negative",
                  {-1, {}},
                  // This is reported twice, because there is no valid limit either.
                  {"P.Cappings[0].Count", "P.Cappings[0].Count"},
                  {"P.Cappings[0].Count"}},
         }) {
        SCOPED_TRACE(c.name);
        PromoAutoShowSettings settings;
        settings.cappings = {c.capping};
        settings.fatigueGroups = {ConfigRef<FatigueGroupInfo>("sales")};
        EXPECT_EQ(FieldsOf(FindProblems(settings, "P")), c.disabled);
        settings.enabled = true;
        EXPECT_EQ(FieldsOf(FindProblems(settings, "P")), c.enabled);
    }
}

TEST(Promotions, OfEventsNeedKnownGroupsAndAnIcon) {
    SharedGameConfig config;
    config.fatigueGroups.Add({"sales", ModelDuration(1h)});
    TLEPromoAutoShowSettings settings;
    settings.fatigueGroups = {"sales", {}, "unknown"};
    EXPECT_THAT(FindProblems(settings, "PromoAutoShow", config),
                ElementsAre(PromoProblem{"PromoAutoShow.FatigueGroups[1] is empty, select a fatigue group",
                                         "PromoAutoShow.FatigueGroups[1]"},
                            PromoProblem{"PromoAutoShow.FatigueGroups[2] references unknown fatigue group unknown",
                                         "PromoAutoShow.FatigueGroups[2]"}));
    EXPECT_THAT(GetUnknownFatigueGroups(settings, config), ElementsAre("<empty>", "unknown"));
    EXPECT_EQ(settings.GetFatigueGroups(config).size(), 1u);

    PromoEntrySettings entry;
    EXPECT_THAT(FindProblems(entry, "PromoEntry"), IsEmpty());
    // Null means the first value, as in the operators' form.
    entry = FromJson<PromoEntrySettings>(R"({"Locations": [null, "Map"]})");
    EXPECT_THAT(entry.locations, ElementsAre(LocationId::Workshop, LocationId::Map));
    EXPECT_THAT(FieldsOf(FindProblems(entry, "PromoEntry")), ElementsAre("PromoEntry.EntryIcon"));
}

TEST(Promotions, OfOffersNeedAPopup) {
    SharedGameConfig config;
    ShopOfferInfo offer;
    offer.offerId = "bundle";
    offer.promoInfo.Renew().entryIcon = AssetKeyId{"icon"};
    offer.promoInfo->autoShow.Renew().enabled = true;
    offer.promoInfo->autoShow->cappings = {PromoCapping{1, ModelDuration(24h)}};
    offer.promoInfo->autoShow->fatigueGroups = {ConfigRef<FatigueGroupInfo>("sales")};
    config.offers.Add(offer);
    config.fatigueGroups.Add({"sales", ModelDuration(48h + 1ms)});

    ConfigValidationResult problems;
    ValidatePromotions(config, problems);
    ASSERT_EQ(problems.ErrorCount(), 3);
    EXPECT_EQ(problems.messages[0].configKey, "bundle");
    EXPECT_EQ(problems.messages[0].columnHint, "PromoInfo.PopupAssetKey");
    EXPECT_EQ(problems.messages[1].columnHint, "PromoInfo.PopupAssetKey");
    EXPECT_EQ(problems.messages[2].message, "Cooldown must not exceed 2 days, the show history is kept only that long");
}

} // namespace vettle
