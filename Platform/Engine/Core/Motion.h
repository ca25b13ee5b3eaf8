// Motions: changes over a span of time. A tween plays them.
#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Ease.h"
#include "Platform/Engine/Core/Numbers.h"

namespace vettle {

// The object that a motion changes. The motion does nothing once the object no longer exists.
struct MotionTarget {
    const void* object = nullptr;
    std::function<bool()> exists;

    bool IsGone() const { return exists && !exists(); }
};

class [[nodiscard]] Motion {
public:
    using Show = std::function<void(double share)>; // from 0 to 1, and back if repeated back and forth

    Motion(Duration length, Show show) : _length(length), _show(std::move(show)) {}

    Motion Of(MotionTarget target) &&;
    Motion With(Ease ease) &&; // the default is `Ease::OutQuad`
    Motion With(std::function<double(double)> curve) &&;
    Motion Repeated(int times, bool isBackAndForth = false) &&;

    Duration Length() const { return _length; }
    const MotionTarget& Target() const { return _target; }
    void ShowAt(double share) const;

private:
    friend class Sequence;

    Duration _length;
    Show _show;
    MotionTarget _target;
    std::function<double(double)> _curve;
    Ease _ease = Ease::OutQuad;
};

// Returns exactly `to` at the end. Integers are interpolated in double precision.
template <class T> T Between(const T& from, const T& to, double share) {
    if (share == 1) return to;
    if constexpr (std::integral<T>)
        return RoundedHalfToEven<T>(std::lerp(double(from), double(to), share));
    else
        return from + (to - from) * static_cast<float>(share);
}

// Starts from the value that `get` returns when the motion starts. `set` receives an integer only when it changes.
template <class Get, class T = std::decay_t<std::invoke_result_t<Get>>, std::invocable<T> Set>
Motion ChangeTo(Get get, std::type_identity_t<T> to, Duration length, Set set) {
    return {length, [get, to, set, from = std::optional<T>(), last = std::optional<T>()](double share) mutable {
                if (!from) last = from = get();
                const T now = Between(*from, to, share);
                if (!std::integral<T> || std::exchange(last, now) != now) set(now);
            }};
}
template <class T, std::invocable<T> Set>
Motion ChangeFrom(T from, std::type_identity_t<T> to, Duration length, Set set) {
    return ChangeTo([from] { return from; }, to, length, set);
}

// Combines motions that run in parallel or one after another.
class Sequence {
public:
    Sequence& Append(Motion motion) { return Insert(_length, std::move(motion)); }
    // Starts together with the motion added last.
    Sequence& Join(Motion motion) { return Insert(_lastStart, std::move(motion)); }
    Sequence& Insert(Duration start, Motion motion);
    Sequence& Pause(Duration length);
    Sequence& Call(std::function<void()> call);

    Duration Length() const { return _length; }
    operator Motion() const;

private:
    struct Step {
        Duration start;
        Motion motion;
        double shown = -1; // -1: not started

        double ShareAt(Duration time) const;
        void PlayForwardTo(Duration time);
        void PlayBackwardTo(Duration time);
    };

    std::vector<Step> _steps; // sorted by start, then by insertion
    Duration _length;
    Duration _lastStart;
};

} // namespace vettle
