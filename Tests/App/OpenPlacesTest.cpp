// Opens a screen and causes an incident there. The player must see the news about it, reach the workshop, and pay for
// nothing.
#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Input.h"
#include "Platform/Model/PurchaseContent.h"
#include "Platform/Values/ParseNumber.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/ObedientPlayer.h"
#include "Tests/App/Places.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/PopUps/ModalViewBase.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

void AwaitConnection(GameHost& game) {
    game.RunUntil([&] { return game.backend.Connection().IsConnected(); }, 30s);
}

void Pay(GameHost& game, StoreAnswer answer) {
    AwaitConnection(game);
    game.device->store.nextAnswer = answer;
    OfferPurchaseContent content;
    content.groupId = "vuvo";
    content.offerId = "vuvo_80";
    content.rewards = {CurrencyReward(CurrenciesType::Vuvo, 80)};
    BuyForMoneyAsync("com.vettle.vuvo_80", Poly<BackendPurchaseContent>(content));
}

// The same player after playing on another device.
const MemoryFiles& PlayerElsewhere() {
    static const MemoryFiles files = [] {
        GameHost game{{.files = UnlockedPlayer()}};
        game.Run(2s);
        WinLevels(game, MapSectorType::GarageSales, 6); // these victories bring a mail
        Grant(game, {CurrencyReward(CurrenciesType::Vuvo, 1000), PlayerExperienceReward(2500)});
        return FilesOf(game);
    }();
    return files;
}

struct Incident {
    const char* name;
    void (*cause)(GameHost& game);
    const char* expectedScreen = nullptr; // a screen that the player must see before the end; null: none
};
constexpr std::array kIncidents{
    Incident{"ThePlayerTapsRapidly",
             [](GameHost& game) {
                 for (int tap = 0; tap < 20; ++tap) {
                     game.TapAt(game.engine.input.PointerPosition());
                     game.Run(40ms);
                 }
             }},
    Incident{"ANightPasses", [](GameHost& game) { SleepFor(game, 9h); }},
    Incident{"AllEventsEnd", [](GameHost& game) { SleepFor(game, 24h * 40); }},
    Incident{"TheClockGoesBack", [](GameHost& game) { SleepFor(game, -5h); }},
    Incident{"TheConnectionIsLost", [](GameHost& game) { game.SetFault("loss:ConnectionLost*1"); },
             "ConnectionLostPopup"},
    Incident{"AnotherDevicePlays",
             [](GameHost& game) {
                 game.SetFault("new-device*1");
                 game.SetFault("loss:+ConnectionLost*1");
             }},
    Incident{"ThePlayerHasPlayedElsewhere",
             [](GameHost& game) {
                 game.SetFault("loss:ConnectionLost*1");
                 game.Run(100ms);
                 for (const auto& [file, bytes] : PlayerElsewhere().all)
                     static_cast<TestDevice&>(*game.device).memory.Write(file, bytes);
             },
             "MailPopupView"},
    Incident{"AMailArrives",
             [](GameHost& game) {
                 AwaitConnection(game);
                 WinLevels(game, MapSectorType::GarageSales, 6);
             },
             "MailPopupView"},
    Incident{"AGiftIsShown", [](GameHost&) { ShowRewardScreensAsync({CurrencyReward(CurrenciesType::Vettle, 5)}); },
             "ScrollRewardsTransparentWindow"},
    Incident{"ANewLevelIsReached", [](GameHost& game) { Grant(game, {PlayerExperienceReward(2500)}); }},
    Incident{"APaymentIsDeclined", [](GameHost& game) { Pay(game, StoreAnswer::Declined); }, "ErrorPopUp"},
    Incident{"APaymentIsApprovedLater",
             [](GameHost& game) {
                 Pay(game, StoreAnswer::WaitsForApproval);
                 game.Run(3s);
                 game.device->store.Approve();
             },
             "ScrollRewardsSolidWindow"},
    Incident{"TheConnectionIsLostDuringAPayment",
             [](GameHost& game) {
                 Pay(game, StoreAnswer::Paid);
                 game.SetFault("loss:ConnectionLost*1");
             },
             "ScrollRewardsSolidWindow"},
    Incident{"ALessonBegins",
             [](GameHost&) { Services().tutorial.StartTutorial(TutorialType::FeatureUnlockTutorial_IdleIncome); }},
    Incident{"TheWindowBecomesNarrow", [](GameHost& game) { game.engine.screen.Resize({1440, 1080}); }},
    Incident{"TheLanguageChanges", [](GameHost&) { Services().localization.SetLanguage("de"); }},
};

