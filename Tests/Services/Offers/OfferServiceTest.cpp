#include "Services/Offers/OfferService.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Assets/AssetResourceContainer.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Offers/OfferResourceProvider.h"
#include "Services/Scene/GameLoopState.h"
#include "Services/Scene/GameStateMachine.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestServices.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

ShopOfferInfo Vettle(const char* id, int amount, const char* look = "Look") {
    ShopOfferInfo offer;
    offer.offerId = id;
    offer.assetKey = AssetKeyId{look};
    offer.notEnoughResource = CurrencyMetaResource(CurrenciesType::Vettle);
    offer.rewards = {CurrencyReward(CurrenciesType::Vettle, amount)};
    offer.maxPurchasesPerActivation = 1;
    return offer;
}

ShopOfferGroupInfo Group(const char* id, const char* placement, const std::vector<const char*>& offers,
                         std::chrono::milliseconds lifetime) {
    ShopOfferGroupInfo group;
    group.groupId = id;
    group.placement = placement;
    for (const char* offer : offers) group.offers.Add(ConfigRef<OfferInfoBase>(Text(offer)));
    ActivableParams params;
    if (lifetime > 0ms) params.lifetime = ModelDuration(lifetime);
    params.maxActivations = 1;
    group.activableParams = params;
    return group;
}

struct GameStates : GameStateMachine {
    GameStates() { RegisterState(std::make_unique<GameLoopState>()); }
};

// Two placements. The group in the lower one lasts for an hour.
struct OfferServiceTest : testing::Test {
    OfferServiceTest() {
        for (const char* look : {"Look", "Other"}) catalogue.AddRecord<OfferLook>(look, [] { return OfferLook(); });
        for (auto [id, amount] :
             {std::pair("some", 40), std::pair("exact", 50), std::pair("much", 80), std::pair("again", 50)})
            backend.config->offers.Add(Vettle(id, amount));
        backend.config->offers.Add(Vettle("unseen", 10, "Nowhere"));
        backend.config->offerGroups.Add(Group("upper", "top", {"some", "exact"}, 0ms));
        backend.config->offerGroups.Add(Group("lower", "bottom", {"much", "again", "unseen"}, 1h));
        backend.config->offerGroups.Add(Group("next", "bottom", {"some"}, 2h));
        ConfigValidationResult problems;
        backend.config->Link(problems);
        resources.Register<OfferResourceProvider>();
        offers.onOffersRefreshStarted.Add([this] { ++started; });
        offers.onOffersRefreshed.Add([this](bool hasChanged) { refreshed.push_back(hasChanged); });
    }
    ~OfferServiceTest() override { offers.Release(); }

    void Start() {
        backend.StartSession().StartClock(EpochTime(1'000'000));
        offers.Retain(resources);
        Pass(1s);
    }
    void Pass(std::chrono::milliseconds time) {
        for (; time > 0ms; time -= 500ms) {
            backend.player->StartClock(backend.player->Now() + ModelDuration(std::chrono::milliseconds(500)));
            loop.Frame(500ms);
        }
    }
    std::vector<std::string> FindOffersAt(std::vector<OfferPlacementId> placements) {
        return IdsOf(offers.GetOffersByPlacementIds(placements));
    }
    std::vector<std::string> FindOffersCovering(int amount, int count) {
        return IdsOf(offers.GetResourceRelativeOffers(CurrencyMetaResource(CurrenciesType::Vettle), amount, count));
    }
    static std::vector<std::string> IdsOf(const std::vector<OfferInGroup>& shown) {
        std::vector<std::string> ids;
        for (const OfferInGroup& each : shown) ids.push_back(each.offer->offerId.String());
        return ids;
    }

    Loop loop;
    CapturedLog log;
    Catalogue catalogue;
    AssetLoaderService assetLoader{catalogue};
    AssetResourceContainer resources;
    GameStates states;
    QuietAppState appState;
    ProgressionEventHub hub;
    TestBackend backend;
    OfferService offers{states, appState, assetLoader, hub, backend};
    int started = 0;
    std::vector<bool> refreshed;
};

TEST_F(OfferServiceTest, ListsOffersInTheOrderOfThePlacements) {
    Start();
    EXPECT_THAT(FindOffersAt({"bottom", "nowhere", "top"}), ElementsAre("much", "again", "unseen", "some", "exact"));
    EXPECT_THAT(refreshed, ElementsAre(true));
    EXPECT_TRUE(offers.FindLook(backend.config->offers["some"]));
    EXPECT_FALSE(offers.FindLook(backend.config->offers["unseen"]));
    EXPECT_TRUE(log.Has("OfferId=unseen, AssetKey=Nowhere"));
}

TEST_F(OfferServiceTest, FindsOffersForAMissingAmountSmallestFirst) {
    Start();
    EXPECT_THAT(FindOffersCovering(50, 3), ElementsAre("exact", "again", "much"));
    EXPECT_THAT(FindOffersCovering(50, 2), ElementsAre("exact", "again"));
    EXPECT_THAT(FindOffersCovering(50, 0), IsEmpty());
    EXPECT_THAT(FindOffersCovering(81, 3), IsEmpty());
}

TEST_F(OfferServiceTest, ReplacesAnExpiredGroup) {
    Start();
    Pass(59min);
    EXPECT_THAT(FindOffersAt({"bottom"}), ElementsAre("much", "again", "unseen"));
    Pass(2min);
    EXPECT_THAT(FindOffersAt({"bottom"}), ElementsAre("some"));
    EXPECT_THAT(refreshed, ElementsAre(true, true));
    appState.onStateChanged.Raise(ApplicationState::SessionLost);
    Pass(3h);
    EXPECT_EQ(started, 2) << "offers do not change without a session";
    appState.onStateChanged.Raise(ApplicationState::Game);
    Pass(1s);
    EXPECT_THAT(FindOffersAt({"bottom"}), IsEmpty());
}

TEST_F(OfferServiceTest, ReplacesAGroupThatExpiredInTheBackground) {
    Start();
    backend.player->StartClock(backend.player->Now() + ModelDuration(61min));
    Pass(1s);
    EXPECT_THAT(FindOffersAt({"bottom"}), ElementsAre("some"));
}

TEST_F(OfferServiceTest, ReportsNewOffersEvenIfTheirRefreshWasReplaced) {
    backend.StartSession().StartClock(EpochTime(1'000'000));
    offers.Retain(resources); // this refresh activates the groups
    states.Enter<GameLoopState>();
    appState.onStateChanged.Raise(ApplicationState::Game);
    Pass(1s);
    EXPECT_EQ(started, 3);
    EXPECT_THAT(refreshed, ElementsAre(true));
    states.Enter<GameLoopState>();
    Pass(1s);
    EXPECT_THAT(refreshed, ElementsAre(true, false));
}

TEST_F(OfferServiceTest, ReportsNewLooksEvenIfTheirRefreshWasReplaced) {
    Start();
    offers.Release();
    AssetResourceContainer fresh; // the groups are still active, but their looks are not loaded
    fresh.Register<OfferResourceProvider>();
    offers.Retain(fresh);
    states.Enter<GameLoopState>();
    Pass(1s);
    EXPECT_THAT(refreshed, ElementsAre(true, true));
    offers.Release();
}

} // namespace
} // namespace vettle
