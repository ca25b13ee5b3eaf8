// Runs long computations on other threads. The work must own all data that it reads, except for what outlives the loop:
// it continues after its wait is cancelled.
#pragma once

#include "Platform/Engine/Core/Loop.h"

namespace vettle {

// Tells the work whether to continue.
class WorkToken {
public:
    explicit WorkToken(const std::atomic<bool>& isStopping) : _isStopping(isStopping) {}

    bool IsCancelled() const { return _isCancelled || _isStopping; }
    void ThrowIfCancelled() const {
        if (IsCancelled()) throw Cancelled{};
    }
    void Cancel() { _isCancelled = true; }

private:
    std::atomic<bool> _isCancelled = false;
    const std::atomic<bool>& _isStopping; // true when the whole game ends
};

class ThreadPool {
public:
    ThreadPool();
    ~ThreadPool(); // waits for running work and drops the rest
    ThreadPool(const ThreadPool&) = delete;

    static ThreadPool& Current(); // of the running game; created at the first call
    static int ProcessorCount() { return std::max(1, static_cast<int>(std::thread::hardware_concurrency())); }

    void Add(std::function<void()> work);
    // Calls `work` with each index below `count`, on this thread and on those of the pool that are idle. Returns when
    // all calls have returned. `work` must not throw.
    void RunEach(int count, const std::function<void(int index)>& work);
    const std::atomic<bool>& IsStopping() const { return _isStopping; }

private:
    void Work();
    std::function<void()> Take(); // null if there is no work

    std::mutex _mutex;
    std::deque<std::function<void()>> _waiting;
    std::atomic<int> _wakeUps = 0; // a counter; idle threads wait until it changes
    std::atomic<bool> _isStopping = false;
    std::vector<std::thread> _threads;
};

template <class Work, class T> struct PoolJob {
    PoolJob(Work work, const std::atomic<bool>& isStopping) : work(std::move(work)), token(isStopping) {}

    void Run() { // on the pool's thread
        try {
            if constexpr (std::same_as<T, Nothing>)
                work(std::as_const(token)), result.emplace();
            else
                result.emplace(work(std::as_const(token)));
        } catch (...) {
            error = std::current_exception();
        }
    }
    void Finish() { // on the main thread
        if (error)
            completion.Fail(error);
        else
            completion.Complete(std::move(*result));
    }

    Work work;
    WorkToken token;
    std::optional<T> result;
    std::exception_ptr error;
    Completion<T> completion;
    Subscription cancelling;
};

// `work` takes a `const WorkToken&`, which is cancelled together with `token`. The task completes on the main thread.
template <class Work> auto RunOnPool(Work work, const CancelToken& token = {}) {
    using Result = std::invoke_result_t<Work&, const WorkToken&>;
    using Job = PoolJob<Work, std::conditional_t<std::is_void_v<Result>, Nothing, Result>>;

    ThreadPool& pool = ThreadPool::Current();
    auto job = std::make_shared<Job>(std::move(work), pool.IsStopping());
    job->cancelling = token.OnCancelled([job = std::weak_ptr(job)] {
        if (const auto running = job.lock()) running->token.Cancel();
    });
    const auto task = job->completion.Result();
    pool.Add([job, mail = Loop::Current().Mail()]() mutable {
        job->Run();
        // `job` is moved, because it must be destroyed on the main thread.
        mail->Post([job = std::move(job)] { job->Finish(); });
    });
    return task;
}

} // namespace vettle
