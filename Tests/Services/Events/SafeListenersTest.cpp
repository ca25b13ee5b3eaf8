#include "Services/Events/SafeListeners.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

// The list is rebuilt only if more than 40 % of its places are empty, and never during a call.
TEST(SafeListeners, RemovesEmptyPlacesWhenThereAreMany) {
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
                          Case{"in a call, of an event", AfterCalls, 9, true, 1}}) {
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
