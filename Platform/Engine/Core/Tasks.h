// Tasks: the results of flows, the flows that wait for them, and cancellation.
#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Event.h"

namespace vettle {

// Thrown by a wait whose token or task was cancelled. Code that handles all failures handles this one too.
struct Cancelled : std::runtime_error {
    explicit Cancelled(const char* why = "cancelled") : std::runtime_error(why) {}
};
// Thrown in a flow when its owner no longer exists. Not a `std::exception`, so that code that handles failures does not
// catch it.
struct Ended {};
struct Nothing { // the result type of a flow without a result
    bool operator==(const Nothing&) const = default;
};

struct Flow;
struct OutcomeBase;
using Flows = std::list<Flow*>;

// A flow's position in a list of flows, in one list at a time. The destructor removes the flow from the list.
class FlowPosition {
public:
    ~FlowPosition() { Leave(); }
    bool IsTaken() const { return _flows != nullptr; }
    bool IsIn(const Flows& flows) const { return _flows == &flows; }
    void Take(Flow& flow, Flows& flows) { Take(flow, flows, flows.end()); }
    void Take(Flow& flow, Flows& flows, Flows::iterator next);
    void Leave();

private:
    Flows* _flows = nullptr;
    Flows::iterator _position;
};

// The state of a running coroutine.
struct Flow {
    std::coroutine_handle<> handle;
    const void* owner = this; // null: a helper, which belongs to the flows that wait for it
    std::shared_ptr<const void> keptOwner;
    std::source_location lastWait;
    const OutcomeBase* awaited = nullptr; // null while the flow runs
    bool isEnded = false;
    FlowPosition owned;
    FlowPosition waiting; // in the list of a result's waiting flows, then in `Loop::ready`
    FlowPosition cancellable;

    std::coroutine_handle<> StopWaiting();
    // Makes the current wait throw `Ended` before this returns. A flow that is running right now throws at its next
    // wait.
    void End();
};

// Ends the newest flow first, as destructors do.
void EndAll(Flows& flows);

// Reports an error if the waiter survives a restart of the game but the awaited flow does not: the restart would cancel
// the waiter. Test builds abort.
void CheckAwaitedLifetime(const Flow& waiter, const OutcomeBase& awaited);

// The loop resumes the flows in order: after the current phase of the frame, or before all other flows if `areNext`.
void ResumeAll(Flows& waiting, bool areNext = false);

struct CancelToken { // may outlive its source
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
    // `Cancel` runs `call` and passes on its exceptions. If the token is already cancelled, `call` runs at once.
    Subscription OnCancelled(std::function<void()> call) const;
};

// The result of a flow or a completion. Outlives both, so a task can be awaited after it has ended.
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
    hasSeveralReaders<T>; // `std::copyable` is true for a vector of any type

template <class T> struct Outcome : OutcomeBase {
    std::optional<T> value;

    T Get() {
        ThrowIfFailed();
        if constexpr (hasSeveralReaders<T>)
            return *value;
        else
            return std::move(*value); // only one flow may await it
    }
};

template <class T> struct Promise;
template <class T> struct Attempt;

template <class T = Nothing> struct Task {
    using promise_type = Promise<T>;

    std::shared_ptr<Outcome<T>> outcome;
    CancelToken token;

    bool IsDone() const { return outcome->isDone; }
    T Result() const { return outcome->Get(); } // throws if the task is still running
    // The token only cancels the wait; the work itself continues.
    Task With(CancelToken token) const& { return {outcome, std::move(token)}; }
    Task With(CancelToken token) && { return {std::move(outcome), std::move(token)}; }
    // Awaiting this returns null if the wait or the task is cancelled. Other errors are thrown as usual.
    Attempt<T> Try() const& { return {*this}; }
    Attempt<T> Try() && { return {std::move(*this)}; }
};

template <class T> struct Attempt {
    Task<T> task;
};

// A result that is set by a call. The first result, error or cancellation counts; later ones are ignored.
template <class T = Nothing> class Completion {
public:
    Completion() = default;
    Completion(Completion&&) = default;
    Completion& operator=(Completion other) {
        std::swap(_outcome, other._outcome);
        return *this;
    }
    ~Completion() { Cancel(); } // so that no flow waits forever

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

// Ends its flow when it is destroyed.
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
    explicit CancelSource(const std::vector<CancelToken>& linked); // cancelled as soon as one of them is

    const CancelToken& Token() const { return _token; }
    bool IsCancelled() const { return _token.IsCancelled(); }
    // The copy keeps the state alive, since the call may destroy this source.
    void Cancel() { std::shared_ptr(_token.state)->Cancel(); }
    // `span` is in game time. Destroying the result prevents the cancellation.
    [[nodiscard]] Running CancelAfter(Duration span);

private:
    CancelToken _token{std::make_shared<CancelToken::State>()};
    std::vector<Subscription> _linked;
};

} // namespace vettle
