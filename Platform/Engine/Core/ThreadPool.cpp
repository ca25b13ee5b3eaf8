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

void ThreadPool::RunEach(int count, const std::function<void(int index)>& work) {
    struct Progress {
        std::atomic<int> begun = 0, done = 0;
    };
    const auto progress = std::make_shared<Progress>();
    // A thread that begins late finds no index left. `work` may be gone by then.
    const auto help = [progress, count, &work]() noexcept {
        for (int index = progress->begun++; index < count; index = progress->begun++) {
            work(index);
            if (++progress->done == count) progress->done.notify_one();
        }
    };
    constexpr int kMinShare = 8; // for fewer calls, it is not worth waking up another thread
    for (int i = 1; i < std::min(count / kMinShare, static_cast<int>(_threads.size())); ++i) Add(help);
    help();
    for (int done = progress->done; done < count; done = progress->done) progress->done.wait(done);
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
