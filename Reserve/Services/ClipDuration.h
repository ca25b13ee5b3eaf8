#pragma once

#include "Platform/Engine/UI/Animator.h"

namespace vettle {

// Waits for the length of the animator's current state, in game time. Ends at once if the length is 0.
inline Task<> WaitForCurrentClipDurationAsync(Animator& animator, CancelToken token = {}) {
    if (animator.Length() > Duration()) co_await Loop::Current().Delay(animator.Length(), Clock::Game).With(token);
}

} // namespace vettle
