#include "Tests/Platform/Backend/TinyGame.h"

namespace vettle {

using namespace std::chrono_literals;
using namespace testing;

struct SignInsTest : SessionTest {
    // As another installation would: with a player of its own.
    void OpenAsNewPlayer() {
        Close();
        Accounts(files).SetCurrent({});
        clock.now += 1min;
        Open();
    }
    void SignIn(std::string claim) {
        session->signIns.succeeded.Add([this](AuthenticationPlatform) { heard.emplace_back("mine"); });
        session->signIns.failed.Add(
            [this](AuthenticationPlatform, SocialAuthResult result) { heard.push_back(ToName(result)); });
        session->signIns.conflicted.Add([this](const SignInConflict& found) { conflict = found; });
        heard.clear();
        session->signIns.Validate(AuthenticationPlatform::GoogleSignIn, std::move(claim));
        EXPECT_THAT(heard, IsEmpty());
        Pass(100ms);
    }
    SignInConflict conflict;
};

TEST_F(SignInsTest, ASignInFindsThePlayerAgain) {
    Open();
    Earn(23);
    const EntityId first = Player().id;
    SignIn("token");
    EXPECT_THAT(heard, ElementsAre("mine"));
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

TEST_F(SignInsTest, AKeptPlayerTakesTheSignInOver) {
    Open();
    SignIn("token");
    OpenAsNewPlayer();
    SignIn("token");
    session->signIns.Resolve(conflict.id, false);
    SignIn("token");
    EXPECT_THAT(heard, ElementsAre("mine", "mine")) << "told to both listeners of this test";
}

TEST_F(SignInsTest, AnEmptyClaimIsRefused) {
    Open();
    SignIn("");
    EXPECT_THAT(heard, ElementsAre("AuthError"));
}

} // namespace vettle
