#include "Services/Events/ProgressionEventHub.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"

#include <gtest/gtest.h>

namespace vettle {

struct CurrencyUpdatedMessage {
    int amount;
};
struct NotificationsUpdatedMessage {};

namespace {

class Window {
public:
    Window(std::string name, std::string& journal) : _name(std::move(name)), _journal(journal) {}

    void Open(ProgressionEventHub& hub) { subscription = hub.Listen<&Window::OnCurrencyUpdated>(*this); }
    void Refresh() { _journal += _name + "! "; }

    Subscription subscription;
    std::function<void()> whenCalled;

private:
    void OnCurrencyUpdated(CurrencyUpdatedMessage message) {
        _journal += _name + std::to_string(message.amount) + ' ';
        if (const auto action = std::exchange(whenCalled, nullptr)) action();
    }

    const std::string _name;
    std::string& _journal;
};

struct ProgressionEventHubTest : testing::Test {
    std::string Publish(int amount) {
        hub.Publish(CurrencyUpdatedMessage{amount});
        return std::exchange(journal, {});
    }

    Loop loop;
    std::string journal;
    ProgressionEventHub hub;
    Window a{"a", journal}, b{"b", journal}, c{"c", journal}, d{"d", journal};
};

TEST_F(ProgressionEventHubTest, DeliversAMessageToTheListenersOfItsType) {
    a.Open(hub);
    b.subscription = hub.Listen<NotificationsUpdatedMessage, &Window::Refresh>(b);
    c.subscription = hub.Listen<CurrencyUpdatedMessage>(
        [&](const auto& message) { journal += "c" + std::to_string(message.amount); });
    EXPECT_EQ(Publish(1), "a1 c1");
    hub.Publish(NotificationsUpdatedMessage());
    EXPECT_EQ(journal, "b! ");
}

TEST_F(ProgressionEventHubTest, ANewListenerTakesTheFirstFreePlace) {
    for (Window* window : {&a, &b, &c}) window->Open(hub);
    b.subscription.End();
    d.Open(hub);
    EXPECT_EQ(Publish(1), "a1 d1 c1 ");
    b.subscription.End();
    EXPECT_EQ(Publish(2), "a2 d2 c2 ");
}

TEST_F(ProgressionEventHubTest, ListenersCanSubscribeAndUnsubscribeDuringACall) {
    for (Window* window : {&a, &b, &c}) window->Open(hub);
    a.whenCalled = [&] {
        a.subscription.End();
        b.subscription.End();
        d.Open(hub);
    };
    EXPECT_EQ(Publish(1), "a1 c1 ");
    EXPECT_EQ(Publish(2), "c2 d2 ");
}

TEST_F(ProgressionEventHubTest, DeliversANestedMessageFirst) {
    for (Window* window : {&a, &b}) window->Open(hub);
    a.whenCalled = [&] {
        d.Open(hub);
        hub.Publish(CurrencyUpdatedMessage{2});
    };
    EXPECT_EQ(Publish(1), "a1 a2 b2 b1 d1 ");
}

TEST_F(ProgressionEventHubTest, LogsAnExceptionAndCallsTheOtherListeners) {
    for (Window* window : {&a, &b}) window->Open(hub);
    a.whenCalled = [] { throw std::runtime_error("no such part"); };
    const CapturedLog log;
    EXPECT_EQ(Publish(1), "a1 b1 ");
    ASSERT_EQ(log.entries.size(), 1u);
    EXPECT_EQ(log.entries[0].level, LogLevel::Exception);
    EXPECT_EQ(log.entries[0].text, "Exception happen during deliver message type: CurrencyUpdatedMessage in: "
                                   "Window.OnCurrencyUpdated\n InnerException: no such part");
    EXPECT_EQ(Publish(2), "a2 b2 ");
}

} // namespace
} // namespace vettle
