// Flows: a coroutine runs at once up to its first real wait and ends with its owner.
#pragma once

#include "Platform/Engine/Tasks.h"

namespace vettle {

struct Service {}; // lives as long as the game

class Node;

// What a node is to its flows: they end before it does.
struct FlowOwner {
    mutable Flows flows;
};

// Belongs to a node without being one: a controller of a window, a behaviour added to a button.
class Attachment {
public:
    explicit Attachment(Node& node) : _node(node) {}
    virtual ~Attachment() = default;
    Node& Owner() const { return _node; }

    mutable Flows flows; // end with the node, or when the attachment is removed earlier

private:
    Node& _node;
};

template <class T> concept IsAttached = std::derived_from<std::remove_cvref_t<T>, Attachment>;
template <class T> concept IsNode = std::derived_from<std::remove_cvref_t<T>, FlowOwner>;
template <class T> concept IsShared = requires(T& object) { object.shared_from_this(); };

// What a reference or a view shows may be gone after a wait, unless it is a service or the flow's owner.
template <class T> concept Stays =
    std::derived_from<std::remove_cvref_t<T>, Service> || !(std::is_reference_v<T> || std::ranges::view<T>);
template <class T> concept OwnsFlows = IsNode<T> || IsAttached<T> || IsShared<T> || Stays<T>;

template <class T> struct Wait {
    Flow& flow;
    Task<T> task;

    bool IsCancelled() const { return flow.isEnded || task.token.IsCancelled(); }
    bool await_ready() const { return task.IsDone() || IsCancelled(); }
    void await_suspend(std::coroutine_handle<>) {
        flow.waiting.Take(flow, task.outcome->waiting);
        if (task.token.state) flow.cancellable.Take(flow, task.token.state->waiting);
    }
    T await_resume() {
        if (!IsCancelled()) return task.outcome->Get();
        // A part of the same object that only this wait knows ends too, like a call that an exception leaves.
        Flow* part = task.outcome->flow;
        if (flow.isEnded && part && part->owner == flow.owner && task.outcome.use_count() == 2) part->End();
        if (flow.isEnded) throw Ended{};
        throw Cancelled{};
    }
};

template <class T> struct Returning {
    std::shared_ptr<Outcome<T>> outcome = std::make_shared<Outcome<T>>();
    void return_value(T value) { outcome->value = std::move(value); }
};
template <> struct Returning<Nothing> {
    std::shared_ptr<Outcome<Nothing>> outcome = std::make_shared<Outcome<Nothing>>();
    void return_void() { outcome->value.emplace(); }
};

template <class T> struct Promise : Flow, Returning<T> {
    Promise() { owned.Take(*this, Loop::Current().flows); }
    template <class First, class... Rest> explicit Promise(First& first, Rest&...) : Promise() {
        owner = &first;
        if constexpr (IsNode<First>) owned.Take(*this, first.flows);
        else if constexpr (IsAttached<First>) owned.Take(*this, first.flows);
        else if constexpr (IsShared<First>) keptOwner = first.shared_from_this();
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
    void unhandled_exception() {
        this->outcome->error = std::current_exception();
        this->outcome->errorAt = lastWait;
    }

    // A flow ends like a call: its awaiters go on next and in order, yet the stack does not grow.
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
    static_assert((vettle::Stays<Rest> && ...), "take values: what the reference shows may be gone after a wait");
    using promise_type = vettle::Promise<T>;
};
