#include "Tests/App/StarterSession.h"

#include "App/GameConfiguration.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

StarterSession::StarterSession() {
    static const LoadedConfig today = LoadGameConfig(); // loaded once for all tests
    tables = today;
    device.system.isDebugBuild = true;
}

void StarterSession::ChangeTables(const std::function<void(SharedGameConfig&)>& change) {
    const auto changed = tables.shared->Copy();
    change(dynamic_cast<SharedGameConfig&>(*changed));
    ConfigValidationResult problems;
    changed->Link(problems);
    ASSERT_EQ(problems.ErrorCount(), 0);
    tables.shared = changed;
    ++tables.baselineHash.low;
}

void StarterSession::Open() {
    backend.reset();
    backend.emplace(device, [this] { return tables; });
    backend->Initialize();
    Session& session = backend->Connection();
    session.comparesEveryFrame = true;
    session.lost.Add([this](const ConnectionLost& why) { losses.push_back(why.text); });
    session.failedToStart.Add([this](const ConnectionLost& why) { losses.push_back(why.text); });
    session.Connect();
    Pass(std::chrono::milliseconds(200));
    ASSERT_THAT(losses, testing::IsEmpty());
}

void StarterSession::UnlockLeague() {
    TournamentFeatureUnlockReward unlock;
    unlock.isTournamentUnlock = true;
    OfferPurchaseContent content;
    content.rewards = {unlock};
    backend->Connection().Purchase(Poly<BackendPurchaseContent>(content), {});
    Pass(std::chrono::seconds(2));
}

void StarterSession::Pass(std::chrono::milliseconds time, std::chrono::milliseconds frame) {
    for (; time > std::chrono::milliseconds(); time -= frame) loop.Frame(frame);
}

void StarterSession::Sleep(std::chrono::hours time) { SleepUntil(device.clock.UtcNow() + time); }

void StarterSession::SleepUntil(UtcTime time) {
    backend.reset();
    device.setClock.Set(time);
}

} // namespace vettle
