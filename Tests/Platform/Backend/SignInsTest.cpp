#include "Tests/Platform/Backend/TinyGame.h"

namespace vettle {

using namespace std::chrono_literals;
using namespace testing;

struct SignInsTest : SessionTest {
    // Starts with a new player, as another installation would.
    void OpenAsNewPlayer(std::chrono::minutes later = 1min) {
        Close();
        Accounts(files).SetCurrent({});
        clock.now += later;
        Open();
    }
    void SignIn(std::string claim) {
        session->signIns.succeeded.Add([this](AuthenticationPlatform) { events.emplace_back("mine"); });
        session->signIns.failed.Add(
            [this](AuthenticationPlatform, SocialAuthResult result) { events.push_back(ToName(result)); });
        session->signIns.conflicted.Add([this](const SignInConflict& found) { conflict = found; });
        events.clear();
        session->signIns.Validate(AuthenticationPlatform::GoogleSignIn, std::move(claim));
        EXPECT_THAT(events, IsEmpty());
        Pass(100ms);
    }
    SignInConflict conflict;
};

TEST_F(SignInsTest, SignInFindsTheEarlierPlayer) {
    Open();
    Earn(23);
    const EntityId first = Player().id;
    SignIn("token");
    EXPECT_THAT(events, ElementsAre("mine"));
    for (const auto& [name, bytes] : files.all.all) EXPECT_THAT(bytes, Not(HasSubstr("token"))) << name;

    OpenAsNewPlayer();
    ASSERT_NE(Player().id, first);
    SignIn("token");
    ASSERT_TRUE(conflict.other);
    EXPECT_EQ(conflict.other.As<TinyPlayer>()->gold, 123);
    session->signIns.Resolve(conflict.id, true);
    EXPECT_TRUE(session->IsConnected()) << "the switch comes in a later frame";
    Pass(200ms);
    session->Connect();
    session->Update();
    EXPECT_EQ(Player().id, first);
    EXPECT_EQ(Player().gold, 123);
}

TEST_F(SignInsTest, SwitchKeepsProgressThatCannotBeSaved) {
    Open();
    const EntityId first = Player().id;
    SignIn("token");
    OpenAsNewPlayer();
    const EntityId second = Player().id;
    SignIn("token");
    files.all.isFull = true;
    Earn(23);
    events.clear();
    session->signIns.Resolve(conflict.id, true);
    Pass(200ms);
    EXPECT_THAT(events, ElementsAre("lost: This device can't save the game. Is it full?"));

    files.all.isFull = false;
    session->Connect();
    session->Update();
    EXPECT_EQ(Player().id, second);
    EXPECT_EQ(Player().gold, 123);
    SignIn("token");
    session->signIns.Resolve(conflict.id, true);
    Pass(200ms);
    session->Connect();
    session->Update();
    EXPECT_EQ(Player().id, first) << "the next session asks again";
}

// The settings block all input until the answer.
TEST_F(SignInsTest, SignInThatCannotBeSavedIsAnswered) {
    Open();
    Pass(1s);
    files.all.isFull = true;
    SignIn("token");
    files.all.isFull = false;
    EXPECT_THAT(events, ElementsAre("TemporarilyUnavailable"));
    SignIn("token");
    EXPECT_THAT(events, Contains("mine"));

    OpenAsNewPlayer();
    SignIn("token");
    files.all.isFull = true;
    const int first = conflict.id;
    EXPECT_FALSE(session->signIns.Resolve(first, false));
    files.all.isFull = false;
    SignIn("token");
    EXPECT_NE(conflict.id, first) << "the sign-in still belongs to the other player";
    EXPECT_TRUE(session->signIns.Resolve(conflict.id, false));
    SignIn("token");
    EXPECT_THAT(events, Contains("mine"));

    session->ScheduleDeletion(true);
    Pass(100ms);
    OpenAsNewPlayer(24h * 8);
    files.all.isFull = true;
    SignIn("token");
    EXPECT_THAT(events, ElementsAre("TemporarilyUnavailable")) << "the sign-in belonged to a deleted player";
}

TEST_F(SignInsTest, SignInMovesToTheChosenPlayer) {
    Open();
    SignIn("token");
    OpenAsNewPlayer();
    SignIn("token");
    session->signIns.Resolve(conflict.id, false);
    SignIn("token");
    EXPECT_THAT(events, ElementsAre("mine", "mine")) << "told to both listeners of this test";
}

// Otherwise the player could switch to the saved game that is about to be deleted, and lose both.
TEST_F(SignInsTest, SignInDoesNotFindADeletedPlayer) {
    Open();
    SignIn("token");
    const EntityId first = Player().id;
    session->ScheduleDeletion(true);
    Pass(100ms);
    OpenAsNewPlayer(24h * 6);
    SignIn("token");
    EXPECT_EQ(conflict.otherId, first) << "the player can still cancel the deletion";
    OpenAsNewPlayer(24h * 2);
    SignIn("token");
    EXPECT_THAT(events, ElementsAre("mine"));
    EXPECT_FALSE(session->IsReachable(first));
}

TEST_F(SignInsTest, SignInOfADamagedPlayerCanBeReused) {
    Open();
    SignIn("token");
    const EntityId first = Player().id;
    Close();
    for (const std::string& name : files.Names())
        if (name.starts_with("player-")) files.Write(name, "damaged");
    clock.now += 1min;
    Open();
    EXPECT_FALSE(session->IsReachable(first)) << "paid contents go to the new account";
    SignIn("token");
    EXPECT_THAT(events, ElementsAre("mine"));
}

// Without a session, the switch to the other player could not be reported to the screens.
TEST_F(SignInsTest, SwitchIsCancelledIfTheConnectionIsLost) {
    Open();
    SignIn("token");
    OpenAsNewPlayer();
    SignIn("token");
    const EntityId second = Player().id;
    session->faults.Set("loss:ConnectionLost*1");
    session->Update();
    session->signIns.Resolve(conflict.id, true);
    Pass(200ms);
    session->Connect();
    Pass(200ms);
    EXPECT_EQ(Player().id, second);
}

TEST_F(SignInsTest, AnswerCanBeLate) {
    Open();
    session->faults.Set("late:2000");
    SignIn("token");
    EXPECT_THAT(events, IsEmpty());
    Pass(2s);
    EXPECT_THAT(events, ElementsAre("mine"));

    SignIn("token");
    session->faults.Set("loss:NoInternetConnection*1");
    Pass(2s);
    EXPECT_THAT(events, ElementsAre(StartsWith("lost"))) << "the player must not read that signing in has failed";
}

TEST_F(SignInsTest, EmptyClaimIsRefused) {
    Open();
    SignIn("");
    EXPECT_THAT(events, ElementsAre("AuthError"));
}

} // namespace vettle
