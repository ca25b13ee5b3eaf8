#include "Platform/Engine/Core/Motion.h"

namespace vettle {

Motion Motion::Of(MotionTarget target) && {
    _target = std::move(target);
    return std::move(*this);
}

Motion Motion::With(Ease ease) && {
    _ease = ease;
    return std::move(*this);
}

Motion Motion::With(std::function<double(double)> curve) && {
    _curve = std::move(curve);
    return std::move(*this);
}

Motion Motion::Repeated(int times, bool isBackAndForth) && {
    const MotionTarget target = _target;
    const Duration length = _length * times;
    Motion repeated(length, [motion = std::move(*this), times, isBackAndForth, round = 0](double share) mutable {
        const int now = std::min(static_cast<int>(share * times), times - 1);
        for (; round < now; ++round) {
            motion.ShowAt(isBackAndForth && round % 2 ? 0 : 1);
            if (!isBackAndForth) motion.ShowAt(0);
        }
        const double part = share * times - now;
        motion.ShowAt(isBackAndForth && now % 2 ? 1 - part : part);
    });
    return std::move(repeated).With(Ease::Linear).Of(target);
}

void Motion::ShowAt(double share) const {
    if (!_target.IsGone()) _show(_curve ? _curve(share) : Eased(_ease, share));
}

Sequence& Sequence::Insert(Duration start, Motion motion) {
    _lastStart = start;
    _length = std::max<Duration>(_length, start + motion.Length());
    const auto next = std::ranges::upper_bound(_steps, start, {}, &Step::start);
    _steps.insert(next, {start, std::move(motion)});
    return *this;
}

Sequence& Sequence::Pause(Duration length) {
    _lastStart = _length;
    _length = _length + length;
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) {
    return Append({Duration(), [call = std::move(call)](double share) {
                       if (share == 1) call();
                   }});
}

Sequence::operator Motion() const {
    const auto show = [steps = _steps, length = _length, shown = Duration()](double share) mutable {
        const Duration time = length * share;
        if (time < shown)
            for (Step& step : std::views::reverse(steps)) step.PlayBackwardTo(time);
        else
            for (Step& step : steps) step.PlayForwardTo(time);
        shown = time;
    };
    Motion all = Motion(_length, show).With(Ease::Linear);
    std::vector<MotionTarget> targets;
    for (const Step& step : _steps)
        if (step.motion.Target().exists) targets.push_back(step.motion.Target());
    if (targets.empty()) return all;
    // The calls of a sequence must not run once all of its targets are gone.
    return std::move(all).Of({nullptr, [targets] { return !std::ranges::all_of(targets, &MotionTarget::IsGone); }});
}

double Sequence::Step::ShareAt(Duration time) const {
    if (time >= start + motion.Length()) return 1;
    return static_cast<double>((time - start).count()) / static_cast<double>(motion.Length().count());
}

void Sequence::Step::PlayForwardTo(Duration time) {
    if (time < start || shown == 1) return;
    shown = ShareAt(time);
    motion.ShowAt(shown);
}

void Sequence::Step::PlayBackwardTo(Duration time) {
    if (shown < 0 || time >= start + motion.Length()) return;
    shown = time > start ? ShareAt(time) : 0;
    motion.ShowAt(shown);
    if (time <= start) shown = -1;
}

} // namespace vettle
