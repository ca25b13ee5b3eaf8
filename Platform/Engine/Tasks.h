// Tasks: what a flow comes to, who waits for it, and the loop that resumes them.
#pragma once

namespace vettle {

using Duration = std::chrono::milliseconds;

// A token or a cancelled result. Who handles every failure handles this too.
struct Cancelled : std::runtime_error {
    explicit Cancelled(const char* why = "cancelled") : std::runtime_error(why) {}
};
struct Ended {}; // with its owner. Not a std::exception: who handles failures lets it pass
struct Nothing {};   // the result of a flow that has none

struct Flow;
using Flows = std::list<Flow*>;

// A flow's place in one list at a time. It leaves by itself, so an ended wait leaves no trace.
class Place {
public:
    ~Place() { Leave(); }
    bool IsTaken() const { return _flows != nullptr; }
    void Take(Flow& flow, Flows& flows) { Take(flow, flows, flows.end()); }
    void Take(Flow& flow, Flows& flows, Flows::iterator next) {
        Leave();
        _flows = &flows;
        _position = flows.insert(next, &flow);
    }
    void Leave() {
        if (_flows) std::exchange(_flows, nullptr)->erase(_position);
    }

private:
    Flows* _flows = nullptr;
    Flows::iterator _position;
};

// A running task, as its owner and the loop know it.
struct Flow {
    std::coroutine_handle<> handle;
    const void* owner = this;
    std::shared_ptr<const void> keptOwner;
    std::source_location lastWait;
    bool isEnded = false;
    Place owned;
    Place waiting; // for a result, then for its turn
    Place cancellable;

    std::coroutine_handle<> StopWaiting() {
        waiting.Leave();
        cancellable.Leave();
        return handle;
    }
    // Its wait throws `Cancelled` before this returns. A flow that runs right now is told at its next wait.
    void End() {
        isEnded = true;
        owned.Leave();
        if (waiting.IsTaken()) StopWaiting().resume();
    }
};

inline void Log(const std::source_location& where, const std::string& text) {
    std::clog << where.file_name() << ':' << where.line() << ": " << text << '\n';
}

inline void EndAll(Flows& flows) {
    while (!flows.empty()) { // newest first, as destructors run
        Log(flows.back()->lastWait, "this wait ended with its owner");
        flows.back()->End();
    }
}

// By the loop and in their order: after the running phase of the frame, or next of all.
void ResumeAll(Flows& waiting, bool areNext = false);

struct CancelToken { // outlives its source
    struct State {
        bool isCancelled = false;
        Flows waiting;
    };
    std::shared_ptr<State> state;

    bool IsCancelled() const { return state && state->isCancelled; }
};

class CancelSource {
public:
    const CancelToken& Token() const { return _token; }
    void Cancel() {
        _token.state->isCancelled = true;
        ResumeAll(_token.state->waiting);
    }

private:
    CancelToken _token{std::make_shared<CancelToken::State>()};
};

template <class T> constexpr bool hasSeveralReaders = std::copyable<T>;
template <class T> constexpr bool hasSeveralReaders<std::vector<T>> = hasSeveralReaders<T>; // it claims to copy anything

// What a flow or a completion comes to. It outlives both, so a task can be awaited late.
template <class T> struct Outcome {
    std::optional<T> value;
    std::exception_ptr error;
    bool isDone = false;
    bool isSeen = false;
    Flows waiting;
    Flow* flow = nullptr;
    std::source_location errorAt;

    ~Outcome() {
        try {
            if (error && !isSeen) std::rethrow_exception(error);
        } catch (const Ended&) {
        } catch (const Cancelled&) {
        } catch (const std::exception& unobserved) {
            Log(errorAt, std::string("unobserved error: ") + unobserved.what());
        }
    }
    T Get() {
        isSeen = true;
        if (error) std::rethrow_exception(error);
        if constexpr (hasSeveralReaders<T>) return *value;
        else return std::move(*value); // to its only awaiter
    }
};

template <class T> struct Promise;

template <class T = Nothing> struct Task {
    using promise_type = Promise<T>;

    std::shared_ptr<Outcome<T>> outcome;
    CancelToken token;

    bool IsDone() const { return outcome->isDone; }
    // The token ends only the wait; the work behind it goes on.
    Task With(CancelToken token) const { return {outcome, std::move(token)}; }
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
    void Complete(T value = {}) {
        if (!IsOpen()) return;
        _outcome->value = std::move(value);
        Close();
    }
    void Fail(std::exception_ptr error, std::source_location here = std::source_location::current()) {
        if (!IsOpen()) return;
        _outcome->error = std::move(error);
        _outcome->errorAt = here;
        Close();
    }
    void Cancel() { Fail(std::make_exception_ptr(Cancelled{})); }

private:
    bool IsOpen() const { return _outcome && !_outcome->isDone; }
    void Close() {
        _outcome->isDone = true;
        ResumeAll(_outcome->waiting);
    }

    std::shared_ptr<Outcome<T>> _outcome = std::make_shared<Outcome<T>>();
};

class Loop {
public:
    Loop() { _current = this; }
    ~Loop() { _current = nullptr; }
    static Loop& Current() { return *_current; }

    void Frame(Duration passed) {
        _now += passed;
        std::exchange(_nextFrame, {}).Complete();
        while (!_delays.empty() && _delays.begin()->first <= _now) _delays.extract(_delays.begin()).mapped().Complete();
        RunReady();
    }
    void RunReady() { // after each phase of the frame
        while (!ready.empty()) ready.front()->StopWaiting().resume();
    }
    Task<> NextFrame() const { return _nextFrame.Result(); }
    Task<> Delay(Duration span) { return _delays.emplace(_now + span, Completion<>())->second.Result(); }

    Flows ready;
    Flows flows; // of services, shared objects and plain functions

private:
    static inline thread_local Loop* _current = nullptr; // a function that takes only values has nobody to ask
    Duration _now{};
    Completion<> _nextFrame;
    std::multimap<Duration, Completion<>> _delays;
};

inline void ResumeAll(Flows& waiting, bool areNext) {
    if (waiting.empty()) return;
    Flows& ready = Loop::Current().ready;
    const auto next = areNext ? ready.begin() : ready.end();
    while (!waiting.empty()) {
        Flow& flow = *waiting.front();
        flow.StopWaiting();
        flow.waiting.Take(flow, ready, next);
    }
}

inline Task<> NextFrame() { return Loop::Current().NextFrame(); }
inline Task<> Delay(Duration span) { return Loop::Current().Delay(span); }

} // namespace vettle
