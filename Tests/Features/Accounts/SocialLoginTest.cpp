#include "Features/Accounts/SocialLoginPlatformHandler.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Tests/Services/TestBackend.h"

#include <gtest/gtest.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// Signs in with random results, one or more frames later.
struct WhimsicalProvider : SocialLoginProvider {
    explicit WhimsicalProvider(std::mt19937& dice) : _dice(dice) {}

    AuthenticationPlatform Platform() const override { return AuthenticationPlatform::GoogleSignIn; }
    bool IsLogoutSupported() const override { return true; }
    bool IsAuthenticated() const override { return _isAuthenticated; }
    Task<NativeLogin> AuthenticateAsync(bool) override {
        co_await NextFrame();
        if (_dice() % 3 == 0) co_await NextFrame();
        const auto result = static_cast<NativeLogin>(_dice() % 3);
        if (result == NativeLogin::Success) _isAuthenticated = true;
        co_return result;
    }
    Task<std::string> FetchClaimAsync() override {
        co_await NextFrame();
        co_return _dice() % 4 == 0 ? "" : "claim";
    }
    void Logout() override { _isAuthenticated = false; }

private:
    std::mt19937& _dice;
    bool _isAuthenticated = false;
};

struct SocialLoginTest : testing::Test {
    // A random answer of the server.
    void Answer() {
        const auto attempt = handler->GetLoginInfo().currentAttempt;
        if (!attempt) return;
        if (attempt->stage == SocialLoginStage::ConflictResolution)
            return dice() % 2 ? handler->OnVerificationSuccess() : handler->OnConflictDeclined();
        if (attempt->stage != SocialLoginStage::ServerVerification) return;
        switch (dice() % 4) {
        case 0: return handler->OnVerificationSuccess();
        case 1: return handler->OnVerificationFailure(true);
        case 2: return handler->OnVerificationFailure(false);
        default: return handler->OnVerificationConflict();
        }
    }

    Loop loop;
    const CapturedLog log;
    TestBackend backend;
    std::mt19937 dice{7};
    const std::shared_ptr<SocialLoginPlatformHandler> handler =
        std::make_shared<SocialLoginPlatformHandler>(std::make_shared<WhimsicalProvider>(dice), backend);
};

TEST_F(SocialLoginTest, EveryAttemptEndsWithAResult) {
    std::set<std::shared_ptr<const SocialLoginAttempt>> attempts;
    handler->loginInfoChanged.Add([&](const SocialPlatformLoginInfo& info) {
        if (info.currentAttempt) attempts.insert(info.currentAttempt);
    });
    handler->AutoAuthenticate();
    for (int step = 0; step < 10'000; ++step) {
        switch (dice() % 12) {
        case 0: handler->ManualAuthenticate(); break;
        case 1: handler->Logout(); break;
        case 2: handler->GrantVerificationConsent(); break;
        case 3: handler->OnSessionStarted(); break;
        case 4: handler->OnSessionLost(); break;
        case 5:
        case 6:
        case 7: Answer(); break;
        default: loop.Frame(16ms);
        }
    }
    for (int frame = 0; frame < 100; ++frame) {
        loop.Frame(16ms);
        Answer();
    }
    EXPECT_FALSE(handler->HasAttempt());
    EXPECT_GT(attempts.size(), 500u);
    for (const auto& attempt : attempts) EXPECT_TRUE(attempt->IsFinished() && attempt->result) << attempt->ToString();
}

TEST_F(SocialLoginTest, LostSessionEndsASignInDuringVerification) {
    handler->GrantVerificationConsent();
    const auto isJudged = [&] {
        const auto attempt = handler->GetLoginInfo().currentAttempt;
        return attempt && attempt->stage == SocialLoginStage::ServerVerification;
    };
    for (int frame = 0; frame < 1000 && !isJudged(); ++frame) {
        if (!handler->HasAttempt()) handler->ManualAuthenticate();
        loop.Frame(16ms);
    }
    ASSERT_TRUE(isJudged());
    const auto attempt = handler->GetLoginInfo().currentAttempt;
    handler->OnSessionLost();
    EXPECT_FALSE(handler->HasAttempt());
    EXPECT_EQ(attempt->result, SocialLoginResultCode::SessionLost);
}

} // namespace
} // namespace vettle
