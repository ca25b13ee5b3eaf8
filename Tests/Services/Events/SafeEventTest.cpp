#include "Services/Events/SafeEvent.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Controller {
    void OnPhaseChanged(const std::string& id, int phase) { seen += id + std::to_string(phase) + ' '; }
    std::string seen;
};

TEST(SafeEvent, RemovingTakesTheLastOfSeveral) {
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

TEST(SafeEvent, AListenerMayEndEverythingAndFail) {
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

// The list is rebuilt only when more than 40 of 100 places are empty, and never while somebody is called.
TEST(SafeListeners, EmptyPlacesAreRemovedOnceTheyAreMany) {
    struct Case {
        const char* name;
        SafeListeners::TidyUp tidyUp;
        int leaving;
        bool isDuringCall;
        int places;
    };
    using enum SafeListeners::TidyUp;
    for (const Case& c : {Case{"four of ten", OnRemoval, 4, false, 10}, Case{"five of ten", OnRemoval, 5, false, 5},
                          Case{"in a call, of the hub", OnRemoval, 9, true, 10},
                          Case{"in a call, of an event", AfterCallsToo, 9, true, 1}}) {
        SCOPED_TRACE(c.name);
        const auto listeners = std::make_shared<SafeListeners>("test", c.tidyUp);
        std::vector<Subscription> subscriptions;
        const auto leave = [&](const void*) {
            for (int i = 0; i < c.leaving; ++i) subscriptions[static_cast<std::size_t>(i)].End();
        };
        for (int i = 0; i < 10; ++i)
            subscriptions.push_back(
                listeners->Listen({}, c.isDuringCall ? leave : SafeListeners::Function([](auto) {})));
        if (c.isDuringCall)
            listeners->Call(nullptr);
        else
            leave(nullptr);
        EXPECT_EQ(listeners->PlaceCount(), c.places);
    }
}

} // namespace
} // namespace vettle
