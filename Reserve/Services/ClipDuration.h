#pragma once

#include "Platform/Engine/UI/Animator.h"

namespace vettle {

// For as long as the animator's current state takes, in game time. At once when that takes no time.
inline Task<> WaitForCurrentClipDurationAsync(Animator& animator, CancelToken token = {}) {
    if (animator.Length() > Duration()) co_await Loop::Current().Delay(animator.Length(), Clock::Game).With(token);
}

} // namespace vettle
