// Tweens: motions that play by themselves, after the tasks of each frame.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/Motion.h"

namespace vettle {

struct TweenOptions {
    Clock clock = Clock::Game;
    bool isEndless = false;                 // begins again and again
    std::function<void()> onCompleted = {}; // not when it is killed
    std::function<void()> onEnded = {};     // in either case, last
    MotionTarget boundTo = {};              // dies with it, as with the target of its motion
};

// What becomes of a tween when the token of who awaits it fires.
enum class WhenCancelled {
    Kill,     // and the wait ends cancelled
    Complete, // jumps to its end, and the wait ends as ever
    Stop,     // where it is, and the wait ends as ever
    Leave,    // only the wait ends, cancelled
};

// A handle; copies speak of the same tween, and dropping them lets it run. Once it has ended, nothing changes it.
class Tween {
public:
    Tween() = default;

    bool IsPlaying() const;
    void Kill() const;     // stops in place
    void Complete() const; // jumps to its end
    // Also when it is killed, so that nobody waits in vain.
    Task<> Ended(CancelToken token = {}, WhenCancelled choice = WhenCancelled::Kill) const;

private:
    friend Tween Play(Motion motion, TweenOptions options);
    friend class LatestTween;
    struct State;
    explicit Tween(const std::shared_ptr<State>& state) : _state(state) {}
    static Task<> AwaitEnd(ByWaiter, Tween tween, CancelToken token, WhenCancelled choice);
    void Forget() const; // stops in place, without callbacks: who has set them may be gone

    std::weak_ptr<State> _state; // the loop holds it while it plays
};

// A motion without length has ended when this returns.
Tween Play(Motion motion, TweenOptions options = {});

// One at a time: the next one stops the last where it is. It ends with the object that holds it.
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

// Those that move it and those bound to it; their callbacks run within the call.
inline void KillTweensOf(const void* target) { Loop::Current().StopAllOf(target); }
inline void CompleteTweensOf(const void* target) { Loop::Current().StopAllOf(target, true); }

} // namespace vettle
