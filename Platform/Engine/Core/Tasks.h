// Tasks: what a flow comes to, who waits for it, and what ends a wait.
#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Event.h"

namespace vettle {

// A token or a cancelled result. Who handles every failure handles this too.
struct Cancelled : std::runtime_error {
    explicit Cancelled(const char* why = "cancelled") : std::runtime_error(why) {}
};
struct Ended {}; // with its owner. Not a std::exception: who handles failures lets it pass
struct Nothing { // the result of a flow that has none
    bool operator==(const Nothing&) const = default;
};

struct Flow;
struct OutcomeBase;
using Flows = std::list<Flow*>;

// A flow's place in one list at a time. It leaves by itself, so an ended wait leaves no trace.
class Place {
public:
    ~Place() { Leave(); }
    bool IsTaken() const { return _flows != nullptr; }
    bool IsIn(const Flows& flows) const { return _flows == &flows; }
    void Take(Flow& flow, Flows& flows) { Take(flow, flows, flows.end()); }
    void Take(Flow& flow, Flows& flows, Flows::iterator next);
    void Leave();

private:
    Flows* _flows = nullptr;
    Flows::iterator _position;
};

// A running task, as its owner and the loop know it.
struct Flow {
    std::coroutine_handle<> handle;
    const void* owner = this; // null: whoever waits for it
    std::shared_ptr<const void> keptOwner;
    std::source_location lastWait;
    const OutcomeBase* awaited = nullptr; // while it waits
    bool isEnded = false;
    Place owned;
    Place waiting; // for a result, then for its turn
    Place cancellable;

    std::coroutine_handle<> StopWaiting();
    // Its wait throws `Ended` before this returns. A flow that runs right now is told at its next wait.
    void End();
};

// Newest first, as destructors run.
void EndAll(Flows& flows);

// A flow that goes on when the game begins anew would be cut off by a wait for one that ends then. Tests stop there.
void RefuseShorterLife(const Flow& waiter, const OutcomeBase& awaited);

// By the loop and in their order: after the running phase of the frame, or next of all.
void ResumeAll(Flows& waiting, bool areNext = false);

struct CancelToken { // outlives its source
    struct State {
        bool isCancelled = false;
        Flows waiting;
        Event<> cancelled;

        void Cancel();
    };
    std::shared_ptr<State> state;

    bool IsCancelled() const { return state && state->isCancelled; }
    void ThrowIfCancelled() const {
        if (IsCancelled()) throw Cancelled{};
    }
    // Called inside `Cancel`, at once when that has been; an error in it reaches the canceller.
    Subscription OnCancelled(std::function<void()> call) const;
};

// What a flow or a completion comes to. It outlives both, so a task can be awaited late.
struct OutcomeBase {
    std::exception_ptr error;
    std::source_location errorAt;
    bool isDone = false;
    bool isSeen = false;
    Flows waiting;
    Flow* flow = nullptr;

    OutcomeBase() = default;
    OutcomeBase(const OutcomeBase&) = delete;
    ~OutcomeBase();

    void Close();
    void ThrowIfFailed();
};

template <class T> constexpr bool hasSeveralReaders = std::copyable<T>;
template <class T> constexpr bool hasSeveralReaders<std::vector<T>> =
    hasSeveralReaders<T>; // it claims to copy anything

template <class T> struct Outcome : OutcomeBase {
    std::optional<T> value;

    T Get() {
        ThrowIfFailed();
        if constexpr (hasSeveralReaders<T>)
            return *value;
        else
            return std::move(*value); // to its only awaiter
    }
};

template <class T> struct Promise;
template <class T> struct Attempt;

template <class T = Nothing> struct Task {
    using promise_type = Promise<T>;

    std::shared_ptr<Outcome<T>> outcome;
    CancelToken token;

    bool IsDone() const { return outcome->isDone; }
    T Result() const { return outcome->Get(); } // of a task that is done
    // The token ends only the wait; the work behind it goes on.
    Task With(CancelToken token) const& { return {outcome, std::move(token)}; }
    Task With(CancelToken token) && { return {std::move(outcome), std::move(token)}; }
    // Awaiting this gives no value when the wait or the task is cancelled; other errors are thrown as ever.
    Attempt<T> Try() const& { return {*this}; }
    Attempt<T> Try() && { return {std::move(*this)}; }
};

template <class T> struct Attempt {
    Task<T> task;
};

// The first result, error or cancel counts; later ones are ignored.
template <class T = Nothing> class Completion {
public:
    Completion() = default;
    Completion(Completion&&) = default;
    Completion& operator=(Completion other) {
        std::swap(_outcome, other._outcome);
        return *this;
    }
    ~Completion() { Cancel(); } // nobody waits for a result that cannot come

    Task<T> Result() const { return {_outcome, {}}; }
    bool IsOpen() const { return _outcome && !_outcome->isDone; }
    void Complete(T value = {}) {
        if (!IsOpen()) return;
        _outcome->value.emplace(std::move(value));
        _outcome->Close();
    }
    void Fail(std::exception_ptr error, std::source_location here = std::source_location::current()) {
        if (!IsOpen()) return;
        _outcome->error = std::move(error);
        _outcome->errorAt = here;
        _outcome->Close();
    }
    void Cancel() {
        if (IsOpen()) Fail(std::make_exception_ptr(Cancelled{}));
    }

private:
    std::shared_ptr<Outcome<T>> _outcome = std::make_shared<Outcome<T>>();
};

// Ends its flow when it goes.
class Running {
public:
    Running() = default;
    template <class T> explicit Running(const Task<T>& task) : _outcome(task.outcome) {}
    Running(Running&&) noexcept = default;
    Running& operator=(Running&& other) noexcept;
    ~Running() { End(); }

    bool IsRunning() const;
    void End();

private:
    std::weak_ptr<OutcomeBase> _outcome;
};

class CancelSource {
public:
    CancelSource() = default;
    explicit CancelSource(const std::vector<CancelToken>& linked); // one of them is enough

    const CancelToken& Token() const { return _token; }
    bool IsCancelled() const { return _token.IsCancelled(); }
    void Cancel() { std::shared_ptr(_token.state)->Cancel(); } // which may destroy this source
    // Of game time. Dropping the result keeps it from happening.
    [[nodiscard]] Running CancelAfter(Duration span);

private:
    CancelToken _token{std::make_shared<CancelToken::State>()};
    std::vector<Subscription> _linked;
};

} // namespace vettle
