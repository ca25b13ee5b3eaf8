#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"

#include <gtest/gtest.h>

namespace vettle {

using namespace std::chrono_literals;

namespace {

struct Journal : Guide { // the flows write their progress here
    std::string text;
    std::string Read() { return std::exchange(text, {}); }
};

struct FlowsTest : testing::Test {
    void Frame(Duration passed = 16ms) { loop.Frame(passed); }

    Loop loop;
    Journal journal;
};

Task<int> HalfOf(int number) {
    co_await NextFrame();
    if (number % 2 != 0) throw std::invalid_argument("odd number");
    co_return number / 2;
}

Task<> Note(Journal& journal, Task<int> number) {
    try {
        journal.text += std::to_string(co_await number) + ' ';
    } catch (const std::exception& failure) {
        journal.text += failure.what() + std::string(" ");
    }
}

TEST_F(FlowsTest, AllWaitingFlowsGetTheResultOrTheError) {
    const Task<int> half = HalfOf(8);
    const Task<int> failure = HalfOf(7);
    for (const Task<int>& task : {half, half, failure, failure}) Note(journal, task);
    EXPECT_EQ(journal.Read(), "");
    Frame();
    EXPECT_EQ(journal.Read(), "4 4 odd number odd number ");
    Note(journal, half); // the task has ended, so this does not wait
    EXPECT_EQ(journal.Read(), "4 ");
}

TEST_F(FlowsTest, UnobservedTaskContinuesAndItsErrorIsLogged) {
    const CapturedLog log;
    HalfOf(7);
    Completion<int>().Result(); // the completion is destroyed at once, which cancels its task without a log entry
    Frame();
    ASSERT_EQ(log.entries.size(), 1u);
    EXPECT_EQ(log.entries[0].text, "unobserved error: odd number");
    EXPECT_TRUE(std::string_view(log.entries[0].where.file_name()).ends_with("FlowsTest.cpp"));
}

TEST_F(FlowsTest, CompleteResumesNoFlowWithinTheCall) {
    Completion<int> answer;
    Note(journal, answer.Result());
    answer.Complete(1);
    answer.Complete(2); // ignored, like the next line
    answer.Cancel();
    EXPECT_EQ(journal.Read(), "");
    loop.RunReady();
    EXPECT_EQ(journal.Read(), "1 ");
}

Task<> After(Task<> before) { co_await before; }

TEST_F(FlowsTest, LongChainOfFlowsDoesNotGrowTheStack) {
    Task<> last = NextFrame();
    for (int i = 0; i < 100'000; ++i) last = After(last);
    Frame();
    EXPECT_TRUE(last.IsDone());
}

struct MailRoom : Service { // its flows continue when the game restarts
    Task<> WaitAsync(Task<> task) { co_await std::move(task); }
    Task<> TryAsync(Task<> task) { co_await std::move(task).Try(); }
};
Task<> HelpAsync(ByWaiter, Task<> task) { co_await std::move(task); }

// `After` is a plain function, so its flows end when the game restarts.
TEST_F(FlowsTest, ServiceCannotWaitForAFlowThatARestartEnds) {
    MailRoom mail;
    ::setenv("VETTLE_STOPS_AT_MISTAKES", "1", true); // as by ctest
    const char* const expectedError =
        "FlowsTest.cpp.*error: this task survives a reload.* ends then, now at .*FlowsTest.cpp";
    EXPECT_DEATH(mail.WaitAsync(After(NextFrame())), expectedError);
    EXPECT_DEATH(mail.WaitAsync(HelpAsync({}, After(NextFrame()))), expectedError) << "a helper doesn't hide it";
    {
        const CapturedLog log;
        EXPECT_DEATH(mail.WaitAsync(After(NextFrame())), expectedError) << "nor does a test that reads the log";
    }
    mail.WaitAsync(HelpAsync({}, NextFrame()));
    const Task<> ended = mail.TryAsync(After(NextFrame()));
    EndAll(loop.screenFlows);
    loop.RunReady();
    EXPECT_TRUE(ended.IsDone());
    EXPECT_NO_THROW(ended.Result());
}

struct ShopWindow : FlowOwner {
    ~ShopWindow() { EndAll(flows); } // a node does this before its first destructor runs

    Task<> BuyAsync(Journal& journal, Task<int> price) {
        struct Busy {
            Journal& journal;
            const std::string& title;
            ~Busy() { journal.text += title + " is free "; }
        } busy{journal, _title};
        co_await price;
        journal.text += "bought ";
    }
    Task<> WatchAsync(Journal& journal) {
        co_await WhenAll(std::vector{Until([this] { return _title.empty(); }), Timeout(NextFrame(), 1h)});
        journal.text += "untitled ";
    }

private:
    const std::string _title = "shop";
};

struct PopupRequest : std::enable_shared_from_this<PopupRequest> {
    const std::string name = "popup";

    Task<> ProcessAsync(Journal& journal, Task<int> answer) {
        co_await answer;
        journal.text += name + " answered ";
    }
};

TEST_F(FlowsTest, FlowsEndWithTheirOwnerOrKeepItAlive) {
    const CapturedLog log;
    Completion<int> answer;
    auto window = std::make_unique<ShopWindow>();
    const Task<> purchase = window->BuyAsync(journal, answer.Result());
    std::make_shared<PopupRequest>()->ProcessAsync(journal, answer.Result());
    window.reset();
    EXPECT_EQ(journal.Read(), "shop is free ");
    EXPECT_TRUE(log.Has("this wait ended with its owner"));
    EXPECT_THROW(purchase.Result(), Cancelled); // other flows see a cancelled task
    answer.Complete(5);
    loop.RunReady();
    EXPECT_EQ(journal.Read(), "popup answered ");
}

TEST_F(FlowsTest, ConditionIsNotTestedAfterItsOwnerIsGone) {
    auto window = std::make_unique<ShopWindow>();
    window->WatchAsync(journal);
    Frame();
    window.reset();
    Frame(); // the sanitizer would report an access to the window
    EXPECT_EQ(journal.Read(), "");
}

Task<> GiveUpWith(CancelToken token, Journal& journal, Task<int> number) {
    try {
        co_await number.With(token);
    } catch (const Cancelled&) {
        journal.text += "gave up ";
    }
    if (!co_await number.With(token).Try()) journal.text += "again ";
}

TEST_F(FlowsTest, TokenCancelsOnlyTheWait) {
    CancelSource source;
    const CancelSource linked({CancelToken{}, source.Token()});
    const Task<int> half = HalfOf(8);
    GiveUpWith(linked.Token(), journal, half);
    source.Cancel();
    source.Cancel();
    loop.RunReady();
    EXPECT_EQ(journal.Read(), "gave up again ");
    Frame();
    EXPECT_EQ(half.Result(), 4);
}

TEST_F(FlowsTest, CancelRunsItsCallbacksAndPassesOnTheirErrors) {
    auto source = std::make_unique<CancelSource>();
    const CancelToken token = source->Token();
    const Subscription note = token.OnCancelled([&] {
        journal.text += "cancelled ";
        source.reset();
        throw std::runtime_error("broken callback");
    });
    EXPECT_THROW(source->Cancel(), std::runtime_error);
    EXPECT_EQ(journal.Read(), "cancelled ");
    EXPECT_TRUE(token.IsCancelled());
    const Subscription late = token.OnCancelled([&] { journal.text += "at once "; });
    EXPECT_EQ(journal.Read(), "at once ");
}

TEST_F(FlowsTest, DestroyingTheTimerPreventsTheCancellation) {
    CancelSource kept, dropped;
    const Running timer = kept.CancelAfter(1s);
    {
        const Running forgotten = dropped.CancelAfter(1s);
    }
    Frame(1s);
    EXPECT_TRUE(kept.IsCancelled());
    EXPECT_FALSE(dropped.IsCancelled());
}

Task<int> AnswerAfter(Duration span, int answer) {
    co_await Delay(span);
    co_return answer;
}

TEST_F(FlowsTest, WhenAllKeepsTheOrderAndFailsAtOnce) {
    const auto both = WhenAll(std::vector{AnswerAfter(2s, 1), AnswerAfter(1s, 2)});
    const auto slow = AnswerAfter(2s, 3);
    const auto failing = WhenAll(std::vector{slow, HalfOf(7)});
    EXPECT_TRUE(WhenAll(std::vector<Task<>>()).IsDone());
    Frame(1s);
    EXPECT_THROW(failing.Result(), std::invalid_argument);
    EXPECT_FALSE(both.IsDone());
    Frame(1s);
    EXPECT_EQ(both.Result(), (std::vector{1, 2}));
    EXPECT_EQ(slow.Result(), 3); // continues after the failure of the other task
}

TEST_F(FlowsTest, TimeoutDiffersFromCancellation) {
    Completion<int> never, cancelled;
    const auto late = Timeout(never.Result(), 1s);
    const auto early = Timeout(AnswerAfter(500ms, 7), 1s);
    const auto ended = Timeout(cancelled.Result(), 1s);
    cancelled.Cancel();
    Frame(500ms);
    EXPECT_THROW(ended.Result(), Cancelled);
    EXPECT_EQ(early.Result(), 7);
    Frame(500ms);
    EXPECT_THROW(late.Result(), TimedOut);
}

struct RobotCard : FlowOwner {
    ~RobotCard() { EndAll(flows); }

    void Show(char robot, Journal& journal) {
        _shown.Start([&] { return ShowAsync(robot, journal); });
    }

private:
    Task<> ShowAsync(char robot, Journal& journal) {
        co_await AddModulesAsync(robot, journal);
        journal.text += "complete ";
    }
    Task<> AddModulesAsync(char robot, Journal& journal) {
        for (const char* module : {"-head ", "-legs "}) {
            co_await NextFrame();
            journal.text += robot + std::string(module);
        }
    }

    Latest _shown;
};

TEST_F(FlowsTest, NewFlowEndsThePreviousOneWithItsParts) {
    RobotCard card;
    card.Show('A', journal);
    Frame();
    card.Show('B', journal);
    for (int frame = 0; frame < 3; ++frame) Frame();
    EXPECT_EQ(journal.Read(), "A-head B-head B-legs complete ");
}

struct Presenter {};
static_assert(OwnsFlows<const ShopWindow&> && OwnsFlows<PopupRequest&> && OwnsFlows<Journal&> && OwnsFlows<int>);
static_assert(!OwnsFlows<Presenter&> && !OwnsFlows<const std::string&> && !OwnsFlows<std::string_view>);
static_assert(!OwnsFlows<const decltype([] {})&>); // the captured objects of a lambda are destroyed before its flow
static_assert(!SurvivesWait<ShopWindow&>);         // only the first parameter of a flow may be such a reference

} // namespace

} // namespace vettle
