#include "Reserve/Services/SafeEvent.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Controller {
    void OnPhaseChanged(const std::string& id, int phase) { seen += id + std::to_string(phase) + ' '; }
    std::string seen;
};

TEST(SafeEvent, RemoveEndsTheLastOfSeveralSubscriptions) {
    SafeEvent<std::string, int> phaseChanged;
    Controller first, second;
    const Subscription a = phaseChanged.Listen<&Controller::OnPhaseChanged>(first);
    const Subscription b = phaseChanged.Listen<&Controller::OnPhaseChanged>(second);
    const Subscription c = phaseChanged.Listen<&Controller::OnPhaseChanged>(first);
    phaseChanged.Remove<&Controller::OnPhaseChanged>(first);
    phaseChanged.Invoke("boss", 3);
    EXPECT_TRUE(a.IsActive());
    EXPECT_FALSE(c.IsActive());
    EXPECT_EQ(first.seen + second.seen, "boss3 boss3 ");
}

TEST(SafeEvent, ListenerMayDestroyTheEventAndThrow) {
    const Loop loop;
    const CapturedLog log;
    auto deleted = std::make_unique<SafeEvent<>>();
    std::vector<Subscription> subscriptions;
    int calls = 0;
    subscriptions.push_back(deleted->Listen([&] {
        subscriptions.front().End();
        deleted.reset();
        throw std::runtime_error("gone");
    }));
    subscriptions.push_back(deleted->Listen([&] { ++calls; }));
    deleted->Invoke();
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(log.Has("Exception happen during invoke of event in: "));
}

} // namespace
} // namespace vettle
