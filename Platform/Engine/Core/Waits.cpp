#include "Platform/Engine/Core/Waits.h"

namespace vettle {

static Task<> AwaitFrames(ByWaiter, int count) {
    for (; count > 0; --count) co_await Loop::Current().FrameEnd();
}
Task<> EndOfFrame(int count) { return AwaitFrames({}, count); }

static Task<> CallLater(ByWaiter, Duration span, std::function<void()> call, Clock clock) {
    co_await Delay(span, clock);
    call();
}
Task<> CallLater(Duration span, std::function<void()> call, Clock clock) {
    return CallLater({}, span, std::move(call), clock);
}

} // namespace vettle
