#include "Platform/Engine/Core/Loop.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

constexpr Duration kFixedStep = std::chrono::milliseconds(20);

void Mailbox::Post(std::function<void()> call, Duration due) {
    const std::lock_guard lock(_mutex);
    _calls.emplace(due, std::move(call));
}

std::vector<std::function<void()>> Mailbox::TakeDue(Duration now) {
    const std::lock_guard lock(_mutex);
    std::vector<std::function<void()>> due;
    while (!_calls.empty() && _calls.begin()->first <= now) due.push_back(_calls.extract(_calls.begin()).mapped());
    return due;
}

Loop::Loop() { _current = this; }

Loop::~Loop() {
    EndAll(screenFlows);
    EndAll(flows);
    pool.reset();
    _current = nullptr;
}

void Loop::Frame(Duration passed) {
    clocks.Advance(passed);
    Completion<> frame = std::exchange(_nextFrame, {}); // a wait that starts from now on ends in the next frame
    Run(hooks.input);
    for (const auto& call : _mail->TakeDue(clocks.Now(Clock::Real))) Run(call);
    Run(hooks.pointer);
    RunFixedSteps();
    Run(hooks.update);
    frame.Complete();
    CompleteDelays();
    CheckConditions(Step::Frame);
    AdvanceMotions();
    Run(hooks.lateUpdate);
    Run(hooks.layout);
    std::exchange(_frameEnd, {}).Complete();
    RunReady();
    Run(hooks.removal);
    Run(hooks.drawing);
}

void Loop::Run(const std::function<void()>& phase) {
    try {
        if (phase) phase();
    } catch (...) {
        LogException(std::current_exception());
    }
    RunReady();
}

void Loop::RunReady() {
    while (!ready.empty()) ready.front()->StopWaiting().resume();
}

void Loop::RunFixedSteps() {
    for (_untilFixedStep -= clocks.Passed(Clock::Real); _untilFixedStep <= Duration(); _untilFixedStep += kFixedStep) {
        Run(hooks.fixedUpdate);
        CheckConditions(Step::Fixed);
    }
}

void Loop::CompleteDelays() {
    for (const Clock clock : {Clock::Game, Clock::Real}) {
        auto& delays = _delays[static_cast<std::size_t>(clock)];
        while (!delays.empty() && delays.begin()->first <= clocks.Now(clock))
            delays.extract(delays.begin()).mapped().Complete();
    }
    RunReady();
}

void Loop::CheckConditions(Step step) {
    Conditions& conditions = _conditions[static_cast<std::size_t>(step)];
    for (std::size_t i = 0, count = conditions.size(); i < count; ++i)
        if (const auto condition = conditions[i].lock()) condition->Test();
    std::erase_if(conditions, [](const auto& weak) {
        const auto condition = weak.lock();
        return !condition || condition->isDone;
    });
    RunReady();
}

void Loop::AdvanceMotions() {
    // This includes movements that start meanwhile. Otherwise, a new window would show its end for one frame.
    for (std::size_t i = 0; i < _moving.size(); ++i) {
        const std::shared_ptr<Moving> moving = _moving[i];
        Run([&] {
            if (!moving->Move(clocks)) _moving[i] = nullptr;
        });
    }
    std::erase(_moving, nullptr);
}

void Loop::StopAllOf(const void* target, bool jumpsToEnd) {
    for (std::size_t i = 0; i < _moving.size(); ++i) {
        const std::shared_ptr<Moving> moving = _moving[i]; // a copy: callbacks may start other movements
        if (!moving || !moving->HasTarget(target)) continue;
        try {
            moving->Stop(jumpsToEnd);
        } catch (...) {
            LogException(std::current_exception());
        }
    }
}

void Loop::Post(std::function<void()> call, Duration delay) {
    _mail->Post(std::move(call), delay > Duration() ? clocks.Now(Clock::Real) + delay : Duration());
}

Task<> Loop::NextFrameStart() {
    const auto start = std::make_shared<Completion<>>();
    Post([start] { start->Complete(); });
    return start->Result();
}

Task<> Loop::Delay(Duration span, Clock clock) {
    if (span <= Duration()) return NextFrame(); // also while the time scale is 0
    return _delays[static_cast<std::size_t>(clock)].emplace(clocks.Now(clock) + span, Completion<>())->second.Result();
}

Task<> Loop::Until(std::function<bool()> isMet, Step step) {
    const auto condition = std::make_shared<Condition>();
    condition->isMet = std::move(isMet);
    condition->Test();
    if (!condition->isDone) _conditions[static_cast<std::size_t>(step)].push_back(condition);
    return {condition, {}};
}

void Loop::Condition::Test() {
    try {
        if (!isMet()) return;
        value.emplace();
    } catch (...) {
        error = std::current_exception();
    }
    Close();
}

} // namespace vettle
