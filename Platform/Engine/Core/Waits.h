// The waits that flows can use.
#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Continues in a later frame, right after the clocks have advanced. All results from other systems arrive at this
// point.
inline Task<> NextFrameStart() { return Loop::Current().NextFrameStart(); }
inline Task<> NextFrame() { return Loop::Current().NextFrame(); }
inline Task<> Delay(Duration span, Clock clock = Clock::Game) { return Loop::Current().Delay(span, clock); }
// Tests the condition at once, and then in each step while a flow waits.
inline Task<> Until(std::function<bool()> condition, Step step = Step::Frame) {
    return Loop::Current().Until(std::move(condition), step);
}
Task<> EndOfFrame(int count = 1); // after layout; the current frame counts if its layout is still to come

// Store the result as `Running` to be able to cancel the call.
Task<> CallLater(Duration span, std::function<void()> call, Clock clock = Clock::Game);

struct TimedOut : std::runtime_error {
    TimedOut() : std::runtime_error("the time is over") {}
};

template <class T> Task<T> AwaitUntilTimeout(ByWaiter, Task<T> task, Duration span) {
    CancelSource time;
    const Running timer = time.CancelAfter(span);
    try {
        T result = co_await std::move(task).With(time.Token());
        if constexpr (std::same_as<T, Nothing>)
            co_return;
        else
            co_return result;
    } catch (const Cancelled&) {
        if (!time.IsCancelled()) throw;
    }
    throw TimedOut{};
}
// Throws `TimedOut` after `span` of game time. The work behind the task continues.
template <class T> Task<T> Timeout(Task<T> task, Duration span) {
    return AwaitUntilTimeout(ByWaiter{}, std::move(task), span);
}

template <class T> struct Gathered {
    std::vector<T> results;
    std::size_t missing;
    Completion<std::vector<T>> all;
};

template <class T> Task<> Gather(ByWaiter, Task<T> task, std::size_t index, std::shared_ptr<Gathered<T>> gathered) {
    try {
        gathered->results[index] = co_await std::move(task);
        if (--gathered->missing == 0) gathered->all.Complete(std::move(gathered->results));
    } catch (const std::exception&) {
        gathered->all.Fail(std::current_exception());
    }
}

template <class T> Task<std::vector<T>> AwaitAll(ByWaiter, std::vector<Task<T>> tasks) {
    const auto gathered = std::make_shared<Gathered<T>>(std::vector<T>(tasks.size()), tasks.size());
    if (tasks.empty()) gathered->all.Complete();
    std::vector<Running> waits;
    for (std::size_t i = 0; i < tasks.size(); ++i) waits.emplace_back(Gather({}, std::move(tasks[i]), i, gathered));
    co_return co_await gathered->all.Result();
}
// Returns the results in the order of the tasks. The first failure ends the wait; the other tasks continue.
template <class T> Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
    return AwaitAll(ByWaiter{}, std::move(tasks));
}

// Lets flows continue one after another, in the order in which they took a turn. A turn ends when its last copy is
// destroyed, even if it has not come yet.
//     const Turns::Turn turn = _claims.Take();
//     co_await _claims.Wait(turn);
class Turns {
public:
    using Turn = std::shared_ptr<const int>;

    Turn Take() {
        const Turn turn = std::make_shared<int>();
        _all->push_back(turn);
        return turn;
    }
    Task<> WaitForAll() { return Wait(Take()); } // until each turn taken before this call has ended
    Task<> Wait(const Turn& turn) const {
        return Until([all = _all, turn] {
            std::erase_if(*all, [](const std::weak_ptr<const int>& each) { return each.expired(); });
            return all->front().lock() == turn;
        });
    }
    bool IsAnyTaken() const {
        return std::ranges::any_of(*_all, [](const std::weak_ptr<const int>& each) { return !each.expired(); });
    }

private:
    std::shared_ptr<std::vector<std::weak_ptr<const int>>> _all =
        std::make_shared<std::vector<std::weak_ptr<const int>>>();
};

// Runs one flow at a time: starting a new one ends the previous one.
class Latest {
public:
    auto Start(std::invocable auto start) {
        _running.End();
        auto task = start();
        _running = Running(task);
        return task;
    }
    void End() { _running.End(); }

private:
    Running _running;
};

} // namespace vettle
