#include "Platform/Engine/Core/Tween.h"

namespace vettle {

struct Tween::State : Moving {
    State(Motion motion, TweenOptions options) : motion(std::move(motion)), options(std::move(options)) {}

    bool Move(const Clocks& clocks) override;
    bool HasTarget(const void* target) const override {
        return target && (target == motion.Target().object || target == options.boundTo.object);
    }
    void Stop(bool jumpsToEnd) override;

    const Motion motion;
    TweenOptions options;
    Duration start = Loop::Current().clocks.Now(options.clock);
    Completion<> ended;
    bool isOrphan = false;
};

bool Tween::State::Move(const Clocks& clocks) {
    if (!ended.IsOpen()) return false;
    if (motion.Target().IsGone() || options.boundTo.IsGone()) {
        // Waits one frame, since the removal of the node may still stop this tween.
        if (!std::exchange(isOrphan, true)) return true;
        ended.Complete(); // without callbacks, as in `Forget`
        return false;
    }
    Duration time = clocks.Now(options.clock) - start;
    const Duration length = motion.Length();
    if (time >= length && !options.isEndless) {
        Stop(true);
        return false;
    }
    if (time >= length) {
        motion.ShowAt(1);
        motion.ShowAt(0);
        start += time - time % length;
        time = time % length;
    }
    motion.ShowAt(static_cast<double>(time.count()) / static_cast<double>(length.count()));
    return ended.IsOpen();
}

void Tween::State::Stop(bool jumpsToEnd) {
    if (!ended.IsOpen()) return;
    // This comes first, because a callback may stop this tween again; flows that wait for it continue later anyway.
    ended.Complete();
    if (jumpsToEnd) motion.ShowAt(1);
    if (jumpsToEnd && options.onCompleted) options.onCompleted();
    if (options.onEnded) options.onEnded();
}

bool Tween::IsPlaying() const {
    const auto state = _state.lock();
    return state && state->ended.IsOpen();
}

void Tween::Kill() const {
    if (const auto state = _state.lock()) state->Stop(false);
}

void Tween::Forget() const {
    if (const auto state = _state.lock(); state && state->ended.IsOpen()) state->ended.Complete();
}

void Tween::Complete() const {
    if (const auto state = _state.lock()) state->Stop(true);
}

Task<> Tween::Ended(CancelToken token, WhenCancelled choice) const {
    return AwaitEnd({}, *this, std::move(token), choice);
}

Task<> Tween::AwaitEnd(ByWaiter, Tween tween, CancelToken token, WhenCancelled choice) {
    if (!tween.IsPlaying()) co_return;
    const Task<> ended = tween._state.lock()->ended.Result();
    if (choice == WhenCancelled::Leave) {
        co_await ended.With(token);
        co_return;
    }
    const Subscription stop =
        token.OnCancelled([tween, choice] { choice == WhenCancelled::Complete ? tween.Complete() : tween.Kill(); });
    co_await ended;
    if (choice == WhenCancelled::Kill) token.ThrowIfCancelled();
}

Tween Play(Motion motion, TweenOptions options) {
    const auto state = std::make_shared<Tween::State>(std::move(motion), std::move(options));
    if (state->motion.Length() > Duration())
        Loop::Current().Move(state);
    else
        state->Stop(true);
    return Tween(state);
}

} // namespace vettle
