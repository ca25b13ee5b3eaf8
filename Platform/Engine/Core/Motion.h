// Motions: what changes over a span of time, not yet begun. A tween plays them.
#pragma once

#include "Platform/Engine/Core/Clock.h"
#include "Platform/Engine/Core/Ease.h"
#include "Platform/Engine/Core/Numbers.h"

namespace vettle {

// Whom a motion moves. It is left alone once it no longer exists.
struct MotionTarget {
    const void* object = nullptr;
    std::function<bool()> exists;

    bool IsGone() const { return exists && !exists(); }
};

class [[nodiscard]] Motion {
public:
    using Show = std::function<void(double share)>; // from 0 to 1, and back when it is repeated

    Motion(Duration length, Show show) : _length(length), _show(std::move(show)) {}

    Motion Of(MotionTarget target) &&;
    Motion With(Ease ease) &&; // out-quad, unless told otherwise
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

// Ends exactly on `to`. Whole numbers are counted in double precision.
template <class T> T Between(const T& from, const T& to, double share) {
    if (share == 1) return to;
    if constexpr (std::integral<T>)
        return RoundedHalfToEven<T>(std::lerp(double(from), double(to), share));
    else
        return from + (to - from) * static_cast<float>(share);
}

// From what `get` says when its turn comes. A whole number is set only when it changes.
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

// Motions side by side and one after another, on one clock.
class Sequence {
public:
    Sequence& Append(Motion motion) { return Insert(_length, std::move(motion)); }
    Sequence& Join(Motion motion) { return Insert(_lastStart, std::move(motion)); } // begins with the one added last
    Sequence& Insert(Duration start, Motion motion);
    Sequence& Pause(Duration length);
    Sequence& Call(std::function<void()> call);

    Duration Length() const { return _length; }
    operator Motion() const;

private:
    struct Step {
        Duration start;
        Motion motion;
        double shown = -1; // not begun

        double ShareAt(Duration time) const;
        void GoOnTo(Duration time);
        void GoBackTo(Duration time);
    };

    std::vector<Step> _steps; // by start, then as they were added
    Duration _length;
    Duration _lastStart;
};

} // namespace vettle
