#include "Features/Start/States/StateFlow.h"

#include "Features/Start/PresentationPopups.h"
#include "Platform/Engine/Core/Log.h"

namespace vettle {

void HandleStateFailure(const std::exception_ptr& error) {
    LogException(error, "the way to a level");
    OpenRestartPopup(error);
}

void StateFlow::Begin(Task<> work) {
    End();
    _work = Running(work);
    _watch = Running(WatchAsync({}, std::move(work)));
}

void StateFlow::End() {
    _watch.End();
    _work.End();
}

Task<> StateFlow::WatchAsync(ByWaiter, Task<> work) {
    try {
        co_await std::move(work);
    } catch (const std::exception&) {
        HandleStateFailure(std::current_exception());
    }
}

} // namespace vettle
