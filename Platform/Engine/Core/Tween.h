// Tweens play motions. They advance in each frame after the tasks.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/Motion.h"

namespace vettle {

struct TweenOptions {
    Clock clock = Clock::Game;
    bool isEndless = false;                 // repeats until it is stopped
    std::function<void()> onCompleted = {}; // not called if the tween is killed
    std::function<void()> onEnded = {};     // called in both cases, last
    MotionTarget boundTo = {};              // the tween also ends when this object is gone
};

// The effect on the tween when the token of a wait is cancelled.
enum class WhenCancelled {
    Kill,     // stops the tween; the wait is cancelled
    Complete, // jumps to the end; the wait ends normally
    Stop,     // stops the tween; the wait ends normally
    Leave,    // the tween continues; the wait is cancelled
};

// A handle to a playing tween. Copies refer to the same tween, which continues without them. After its end, calls have
// no effect.
class Tween {
public:
    Tween() = default;

    bool IsPlaying() const;
    void Kill() const;     // stops in place
    void Complete() const; // jumps to its end
    // Completes when the tween ends or is killed.
    Task<> Ended(CancelToken token = {}, WhenCancelled choice = WhenCancelled::Kill) const;

private:
    friend Tween Play(Motion motion, TweenOptions options);
    friend class LatestTween;
    struct State;
    explicit Tween(const std::shared_ptr<State>& state) : _state(state) {}
    static Task<> AwaitEnd(ByWaiter, Tween tween, CancelToken token, WhenCancelled choice);
    void Forget() const; // stops in place without callbacks, since their owner may be gone

    std::weak_ptr<State> _state; // owned by the loop while it plays
};

// A motion without length has already ended when this returns.
Tween Play(Motion motion, TweenOptions options = {});

// Plays one tween at a time: a new one stops the previous one in place. Destroying this object stops the tween.
class LatestTween {
public:
    LatestTween() = default;
    LatestTween(LatestTween&&) = default;
    LatestTween& operator=(LatestTween&& other) noexcept {
        std::swap(_running, other._running);
        return *this;
    }
    ~LatestTween() { _running.Forget(); }

    void Start(Motion motion, TweenOptions options = {}) {
        _running.Kill();
        _running = Play(std::move(motion), std::move(options));
    }
    void Kill() const { _running.Kill(); }
    void Complete() const { _running.Complete(); }
    bool IsPlaying() const { return _running.IsPlaying(); }
    Task<> Ended(CancelToken token = {}, WhenCancelled choice = WhenCancelled::Kill) const {
        return _running.Ended(std::move(token), choice);
    }

private:
    Tween _running;
};

// These end all tweens that move `target` or are bound to it. Their callbacks run within the call.
inline void KillTweensOf(const void* target) { Loop::Current().StopAllOf(target); }
inline void CompleteTweensOf(const void* target) { Loop::Current().StopAllOf(target, true); }

} // namespace vettle
