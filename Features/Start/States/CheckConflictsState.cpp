#include "Features/Start/States/CheckConflictsState.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ISocialLoginService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Loading/LoadingCurtain.h"

namespace vettle {
namespace {

constexpr Duration kSocialLoginWait = std::chrono::seconds(5);
constexpr Duration kAccountSwitchWait = std::chrono::seconds(7);

void GoToWorkshop() { Services().states.Enter<LoadLevelState>(SceneName::Workshop); }

// Returns true if the condition was met in time. The time is real time.
Task<bool> WaitUntilWithTimeoutAsync(ByWaiter, std::function<bool()> condition, Duration maxWait) {
    const Duration deadline = RealNow() + maxWait;
    co_await Until([&] { return condition() || RealNow() >= deadline; });
    co_return condition();
}

} // namespace

void CheckConflictsState::Start() {
    const GameServices& services = Services();
    services.curtain.SetActiveLoopLoadingPanel(true);
    const PlayerModel* const player = services.backend.PlayerUnchecked();
    const ISocialLoginService& logins = services.socialLogin;
    if (!player || !logins.IsEmptyProgress(*player) || !(logins.IsLoginInProgress() || logins.IsAccountSwitchPending()))
        return GoToWorkshop();
    LogInfo("[CheckConflictsState] Empty progress with social login in progress, wait for possible conflict");
    _flow.Begin(WaitConflictResolutionAsync());
}

Task<> CheckConflictsState::WaitConflictResolutionAsync() {
    const ISocialLoginService& logins = Services().socialLogin;
    const bool isSettled =
        co_await WaitUntilWithTimeoutAsync({}, [&] { return !logins.IsLoginInProgress(); }, kSocialLoginWait);
    LogInfo(Format("[CheckConflictsState] Social login wait finished, isTimeout: {0}, IsAccountSwitchPending: {1}",
                   !isSettled, logins.IsAccountSwitchPending()));
    if (logins.IsAccountSwitchPending()) {
        const bool isSwitched = co_await WaitUntilWithTimeoutAsync(
            {}, [&] { return !logins.IsAccountSwitchPending(); }, kAccountSwitchWait);
        LogInfo(Format("[CheckConflictsState] Account switch wait finished, isTimeout: {0}", !isSwitched));
    }
    GoToWorkshop();
}

} // namespace vettle