// A player on one of the screens.
class Visitor {
public:
    explicit Visitor(const GamePlace& place) : _game({.files = UnlockedPlayer(), .date = place.date}) {
        GoTo(_game, place);
        _vuvo = Vuvo();
    }
    void Apply(const Incident& incident) { // the next incident may follow at once
        if (incident.expectedScreen) _unseen.insert(incident.expectedScreen);
        incident.cause(_game);
        Look(250ms);
    }
    void CheckPopupsAfterwards() {
        Look(5s);
        const auto popups = _game.engine.stage.Root().FindAllBelow<PopupView>();
        EXPECT_LE(std::ranges::count_if(popups, &Node::IsActive), 1) << ListOpenNodes();
    }
    // Uses the back key, the buttons of open pop-ups, and the highlights of a lesson. One pop-up often follows another.
    void ReturnToWorkshop() {
        ObedientPlayer obedient(_game);
        for (int press = 0, calm = 0; press < 60 && calm < 2; ++press) {
            calm = IsHome() ? calm + 1 : 0;
            if (calm > 0) {
                Look(1s);
                continue;
            }
            if (!AnswerQuestions()) {
                if (press % 3 == 0) _game.engine.input.PressKey(Key::Back);
                if (press % 3 == 1) PressAway(_game);
                if (press % 3 == 2 && Services().tutorial.IsTutorialActive()) obedient.Look();
            }
            Look(1500ms);
        }
        EXPECT_TRUE(IsHome()) << ListOpenNodes();
    }
    // News that arrives while the workshop is open appears when the player returns to it, one at a time.
    void LeaveAndReturnToWorkshop() {
        if (!_game.IsInReach(_game.Get("WorkshopHUD/squadButton"))) ADD_FAILURE() << ListOpenNodes();
        _game.Tap("WorkshopHUD/squadButton");
        _game.Run(1s);
        ReturnToWorkshop();
        Look(2s);
        ReturnToWorkshop();
    }
    bool HasSeenAll() const { return _unseen.empty(); }
    void CheckBalance() {
        EXPECT_THAT(_unseen, testing::IsEmpty());
        std::string shown = _game.Text("WorkshopHUD/currencyContaines/1/valueText");
        std::erase_if(shown, [](char letter) { return letter < '0' || letter > '9'; });
        EXPECT_EQ(ParseNumber<int>(shown), Vuvo());
        EXPECT_GE(Vuvo(), _vuvo) << "the player has paid for something";
        ExpectNoExceptions(_log);
    }

private:
    int Vuvo() const { return _game.backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo); }
    bool IsHome() const {
        return _game.Shows<WorkshopHUD>() && Services().ui.IsTopWindow(UIId::WorkshopHUD) &&
               !_game.Shows<PopupView>() && !_game.Shows<ModalView>() && Services().curtain.IsHidden() &&
               Services().input.GetInputState() && !Services().tutorial.IsTutorialActive();
    }
    bool AnswerQuestions() {
        for (const char* answer :
             {"ConnectionLostPopup/bigLayout/button", "LeaveBattlePopUp/retreatButton", "RateUsPopupView/laterButton"})
            if (Node* const button = _game.engine.stage.FindActive(answer)) {
                _game.Tap(*button);
                return true;
            }
        return false;
    }
    std::string ListOpenNodes() {
        std::string open;
        for (Node* const canvas : _game.engine.stage.Root().Children())
            for (const Node* const child : canvas->Children())
                if (child->IsActive()) open += child->Path() + " ";
        _game.SavePicture("build/Pictures/open-place.png");
        return open;
    }
    void Look(Duration span) {
        for (Duration passed; passed < span; passed = passed + 250ms) {
            _game.Run(250ms);
            std::erase_if(_unseen, [&](const std::string& name) { return _game.engine.stage.FindActive(name); });
        }
    }

    const MemoryFiles& _elsewhere = PlayerElsewhere(); // created first, because only one game can exist at a time
    GameHost _game;
    CapturedLog _log;
    std::set<std::string> _unseen; // screens that the player must still see
    int _vuvo = 0;
};

struct OpenPlaces : testing::TestWithParam<std::size_t> { // the parameter is the index of the incident
    static void Visit(std::size_t place, std::initializer_list<std::size_t> incidents) {
        std::string names = kPlaces[place].name;
        for (const std::size_t incident : incidents) names += Format(", {0}", kIncidents[incident].name);
        SCOPED_TRACE(names);
        Visitor visitor(kPlaces[place]);
        for (const std::size_t incident : incidents) visitor.Apply(kIncidents[incident]);
        visitor.CheckPopupsAfterwards();
        visitor.ReturnToWorkshop();
        if (HasFatalFailure()) return;
        for (int times = 0; times == 0 || (times < 3 && !visitor.HasSeenAll()); ++times)
            visitor.LeaveAndReturnToWorkshop();
        visitor.CheckBalance();
    }
    // VETTLE_PLACES=all tries every incident on every screen, VETTLE_PLACES=Shop,Road only on these two.
    static bool IsFullRunRequested(std::size_t place) {
        const char* const wanted = std::getenv("VETTLE_PLACES");
        return wanted && (wanted == std::string_view("all") ||
                          Format(",{0},", wanted).find(Format(",{0},", kPlaces[place].name)) != std::string::npos);
    }
};

TEST_P(OpenPlaces, LeadBackToTheWorkshopWhen) {
    for (std::size_t place = 0; place < kPlaces.size(); ++place)
        if (IsFullRunRequested(place) || place == GetParam() * 2) Visit(place, {GetParam()});
}

TEST_P(OpenPlaces, LeadBackToTheWorkshopWhenMoreHappensThan) {
    for (std::size_t other = 0; other < kIncidents.size(); ++other) {
        const std::size_t place = (GetParam() * kIncidents.size() + other) % kPlaces.size();
        if (IsFullRunRequested(place) || (GetParam() % 4 == 0 && other == GetParam() + 2))
            Visit(place, {GetParam(), other});
    }
}

INSTANTIATE_TEST_SUITE_P(All, OpenPlaces, testing::Range<std::size_t>(0, kIncidents.size()),
                         [](const auto& test) { return std::string(kIncidents[test.param].name); });

} // namespace
} // namespace vettle
