#pragma once

#include "Platform/Engine/Core/Clock.h"

namespace vettle {

// Measures real time over several runs.
class IncrementalTimer {
public:
    void StartTimer() {
        if (!_run) _run.emplace();
    }
    void StopTimer() {
        _elapsed = ElapsedMilliseconds();
        _run.reset();
    }
    void ResetTimer() { *this = {}; }
    float GetElapsedSeconds() const { return static_cast<float>(ElapsedMilliseconds()) / 1000.0f; }

private:
    std::int64_t ElapsedMilliseconds() const { return _elapsed + (_run ? _run->ElapsedMilliseconds() : 0); }

    std::optional<Stopwatch> _run;
    std::int64_t _elapsed = 0;
};

} // namespace vettle
