// The main loop. Each frame runs the same phases in the same order.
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

// The phases of a frame that belong to the scene, the window and the renderer, in this order. An exception is logged,
// and the frame continues.
struct FrameHooks {
    std::function<void()> input;       // reads the pointer and the keys
    std::function<void()> pointer;     // raises pointer events
    std::function<void()> fixedUpdate; // once for every 0.02 s of real time
    std::function<void()> update;
    std::function<void()> lateUpdate;
    std::function<void()> layout;
    std::function<void()> removal; // of destroyed nodes
    std::function<void()> drawing;
};

// Events that concern the whole game.
struct Application {
    Event<bool> focusChanged; // true: gained
    Event<bool> paused;       // true: paused; false: resumed
    Event<> quitting;         // raised before anything is destroyed
};

// Something that advances each frame after the tasks: a tween, an animator, a sound.
class Moving {
public:
    virtual ~Moving() = default;
    virtual bool Move(const Clocks& clocks) = 0; // returns false when it has ended
    virtual bool HasTarget(const void*) const { return false; }
    virtual void Stop(bool /*jumpsToEnd*/) {}
};

// Passes calls from any thread to the main thread.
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
    static Loop& Current() { return *_current; } // of this thread

    void Frame(Duration passed);
    void RunReady(); // called after each phase of the frame

    // Runs `call` in a later frame, right after the clocks have advanced. Calls keep their order.
    void Post(std::function<void()> call, Duration delay = {});
    // For other threads, which may keep it after the loop has ended.
    std::shared_ptr<Mailbox> Mail() const { return _mail; }
    void Move(std::shared_ptr<Moving> moving) { _moving.push_back(std::move(moving)); }
    void StopAllOf(const void* target, bool jumpsToEnd = false);

    Task<> NextFrameStart();
    Task<> NextFrame() const { return _nextFrame.Result(); }
    Task<> FrameEnd() const { return _frameEnd.Result(); }
    Task<> Delay(Duration span, Clock clock);
    Task<> Until(std::function<bool()> condition, Step step);

    Clocks clocks;
    Random random;
    Random cosmeticRandom;            // for names, texts and looks; it does not affect the rules
    GameServices* services = nullptr; // of the game that runs here
    int targetFrameRate = 60;
    FrameHooks hooks;
    Application application;
    Stage* stage = nullptr;                   // the running scene, or null
    std::function<void(const LogEntry&)> log; // writes to the console if not set
    bool isVerbose = false;                   // the console also prints information, not only warnings and errors
    AudioOutput* audio = nullptr;             // if null, sounds are silent but take the same time
    std::shared_ptr<const AnimationLibrary> animations;
    std::shared_ptr<ThreadPool> pool;

    Flows ready;
    Flows flows;       // of services and shared objects; they end with the game
    Flows screenFlows; // of guides and plain functions, which lead to a screen; they end when the game restarts

private:
    // Tested only while a flow waits for it, so that everything it refers to still exists.
    struct Condition : Outcome<Nothing> {
        std::function<bool()> isMet;
        void Test();
    };
    using Conditions = std::vector<std::weak_ptr<Condition>>;

    void Run(const std::function<void()>& phase);
    void RunFixedSteps();
    void CompleteDelays();
    void AdvanceMotions();
    void CheckConditions(Step step);

    static inline thread_local Loop* _current = nullptr;

    std::shared_ptr<Mailbox> _mail = std::make_shared<Mailbox>();
    Completion<> _nextFrame, _frameEnd;
    std::array<std::multimap<Duration, Completion<>>, 2> _delays; // by clock
    std::array<Conditions, 2> _conditions;                        // by step
    std::vector<std::shared_ptr<Moving>> _moving;
    Duration _untilFixedStep = std::chrono::milliseconds(20);
};

} // namespace vettle
