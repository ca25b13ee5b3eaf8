#include "Platform/Engine/Core/Scope.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

class CurrencyBar {
public:
    CurrencyBar(std::string name, std::string& journal) : _name(std::move(name)), _journal(journal) {}

    void Open(Event<int>& currencyUpdated) {
        scope.Add(currencyUpdated.Listen<&CurrencyBar::OnCurrencyUpdated>(*this));
    }
    void Remove(Event<int>& currencyUpdated) { currencyUpdated.Remove<&CurrencyBar::OnCurrencyUpdated>(*this); }
    Listener AsListener() const { return ListenerOf<&CurrencyBar::OnCurrencyUpdated>(*this); }

    Scope scope;
    std::function<void()> once;

private:
    void OnCurrencyUpdated(int amount) {
        _journal += _name + std::to_string(amount) + ' ';
        // This is a local variable, since the action may destroy the bar.
        if (const auto action = std::exchange(once, nullptr)) action();
    }

    const std::string _name;
    std::string& _journal;
};

struct EventTest : testing::Test {
    std::string Read() { return std::exchange(journal, {}); }

    std::string journal;
    Event<int> currencyUpdated;
    CurrencyBar top{"top", journal}, shop{"shop", journal};
};

TEST_F(EventTest, ListenersCanBeComparedAndNamed) {
    EXPECT_EQ(top.AsListener(), top.AsListener());
    EXPECT_NE(top.AsListener(), shop.AsListener());
    EXPECT_EQ(top.AsListener().name(), "CurrencyBar.OnCurrencyUpdated");
    const auto lambda = [] {};
    const std::string name = NameOfFunction<decltype(lambda)>();
    EXPECT_NE(name.find("EventTest.cpp:"), std::string::npos) << name;
}

TEST_F(EventTest, RemovesTheLastOfSeveralSubscriptions) {
    top.Open(currencyUpdated);
    shop.Open(currencyUpdated);
    top.Open(currencyUpdated);
    top.Remove(currencyUpdated);
    currencyUpdated.Raise(1);
    EXPECT_EQ(Read(), "top1 shop1 ");
    top.Remove(currencyUpdated);
    shop.scope.End();
    EXPECT_FALSE(currencyUpdated.HasListeners());
}

TEST_F(EventTest, SkipsListenersAddedOrRemovedDuringTheRaise) {
    CurrencyBar late("late", journal), removed("removed", journal);
    auto gone = std::make_unique<CurrencyBar>("gone", journal);
    for (CurrencyBar* bar : {&top, &removed, gone.get(), &shop}) bar->Open(currencyUpdated);
    top.once = [&] {
        late.Open(currencyUpdated);
        removed.Remove(currencyUpdated);
        gone.reset();
        currencyUpdated.Raise(2); // raising inside a raise is normal
    };
    currencyUpdated.Raise(1);
    EXPECT_EQ(Read(), "top1 top2 shop2 late2 shop1 ");
}

TEST_F(EventTest, ListenerCanDestroyTheEventOrItself) {
    auto event = std::make_unique<Event<int>>();
    auto self = std::make_unique<CurrencyBar>("self", journal);
    self->Open(*event);
    top.Open(*event);
    shop.Open(*event);
    self->once = [&] { self.reset(); };
    top.once = [&] { event.reset(); };
    event->Raise(1);
    EXPECT_EQ(Read(), "self1 top1 shop1 ");
}

TEST_F(EventTest, ExceptionEndsTheRaiseAndReachesTheCaller) {
    top.Open(currencyUpdated);
    shop.Open(currencyUpdated);
    top.once = [] { throw std::runtime_error("broken listener"); };
    EXPECT_THROW(currencyUpdated.Raise(1), std::runtime_error);
    currencyUpdated.Raise(2);
    EXPECT_EQ(Read(), "top1 top2 shop2 ");
}

TEST_F(EventTest, EndingASubscriptionFreesCapturedObjects) {
    const auto captured = std::make_shared<int>(7);
    Subscription subscription = currencyUpdated.Listen([captured](int) {});
    EXPECT_EQ(captured.use_count(), 2);
    subscription.End();
    EXPECT_EQ(captured.use_count(), 1);
}

} // namespace
} // namespace vettle
