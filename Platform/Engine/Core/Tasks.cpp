#include "Platform/Engine/Core/Tasks.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Values/Format.h"

namespace vettle {

void FlowPosition::Take(Flow& flow, Flows& flows, Flows::iterator next) {
    Leave();
    _flows = &flows;
    _position = flows.insert(next, &flow);
}

void FlowPosition::Leave() {
    if (_flows) std::exchange(_flows, nullptr)->erase(_position);
}

std::coroutine_handle<> Flow::StopWaiting() {
    waiting.Leave();
    cancellable.Leave();
    awaited = nullptr;
    return handle;
}

void Flow::End() {
    isEnded = true;
    owned.Leave();
    if (waiting.IsTaken()) StopWaiting().resume();
}

void EndAll(Flows& flows) {
    while (!flows.empty()) {
        LogInfo("this wait ended with its owner", flows.back()->lastWait);
        flows.back()->End();
    }
}

void CheckAwaitedLifetime(const Flow& waiter, const OutcomeBase& awaited) {
    const Flow* ending = awaited.flow;
    while (ending && !ending->owner)
        // A helper has no owner, but it ends with the flow that it waits for. So that flow is checked.
        ending = ending->awaited ? ending->awaited->flow : nullptr;
    const Loop& loop = Loop::Current();
    if (!ending || !waiter.owner || !waiter.owned.IsIn(loop.flows) || !ending->owned.IsIn(loop.screenFlows)) return;
    const std::source_location& place = ending->lastWait;
    const std::string mistake = Format(
        "this task survives a reload, but awaits a task that ends then, now at {0}:{1}: move both into a Guide or "
        "both into another service, use ByWaiter for the helper, or call .Try()",
        place.file_name(), place.line());
    LogError(mistake, waiter.lastWait);
    if (!std::getenv("VETTLE_STOPS_AT_MISTAKES")) return; // ctest sets it
    std::cerr << waiter.lastWait.file_name() << ':' << waiter.lastWait.line() << ": error: " << mistake << std::endl;
    std::abort(); // at once: a test may capture the log and never read it
}

void ResumeAll(Flows& waiting, bool areNext) {
    if (waiting.empty()) return;
    Flows& ready = Loop::Current().ready;
    const auto next = areNext ? ready.begin() : ready.end();
    while (!waiting.empty()) {
        Flow& flow = *waiting.front();
        flow.StopWaiting();
        flow.waiting.Take(flow, ready, next);
    }
}

Subscription CancelToken::OnCancelled(std::function<void()> call) const {
    if (!IsCancelled()) return state ? state->cancelled.Listen(std::move(call)) : Subscription();
    call();
    return {};
}

OutcomeBase::~OutcomeBase() {
    if (!error || isSeen) return;
    try {
        std::rethrow_exception(error);
    } catch (const Cancelled&) {
    } catch (...) {
        LogException(error, "unobserved error", errorAt);
    }
}

void OutcomeBase::Close() {
    isDone = true;
    ResumeAll(waiting);
}

void OutcomeBase::ThrowIfFailed() {
    if (!isDone) throw std::logic_error("the task is still running");
    isSeen = true;
    if (error) std::rethrow_exception(error);
}

Running& Running::operator=(Running&& other) noexcept {
    End();
    _outcome = std::move(other._outcome);
    return *this;
}

bool Running::IsRunning() const {
    const auto outcome = _outcome.lock();
    return outcome && !outcome->isDone;
}

void Running::End() {
    const auto outcome = std::exchange(_outcome, {}).lock();
    if (outcome && outcome->flow) outcome->flow->End();
}

void CancelToken::State::Cancel() {
    if (std::exchange(isCancelled, true)) return;
    ResumeAll(waiting);
    cancelled.Raise();
}

CancelSource::CancelSource(const std::vector<CancelToken>& linked) {
    for (const CancelToken& token : linked)
        _linked.push_back(token.OnCancelled([state = _token.state] { state->Cancel(); }));
}

static Task<> CancelLater(ByWaiter, std::weak_ptr<CancelToken::State> source, Duration span) {
    co_await Delay(span);
    if (const auto state = source.lock()) state->Cancel();
}

Running CancelSource::CancelAfter(Duration span) { return Running(CancelLater({}, _token.state, span)); }

} // namespace vettle
