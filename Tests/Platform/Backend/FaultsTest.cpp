// Checks that each simulated fault has the effect that its description promises.
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"
#include "Tests/Platform/Backend/TinyGame.h"

namespace vettle {

using namespace std::chrono_literals;
using namespace testing;

struct FaultsTest : SessionTest {
    void Start(const std::string& fault) {
        events.clear();
        session = std::make_unique<Session>(game, files, clock, "device");
        session->started.Add([this] { events.emplace_back("started"); });
        session->lost.Add([this](const ConnectionLost& why) { lost = why, events.emplace_back("lost"); });
        session->failedToStart.Add([this](const ConnectionLost& why) { lost = why, events.emplace_back("failed"); });
        if (!fault.empty()) session->faults.Set(fault);
        session->Connect();
        session->Update();
    }
    ConnectionLost lost;
};

TEST_F(FaultsTest, EachReasonCanRefuseAStartOrEndASession) {
    for (const ConnectionLostReason reason : ValuesOf<ConnectionLostReason>()) {
        SCOPED_TRACE(reason);
        Start(Format("start:{0}*1", reason));
        EXPECT_THAT(events, ElementsAre("failed"));
        EXPECT_EQ(lost.reason, reason);

        for (const bool reconnects : {false, true}) {
            Start("");
            session->faults.Set(Format("loss:{0}{1}*1", reconnects ? "+" : "", reason));
            Pass(200ms);
            EXPECT_THAT(events, ElementsAre("started", "lost"));
            EXPECT_EQ(lost.reason, reason);
            EXPECT_EQ(lost.isAutoReconnectRecommended, reconnects);
        }
    }
}

TEST_F(FaultsTest, LostSessionNamesTheTechnicalError) {
    for (const auto& [fault, error] :
         {std::pair("another-device", TechnicalError::AnotherConnectionForThePlayer),
          std::pair("terminated", TechnicalError::SessionForceTerminated),
          std::pair("config-update", TechnicalError::GameConfigUpdateRequired),
          std::pair("social-switch", TechnicalError::SocialAuthenticationForcesReconnect)}) {
        SCOPED_TRACE(fault);
        Start("");
        session->faults.Set(std::string(fault) + "*1");
        Pass(200ms);
        EXPECT_THAT(events, ElementsAre("started", "lost"));
        EXPECT_EQ(lost.technicalError, error);
    }
}

TEST_F(FaultsTest, AnswersCanBeDelayedOrMissing) {
    struct Case {
        const char* fault;
        int soon, after3Seconds; // expected gold; the server's answer doubles it
    };
    for (const Case& c : {Case{"late:2000", 100, 200}, Case{"silent", 100, 100}, Case{"refuse:GiftRequest", 100, 100},
                          Case{"", 200, 200}}) {
        SCOPED_TRACE(c.fault);
        files.all.all.clear();
        Start(c.fault);
        session->Send(Poly<BackendMessage>(GiftRequest()));
        Pass(500ms);
        EXPECT_EQ(Player().gold, c.soon);
        Pass(2500ms);
        EXPECT_EQ(Player().gold, c.after3Seconds);
    }
}

TEST(Faults, WarnsIfAPermanentFaultHasANumberOfTimes) {
    Loop loop;
    const CapturedLog log;
    Faults faults;
    faults.Set("loss:ConnectionLost*2");
    EXPECT_TRUE(log.entries.empty());
    faults.Set("late:300*2");
    EXPECT_TRUE(log.Has("lasts until -late"));
}

TEST_F(FaultsTest, DifferenceBetweenTheCopiesEndsTheSession) {
    Start("");
    session->faults.Set("desync*1");
    Pass(1500ms);
    EXPECT_THAT(events, ElementsAre("started", "lost"));
    EXPECT_THAT(lost.text, HasSubstr("checksum mismatch"));
    EXPECT_TRUE(lost.isAutoReconnectRecommended);
}

TEST_F(FaultsTest, NextSessionHasAnotherConfigDeviceOrTime) {
    Start("");
    const BackendContentHash before = session->Config().baselineHash;
    const Text device = Player().sessionDeviceGuid;
    const EpochTime now = Player().Now();
    Start("new-config*1");
    EXPECT_NE(session->Config().baselineHash, before);
    Start("new-device*1");
    EXPECT_NE(Player().sessionDeviceGuid, device);
    Start("clock:3600");
    EXPECT_GE(Player().Now(), now + ModelDuration(1h));
}

} // namespace vettle
