#include "Platform/Engine/Core/Loop.h"
#include "Platform/Records/Bytes.h"
#include "Tests/Platform/Backend/TinyGame.h"

namespace vettle {

using namespace std::chrono_literals;
using namespace testing;

TEST_F(SessionTest, NewPlayerIsCreatedAndLoadedLater) {
    Open();
    EXPECT_THAT(events, ElementsAre("started"));
    EXPECT_EQ(Player().name, "Tiny");
    EXPECT_EQ(Earn(20), 120);
    Pass(2s);
    EXPECT_EQ(Player().ticks, 6);
    const EntityId id = Player().id;

    clock.now += 24h;
    Open();
    EXPECT_EQ(Player().id, id);
    EXPECT_EQ(Player().gold, 120) << "the first login has its gold once";
    EXPECT_EQ(Player().restores, 1);
    EXPECT_TRUE(Player().loginHistory.IsEmpty()) << "which the server keeps to itself";
}

TEST_F(SessionTest, EventsAreRaisedOnlyDuringUpdate) {
    session = std::make_unique<Session>(game, files, clock, "device");
    session->started.Add([this] {
        events.push_back("started");
        EXPECT_EQ(Player().currentTick, 0) << "ticks start when everybody has heard";
    });
    session->lost.Add([this](const ConnectionLost&) {
        events.push_back("lost");
        session->Connect(); // a second call during the connection must do nothing
        session->Connect();
    });
    EXPECT_EQ(session->Player(), nullptr);
    session->Connect();
    EXPECT_THAT(events, IsEmpty());
    session->Update();
    session->faults.Set("loss:NoInternetConnection*1");
    Pass(100ms);
    EXPECT_THAT(events, ElementsAre("started"));
    EXPECT_EQ(session->ExecuteAction(Poly<PlayerActionRoot>(EarnAction(5))), PlatformResult::UnknownError);
    EXPECT_EQ(Player().gold, 100) << "the copy stays as it was";
    Pass(200ms);
    EXPECT_THAT(events, ElementsAre("started", "lost", "started"));
}

TEST_F(SessionTest, ServerRepeatsTheClientsActions) {
    Open();
    struct Case {
        const char* name;
        int amount;
        Trick trick;
        int gold;
    };
    for (const Case& c : {Case{"refused by its checks", -500, Trick::None, 100}, Case{"done", 10, Trick::None, 110},
                          Case{"failed after it changed something", 10, Trick::FailsAfterTheChange, 120}}) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(Earn(c.amount, c.trick), c.gold);
        Pass(100ms);
        EXPECT_TRUE(session->IsConnected());
    }
    Open();
    EXPECT_EQ(Player().gold, 120);
}

TEST_F(SessionTest, ActionThatThrowsEndsTheSessionAndIsUndone) {
    for (const auto& [trick, gold] : {std::pair(Trick::Throws, 107), std::pair(Trick::ThrowsOnTheServer, 114)}) {
        SCOPED_TRACE(trick);
        Open();
        Earn(7);
        try {
            Earn(50, trick);
        } catch (const std::runtime_error&) {
        }
        events.clear();
        Pass(200ms);
        EXPECT_THAT(events, ElementsAre("lost: half done"));
        session->Connect();
        session->Update();
        EXPECT_EQ(Player().gold, gold);
    }
}

TEST_F(SessionTest, DifferenceIsReportedAndTheServersCopyIsKept) {
    Open();
    Earn(5, Trick::ChangesTheServerOnly);
    Pass(200ms);
    EXPECT_THAT(events.back(), AllOf(HasSubstr("lost: checksum mismatch"), ContainsRegex("[Gg]old.*100.*105")));
    session->Connect();
    session->Update();
    EXPECT_EQ(Player().gold, 105);
    EXPECT_EQ(Player().stats->totalDesyncs, 1);
}

// Records messages, and answers the first one with an action.
struct Subscriber : MessageReceiver {
    explicit Subscriber(Session& session) : session(session) { session.Messages().ConnectTo(this); }
    void Receive(std::type_index type, const void* message) override {
        if (type != typeid(GoldMessage)) return;
        gold.push_back(static_cast<const GoldMessage*>(message)->gold);
        if (gold.size() == 1) (void)session.ExecuteAction(Poly<PlayerActionRoot>(EarnAction(1)));
    }
    Session& session;
    std::vector<int> gold;
};

TEST_F(SessionTest, SubscribersCanExecuteActions) {
    Open();
    Subscriber subscriber(*session);
    EXPECT_EQ(Earn(10), 111);
    EXPECT_THAT(subscriber.gold, ElementsAre(110, 111));
    Pass(100ms);
    EXPECT_TRUE(session->IsConnected()) << "the server has run them in the same order";
}

