#include "Platform/Records/Json.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/RandomActions.h"
#include "Tests/App/StarterSession.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;

// To search with another seed: VETTLE_SEED=7 build/game/AppTests --gtest_filter=*BothCopiesEqual
TEST_F(StarterSession, RandomActionsKeepBothCopiesEqual) {
    constexpr int kSessions = 10, kActionsInEach = 40;
    RandomActions actions(static_cast<std::uint64_t>(GetTestOption("VETTLE_SEED", 1)));
    std::set<std::string> kinds;
    for (int session = 0; session < kSessions && !HasFailure(); ++session) {
        Open();
        actions.Learn(Player());
        for (int done = 0; done < kActionsInEach && !HasFailure();) {
            const Poly<PlayerActionRoot> action = actions.Next();
            if (backend->DryExecuteAction(action) != PlatformResult::Success) continue;
            SCOPED_TRACE(ToJson(action));
            EXPECT_NO_THROW((void)backend->ExecuteAction(action));
            Pass(100ms);
            EXPECT_THAT(losses, IsEmpty());
            const PlayerActionRoot& root = *action;
            kinds.insert(NameOf(typeid(root)));
            ++done;
        }
        Pass(2s);
        Sleep(7h);
    }
    EXPECT_GT(kinds.size(), 60u) << "the test must try many kinds of actions";
}

} // namespace
} // namespace vettle
