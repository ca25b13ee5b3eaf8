// The clocks of the main loop. They advance once per frame: game time follows the time scale, real time does not.
#pragma once

namespace vettle {

// Accepts any time span, such as `0.3s`, and rounds it to the microsecond.
struct Duration : std::chrono::duration<std::int64_t, std::micro> {
    constexpr Duration() : duration(0) {}
    template <class Count, class Unit> constexpr Duration(std::chrono::duration<Count, Unit> span)
        : duration(std::chrono::round<duration>(span)) {}
};

constexpr Duration Seconds(double seconds) { return std::chrono::duration<double>(seconds); }
constexpr float ToSeconds(Duration span) { return static_cast<float>(std::chrono::duration<double>(span).count()); }

enum class Clock { Game, Real };

class Clocks {
public:
    void Advance(Duration passed);

    Duration Now(Clock clock = Clock::Game) const { return Of(clock).now; } // since the start
    Duration Passed(Clock clock = Clock::Game) const { return Of(clock).passed; }
    // In seconds. A float would be too coarse after some days.
    double Time(Clock clock = Clock::Game) const { return std::chrono::duration<double>(Now(clock)).count(); }
    float Delta(Clock clock = Clock::Game) const { return ToSeconds(Passed(clock)); }

    float timeScale = 1.0f;
    // Real time that also advances within a frame. Tests leave it empty to be reproducible.
    std::function<Duration()> precise;

private:
    struct Reading {
        Duration now, passed;
    };
    const Reading& Of(Clock clock) const { return clock == Clock::Game ? _game : _real; }

    Reading _game, _real;
};

// Real time since the loop's start. It is the same during a whole frame.
Duration RealNow();

// Measures real time, even within a frame.
class Stopwatch {
public:
    Stopwatch() { Restart(); }
    void Restart() { _start = Now(); }
    std::int64_t ElapsedMilliseconds() const;

private:
    static Duration Now();

    Duration _start;
};

} // namespace vettle
