#include "Features/Promotions/PromoPopupController.h"

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Waits.h"
#include "SharedCode/Offers/PromoSettings.h"
#include "Tests/Services/TestBackend.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

struct PromoPopupControllerTest : testing::Test {
    PromoPopupControllerTest() {
        for (const auto& [id, cooldown] : {std::pair("quiet", 6h), std::pair("rare", 24h)}) {
            FatigueGroupInfo group;
            group.groupId = id;
            group.cooldown = ModelDuration(cooldown);
            backend.config->fatigueGroups.Add(group);
        }
        backend.StartSession().StartClock(EpochTime(std::chrono::sys_days(std::chrono::year(2026) / 1 / 5)));
        for (const PromoPopupType type : {PromoPopupType::Offers, PromoPopupType::RollingOffers})
            controller.popups[type] = {.candidates = [this, type](const PlayerModel&) { return All(type); },
                                       .showAsync =
                                           [this](const std::string& id, auto) {
                                               shown.push_back(id);
                                               return NextFrameStart();
                                           }};
    }

    void Add(PromoPopupType type, const char* id, int priority, int count, std::chrono::milliseconds period,
             std::vector<const char*> groups) {
        TLEPromoAutoShowSettings& settings = all[type][id];
        settings.enabled = true;
        settings.priority = priority;
        PromoCapping capping;
        capping.count = count;
        capping.period = ModelDuration(period);
        settings.cappings = {capping};
        settings.fatigueGroups = Empty;
        for (const char* group : groups) settings.fatigueGroups.Add(FatigueGroupId(group));
    }
    std::vector<PromoPopupCandidate> All(PromoPopupType type) {
        std::vector<PromoPopupCandidate> candidates;
        for (const auto& [id, settings] : all[type]) candidates.push_back({id, &settings});
        return candidates;
    }
    bool Visit(std::chrono::milliseconds later = {}) {
        backend.player->StartClock(backend.player->Now() + ModelDuration(later));
        return controller.TryShowNext(*backend.player).has_value();
    }

    Loop loop;
    MemoryFiles files;
    TestBackend backend;
    PromoPopupController controller{files};
    std::map<PromoPopupType, std::map<std::string, TLEPromoAutoShowSettings>> all;
    std::vector<std::string> shown;
};

TEST_F(PromoPopupControllerTest, ShowsTheMostImportantThatThePlayerHasNotSeenTooOften) {
    EXPECT_FALSE(Visit());
    EXPECT_TRUE(files.all.empty()) << "nothing was shown";
    Add(PromoPopupType::RollingOffers, "belt", 1, 2, 24h, {});
    Add(PromoPopupType::Offers, "pack", 1, 1, 24h, {});
    Add(PromoPopupType::Offers, "late", 5, 0, 0ms, {"quiet"});
    for (int i = 0; i < 5; ++i) Visit();
    EXPECT_THAT(shown, ElementsAre("pack", "belt", "belt", "late"));
    shown.clear();
    EXPECT_FALSE(Visit(6h - 1ms));
    EXPECT_TRUE(Visit(1ms)) << "the group has rested";
    EXPECT_TRUE(Visit(18h)) << "a day later the cappings have room again";
    EXPECT_THAT(shown, ElementsAre("late", "pack"));
}

TEST_F(PromoPopupControllerTest, FatigueGroupDelaysAllItsPromotions) {
    Add(PromoPopupType::Offers, "a", 1, 1, 48h, {"quiet", "rare"});
    Add(PromoPopupType::Offers, "b", 2, 1, 48h, {"quiet"});
    Add(PromoPopupType::Offers, "c", 3, 1, 48h, {"rare"});
    EXPECT_TRUE(Visit());
    EXPECT_FALSE(Visit(5h));
    EXPECT_TRUE(Visit(1h));
    EXPECT_FALSE(Visit(17h));
    EXPECT_TRUE(Visit(1h));
    EXPECT_THAT(shown, ElementsAre("a", "b", "c"));
}

TEST_F(PromoPopupControllerTest, RemembersShowsAfterARestart) {
    Add(PromoPopupType::Offers, "pack", 1, 1, 24h, {});
    EXPECT_TRUE(Visit());
    PromoPopupController next(files);
    next.popups = controller.popups;
    EXPECT_FALSE(next.TryShowNext(*backend.player));
    backend.player->playerId.value = 77;
    EXPECT_TRUE(next.TryShowNext(*backend.player)) << "another account has seen nothing yet";
}

} // namespace
} // namespace vettle
