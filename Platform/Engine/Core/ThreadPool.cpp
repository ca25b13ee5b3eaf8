#include "Platform/Engine/Core/ThreadPool.h"

namespace vettle {

ThreadPool& ThreadPool::Current() {
    auto& pool = Loop::Current().pool;
    if (!pool) pool = std::make_shared<ThreadPool>();
    return *pool;
}

ThreadPool::ThreadPool() {
    try {
        for (int i = 0; i < ProcessorCount(); ++i) _threads.emplace_back([this] { Work(); });
    } catch (const std::system_error&) { // the system allows no more threads; without any, `Add` does the work itself
    }
}

ThreadPool::~ThreadPool() {
    _isStopping = true;
    ++_wakeUps;
    _wakeUps.notify_all();
    for (std::thread& thread : _threads) thread.join();
}

void ThreadPool::Add(std::function<void()> work) {
    if (_threads.empty()) return work();
    {
        const std::lock_guard lock(_mutex);
        _waiting.push_back(std::move(work));
    }
    ++_wakeUps;
    _wakeUps.notify_one();
}

std::function<void()> ThreadPool::Take() {
    const std::lock_guard lock(_mutex);
    if (_waiting.empty()) return {};
    std::function<void()> work = std::move(_waiting.front());
    _waiting.pop_front();
    return work;
}

void ThreadPool::Work() {
    // `_wakeUps` is read before `_isStopping`, so that the thread does not miss the stop and wait forever
    for (int seen = _wakeUps; !_isStopping; seen = _wakeUps) {
        if (const std::function<void()> work = Take())
            work();
        else
            _wakeUps.wait(seen);
    }
}

} // namespace vettle
