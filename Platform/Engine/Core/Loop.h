// The main loop: one frame after another, each in the same order.
#pragma once

#include "Platform/Engine/Core/Random.h"
#include "Platform/Engine/Core/Tasks.h"

namespace vettle {

class AnimationLibrary;
class AudioOutput;
class ThreadPool;
class Stage;
struct GameServices;
struct LogEntry;

// What the scene, the window and the renderer do in a frame, in this order. What throws is logged, the frame goes on.
struct FrameHooks {
    std::function<void()> input;       // snapshot of pointer and keys
    std::function<void()> pointer;     // pointer events
    std::function<void()> fixedUpdate; // once for every 0.02 s of real time
    std::function<void()> update;
    std::function<void()> lateUpdate;
    std::function<void()> layout;
    std::function<void()> removal; // of destroyed nodes
    std::function<void()> drawing;
};

// What the player or the device does to the whole game.
struct Application {
    Event<bool> focusChanged; // gained or lost
    Event<bool> paused;       // or resumed
    Event<> quitting;         // before anything is torn down
};

// Moves on with time after the tasks of a frame: a tween, an animator, a sound.
class Moving {
public:
    virtual ~Moving() = default;
    virtual bool Move(const Clocks& clocks) = 0; // false when it has come to its end
    virtual bool Concerns(const void*) const { return false; }
    virtual void Stop(bool /*jumpsToEnd*/) {}
};

// Takes calls from any thread for the main one.
class Mailbox {
public:
    void Post(std::function<void()> call, Duration due = {});
    std::vector<std::function<void()>> TakeDue(Duration now);

private:
    std::mutex _mutex;
    std::multimap<Duration, std::function<void()>> _calls;
};

enum class Step { Frame, Fixed };

class Loop {
public:
    Loop();
    ~Loop();
    Loop(const Loop&) = delete;

    static bool IsRunning() { return _current != nullptr; }
    static Loop& Current() { return *_current; } // of this thread: a function that takes only values has nobody to ask

    void Frame(Duration passed);
    void RunReady(); // after each phase of the frame

    // In a later turn, right after the clocks, in order.
    void Post(std::function<void()> call, Duration delay = {});
    std::shared_ptr<Mailbox> Mail() const { return _mail; } // for other threads; they may keep it
    void Move(std::shared_ptr<Moving> moving) { _moving.push_back(std::move(moving)); }
    void StopAllOf(const void* target, bool jumpsToEnd = false);

    Task<> NextTurn();
    Task<> NextFrame() const { return _nextFrame.Result(); }
    Task<> FrameEnd() const { return _frameEnd.Result(); }
    Task<> Delay(Duration span, Clock clock);
    Task<> Until(std::function<bool()> condition, Step step);

    Clocks clocks;
    Random random;
    Random sideRandom;                // for names, texts and looks
    GameServices* services = nullptr; // of the game that runs here
    int targetFrameRate = 60;
    FrameHooks hooks;
    Application application;
    Stage* stage = nullptr;                   // the tree that runs in it, if any
    std::function<void(const LogEntry&)> log; // the console, unless set
    bool isVerbose = false;                   // the console shows information too, not only what is wrong
    AudioOutput* audio = nullptr;             // without one, sounds only take their time
    std::shared_ptr<const AnimationLibrary> animations;
    std::shared_ptr<ThreadPool> pool;

    Flows ready;
    Flows flows; // of services and shared objects
    Flows shows; // of guides and plain functions: what is on its way to a screen

private:
    // Asked only while somebody waits, so that what it looks at is still there.
    struct Condition : Outcome<Nothing> {
        std::function<bool()> isMet;
        void Test();
    };
    using Conditions = std::vector<std::weak_ptr<Condition>>;

    void Run(const std::function<void()>& phase);
    void TakeFixedSteps();
    void ResumeDue();
    void MoveAll();
    void TestAll(Step step);

    static inline thread_local Loop* _current = nullptr;

    std::shared_ptr<Mailbox> _mail = std::make_shared<Mailbox>();
    Completion<> _nextFrame, _frameEnd;
    std::array<std::multimap<Duration, Completion<>>, 2> _delays; // by clock
    std::array<Conditions, 2> _conditions;                        // by step
    std::vector<std::shared_ptr<Moving>> _moving;
    Duration _untilFixedStep = std::chrono::milliseconds(20);
};

} // namespace vettle
