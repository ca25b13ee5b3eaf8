// Flows: a flow is a coroutine that ends with its owner. It runs at once up to its first real wait.
#pragma once

#include "Platform/Engine/Core/Loop.h"

namespace vettle {

struct Service {};         // lives as long as the game
struct Guide : Service {}; // leads the player from one screen to the next; its flows end when the game restarts
struct ByWaiter {};        // the first parameter of a helper flow, which ends when no other flow waits for it any more

// An object with flows that end when it is destroyed: a node, or an attachment of one.
struct FlowOwner {
    mutable Flows flows;
};

template <class T>
concept HasFlows = std::derived_from<std::remove_cvref_t<T>, FlowOwner>;
template <class T>
concept IsShared = requires(T& object) { object.shared_from_this(); };

// True if a parameter of this type stays valid during a wait. References and views don't, except for services.
template <class T>
concept SurvivesWait =
    std::derived_from<std::remove_cvref_t<T>, Service> || !(std::is_reference_v<T> || std::ranges::view<T>);
template <class T>
concept OwnsFlows = HasFlows<T> || IsShared<T> || SurvivesWait<T>;

template <class T> struct Wait {
    Flow& flow;
    Task<T> task;

    bool IsCancelled() const { return flow.isEnded || task.token.IsCancelled(); }
    bool await_ready() const { return task.IsDone() || IsCancelled(); }
    void await_suspend(std::coroutine_handle<>) {
        CheckAwaitedLifetime(flow, *task.outcome);
        Suspend();
    }
    void Suspend() {
        flow.awaited = task.outcome.get();
        flow.waiting.Take(flow, task.outcome->waiting);
        if (task.token.state) flow.cancellable.Take(flow, task.token.state->waiting);
    }
    T await_resume() {
        if (!IsCancelled()) return task.outcome->Get();
        EndPart();
        if (flow.isEnded) throw Ended{};
        throw Cancelled{};
    }
    // Also ends the awaited flow if only this wait refers to it, just as an exception ends the functions that it
    // leaves. This applies to helpers and to other flows of the same owner.
    void EndPart() {
        Flow* part = task.outcome->flow;
        if (!part || task.outcome.use_count() != 2) return;
        if (!part->owner || (flow.isEnded && part->owner == flow.owner)) part->End();
    }
};

template <class T> struct WaitForAttempt : Wait<T> {
    // Does not check lifetimes, since `Try` accepts a cancelled flow.
    void await_suspend(std::coroutine_handle<>) { Wait<T>::Suspend(); }
    std::optional<T> await_resume() {
        try {
            return Wait<T>::await_resume();
        } catch (const Cancelled&) {
            return std::nullopt;
        }
    }
};

template <class T> struct Returning {
    std::shared_ptr<Outcome<T>> outcome = std::make_shared<Outcome<T>>();
    void return_value(T value) { outcome->value.emplace(std::move(value)); }
};
template <> struct Returning<Nothing> {
    std::shared_ptr<Outcome<Nothing>> outcome = std::make_shared<Outcome<Nothing>>();
    void return_void() { outcome->value.emplace(); }
};

template <class T> struct Promise : Flow, Returning<T> {
    Promise() { owned.Take(*this, Loop::Current().screenFlows); }
    template <class First, class... Rest> explicit Promise(First& first, Rest&...) : Promise() {
        owner = &first;
        constexpr bool isHelper = std::same_as<std::remove_cv_t<First>, ByWaiter>;
        constexpr bool isOfService = std::derived_from<First, Service> && !std::derived_from<First, Guide>;
        if constexpr (HasFlows<First>)
            owned.Take(*this, first.flows);
        else if constexpr (IsShared<First> || isHelper || isOfService)
            owned.Take(*this, Loop::Current().flows);
        if constexpr (IsShared<First>) keptOwner = first.shared_from_this();
        if constexpr (isHelper) owner = nullptr;
    }

    Task<T> get_return_object() {
        handle = std::coroutine_handle<Promise>::from_promise(*this);
        this->outcome->flow = this;
        return {this->outcome, {}};
    }
    std::suspend_never initial_suspend(std::source_location start = std::source_location::current()) {
        lastWait = start;
        return {};
    }
    template <class Result>
    Wait<Result> await_transform(Task<Result> task, std::source_location here = std::source_location::current()) {
        lastWait = here;
        return {*this, std::move(task)};
    }
    template <class Result> WaitForAttempt<Result>
    await_transform(Attempt<Result> attempt, std::source_location here = std::source_location::current()) {
        lastWait = here;
        return {{*this, std::move(attempt.task)}};
    }
    void unhandled_exception() {
        this->outcome->errorAt = lastWait;
        try {
            throw;
        } catch (const Ended&) { // for flows that still wait for this one
            this->outcome->error = std::make_exception_ptr(Cancelled("the flow ended with its owner"));
        } catch (...) {
            this->outcome->error = std::current_exception();
        }
    }

    // A flow ends like a call: the flows that wait for it continue at once and in order, but the stack does not grow.
    struct Return {
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> flow) const noexcept {
            const std::shared_ptr<Outcome<T>> outcome = flow.promise().outcome;
            const bool isEnded = flow.promise().isEnded;
            outcome->flow = nullptr;
            outcome->isDone = true;
            flow.destroy();
            const bool passesOn = !isEnded && !outcome->waiting.empty();
            ResumeAll(outcome->waiting, passesOn);
            return passesOn ? Loop::Current().ready.front()->StopWaiting() : std::noop_coroutine();
        }
        void await_resume() const noexcept {}
    };
    Return final_suspend() noexcept { return {}; }
};

} // namespace vettle

template <class T, class First, class... Rest> struct std::coroutine_traits<vettle::Task<T>, First, Rest...> {
    static_assert(vettle::OwnsFlows<First>, "a flow belongs to a node, a shared object or a service, or takes values");
    static_assert((vettle::SurvivesWait<Rest> && ...),
                  "take values: what the reference shows may be gone after a wait");
    using promise_type = vettle::Promise<T>;
};
