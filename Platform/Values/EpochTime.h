// The model's time: whole milliseconds. Arithmetic wraps, since saved data may hold any number.
#pragma once

namespace vettle {

struct ModelDuration {
    std::int64_t milliseconds = 0;

    constexpr ModelDuration() = default;
    constexpr explicit ModelDuration(std::int64_t milliseconds) : milliseconds(milliseconds) {}
    constexpr ModelDuration(std::chrono::milliseconds duration) : milliseconds(duration.count()) {}

    constexpr std::chrono::milliseconds ToChrono() const { return std::chrono::milliseconds(milliseconds); }
    constexpr double ToSeconds() const { return static_cast<double>(milliseconds) / 1000; }

    constexpr ModelDuration operator-() const { return ModelDuration() - *this; }
    constexpr ModelDuration operator+(ModelDuration other) const { return Wrap(Bits(*this) + Bits(other)); }
    constexpr ModelDuration operator-(ModelDuration other) const { return Wrap(Bits(*this) - Bits(other)); }
    constexpr ModelDuration operator*(std::int64_t factor) const {
        return Wrap(Bits(*this) * static_cast<std::uint64_t>(factor));
    }
    constexpr ModelDuration& operator+=(ModelDuration other) { return *this = *this + other; }
    constexpr ModelDuration& operator-=(ModelDuration other) { return *this = *this - other; }
    constexpr auto operator<=>(const ModelDuration&) const = default;

private:
    static constexpr std::uint64_t Bits(ModelDuration value) { return static_cast<std::uint64_t>(value.milliseconds); }
    static constexpr ModelDuration Wrap(std::uint64_t bits) { return ModelDuration(static_cast<std::int64_t>(bits)); }
};

struct EpochTime {
    std::int64_t milliseconds = 0; // since 1970

    constexpr EpochTime() = default;
    constexpr explicit EpochTime(std::int64_t milliseconds) : milliseconds(milliseconds) {}
    constexpr explicit EpochTime(std::chrono::sys_time<std::chrono::milliseconds> time)
        : milliseconds(time.time_since_epoch().count()) {}

    constexpr std::chrono::sys_time<std::chrono::milliseconds> ToChrono() const {
        return std::chrono::sys_time<std::chrono::milliseconds>(std::chrono::milliseconds(milliseconds));
    }
    constexpr ModelDuration SinceEpoch() const { return ModelDuration(milliseconds); }

    constexpr EpochTime operator+(ModelDuration span) const { return EpochTime((SinceEpoch() + span).milliseconds); }
    constexpr EpochTime operator-(ModelDuration span) const { return EpochTime((SinceEpoch() - span).milliseconds); }
    constexpr ModelDuration operator-(EpochTime other) const { return SinceEpoch() - other.SinceEpoch(); }
    constexpr EpochTime& operator+=(ModelDuration span) { return *this = *this + span; }
    constexpr EpochTime& operator-=(ModelDuration span) { return *this = *this - span; }
    constexpr auto operator<=>(const EpochTime&) const = default;
};

std::string ToText(EpochTime time);         // "2024-03-01 12:00:00.000 Z"
std::string ToText(ModelDuration duration); // "1.02:03:04.005", the days only if there are any

} // namespace vettle
