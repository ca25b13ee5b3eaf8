#pragma once

#include "Platform/Engine/Core/Tween.h"

namespace vettle {

// For motions of which only one may run: the next begins where it stops the last.
class TweenSlot {
public:
    const Tween& Play(Motion motion, TweenOptions options = {}) {
        _tween.Kill();
        return _tween = vettle::Play(std::move(motion), std::move(options));
    }
    void Stop() const { _tween.Kill(); }
    void Complete() const { _tween.Complete(); }
    bool IsPlaying() const { return _tween.IsPlaying(); }

private:
    Tween _tween;
};

} // namespace vettle
