#pragma once

#include "Platform/Engine/Core/Waits.h"

namespace vettle {

// Awaits running tasks in batches, with a frame after each batch, so that the work after them is spread over several
// frames. The results are in the order of the tasks.
template <class T>
Task<std::vector<T>> ExecuteWhenAll(std::vector<Task<T>> tasks, std::size_t batchSize, CancelToken token = {}) {
    std::vector<T> results;
    for (std::size_t start = 0; start < tasks.size(); start += batchSize) {
        const std::size_t end = std::min(start + batchSize, tasks.size());
        std::vector<Task<T>> batch(tasks.begin() + static_cast<std::ptrdiff_t>(start),
                                   tasks.begin() + static_cast<std::ptrdiff_t>(end));
        std::ranges::move(co_await WhenAll(std::move(batch)).With(token), std::back_inserter(results));
        co_await NextFrame().With(token);
    }
    co_return results;
}

} // namespace vettle