TEST_F(SessionTest, ServerActionsRunInTheSameOrderOnBothCopies) {
    Open();
    session->Send(Poly<BackendMessage>(GiftRequest()));
    Pass(100ms);
    Earn(1); // before the gift arrives at the client
    EXPECT_EQ(Player().gold, 101);
    Pass(200ms);
    EXPECT_EQ(Player().gold, 202);
    Pass(1s);
    EXPECT_TRUE(session->IsConnected());
}

TEST_F(SessionTest, UndeliveredServerActionRunsAtTheNextStart) {
    Open();
    session->faults.Set("silent");
    session->Send(Poly<BackendMessage>(GiftRequest()));
    Pass(1500ms);
    EXPECT_TRUE(session->IsAnswerLate());
    Open();
    EXPECT_EQ(Player().gold, 200);
    Open();
    EXPECT_EQ(Player().gold, 200) << "once";
}

TEST_F(SessionTest, PurchasesAreGrantedDuringUpdateAndSavedImmediately) {
    Open();
    session->Purchase(Poly<BackendPurchaseContent>(GoldBar()), "gold");
    EXPECT_EQ(Player().gold, 100);
    Pass(100ms);
    EXPECT_EQ(Player().gold, 1100);
    for (const char* start : {"first", "second"}) {
        Kill();
        Open();
        EXPECT_EQ(Player().gold, 1100) << "after the " << start << " kill";
    }
}

TEST_F(SessionTest, PurchaseSurvivesAFailedAction) {
    Open();
    session->comparesEveryFrame = false;
    session->Purchase(Poly<BackendPurchaseContent>(GoldBar()), "gold");
    Earn(50, Trick::ThrowsOnTheServer);
    Pass(100ms);
    Open();
    EXPECT_EQ(Player().gold, 1100);
}

TEST_F(SessionTest, MissedTicksRunAfterAPause) {
    Open();
    clock.now += 2min;
    for (int frame = 0; frame < 20; ++frame) session->Update();
    EXPECT_EQ(Player().ticks, 360);
    clock.now += 10min;
    session->Update();
    EXPECT_FALSE(session->IsConnected()) << "a new session is quicker";
}

TEST_F(SessionTest, SessionCanStartAfterARefusal) {
    session = std::make_unique<Session>(game, files, clock, "device");
    std::vector<ConnectionLost> refused;
    session->failedToStart.Add([&](const ConnectionLost& why) { refused.push_back(why); });
    session->faults.Set("start:ServerMaintenance*1");
    session->Connect();
    session->Update();
    ASSERT_EQ(refused.size(), 1u);
    EXPECT_EQ(refused[0].reason, ConnectionLostReason::ServerMaintenance);
    EXPECT_FALSE(refused[0].isAutoReconnectRecommended) << "nothing would reconnect";
    session->Connect();
    session->Update();
    EXPECT_TRUE(session->IsConnected());
    EXPECT_THROW(session->faults.Set("earthquake"), std::invalid_argument);
}

TEST_F(SessionTest, ServerRejectsForgedSteps) {
    struct Case {
        const char* name;
        std::vector<ClientStep> steps;
    };
    const std::string gift = ToBytes(Poly<PlayerActionRoot>(GiftAction()), {.purpose = Purpose::Network});
    const std::vector<Case> cases{
        {"an action that the server never sent", {{ClientStep::Kind::ServerAction, gift}}},
        {"time that has not come", std::vector<ClientStep>(1000, {ClientStep::Kind::Tick})},
        {"a checksum of nothing", {{ClientStep::Kind::Checksum, "\x02"}}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        Faults faults;
        ServerHalf server(game, files, clock, faults);
        server.StartSession("device");
        const int gold = dynamic_cast<TinyPlayer&>(server.Player()).gold;
        for (const ClientStep& step : c.steps) server.Receive(step);
        EXPECT_TRUE(server.Replay());
        EXPECT_EQ(dynamic_cast<TinyPlayer&>(server.Player()).gold, gold);
        EXPECT_LE(server.Player().Now() - server.Now(), ModelDuration(2s));
    }
}

TEST_F(SessionTest, TwoFailedActionsInAFrameKeepTheOthers) {
    Open();
    session->comparesEveryFrame = false;
    Earn(7);
    Earn(50, Trick::ThrowsOnTheServer);
    Earn(3);
    Earn(50, Trick::ThrowsOnTheServer);
    Pass(200ms);
    session->Connect();
    session->Update();
    EXPECT_EQ(Player().gold, 110);
}

TEST_F(SessionTest, HalfDoneActionIsNotSavedWhenMemoryRunsOut) {
    Open();
    Loop loop;
    loop.log = [](const LogEntry&) { throw std::bad_alloc(); };
    Earn(50, Trick::ThrowsOnTheServer);
    EXPECT_THROW(session->Update(), std::bad_alloc);
    loop.log = nullptr;
    Earn(5);
    Open();
    EXPECT_EQ(Player().gold, 105);
}

} // namespace vettle
