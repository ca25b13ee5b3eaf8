#include "App/GameHost.h"
#include "Platform/Device/Device.h"
#include "Services/GameServices.h"
#include "Services/Player/NewsService.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// Closes everything that opens, and returns the screens that showed news.
std::vector<std::string> ReadAllNews(GameHost& game) {
    game.RunUntil([&] { return game.backend.PlayerUnchecked() && Loop::Current().services; }, 5s);
    std::vector<std::string> seen;
    const Subscription opened = Services().ui.onWindowOpen.Listen([&](UIId id) {
        if (id == UIId::ScrollRewardsSolidWindow) seen.push_back("purchase");
        if (id == UIId::ScrollRewardsTransparentWindow) seen.push_back("gift");
    });
    std::set<std::string> visible;
    for (int look = 0; look < 60; ++look) {
        game.Run(1s);
        for (const char* const popup : {"MailDailyGiftPopUpView", "EventEndPopup", "TLEChestEndPopup"})
            if (!game.engine.stage.FindActive(popup))
                visible.erase(popup);
            else if (visible.insert(popup).second)
                seen.push_back(popup);
        PressAway(game);
    }
    return seen;
}

// Build 330208ec has written these files. They contain an unseen mail with a gift, a mail as 3608f157 saved it (only
// its gift), the last pop-up of an event with a gift, the last pop-up of a chest, a prize and a payment of 80 Vuvo.
// Another payment, of 500 Vuvo, waits for approval, which comes when the game starts.
TEST(SavedNews, NewsOfEarlierBuildsIsShownAndGrantedOnce) {
    const auto date = std::chrono::sys_days(std::chrono::January / 9 / 2026) + 13h;
    MemoryFiles files = ReadFolder("Tests/Data/Players/UnseenNews");
    {
        GameHost game{{.files = files, .date = date}};
        EXPECT_THAT(ReadAllNews(game),
                    testing::ElementsAre("MailDailyGiftPopUpView", "gift", "purchase", "purchase", "EventEndPopup",
                                         "gift", "purchase", "gift", "TLEChestEndPopup"));
        EXPECT_TRUE(Services().news.file.All().IsEmpty());
        EXPECT_TRUE(game.device->store.Unfinished().IsEmpty());
        const CurrenciesData& owned = game.backend.Player().Currencies();
        EXPECT_EQ(owned.GetAmount(CurrenciesType::Vuvo), 465 + 500);
        EXPECT_EQ(owned.GetAmount(CurrenciesType::Vettle), 24'460);
        files = FilesOf(game);
    }
    GameHost game{{.files = files, .date = date + 1h}};
    EXPECT_THAT(ReadAllNews(game), testing::IsEmpty());
}

} // namespace
} // namespace vettle
