// The log. `Loop::log` decides where the entries go.
#pragma once

namespace vettle {

enum class LogLevel { Information, Warning, Error, Exception };

struct LogEntry {
    LogLevel level;
    std::string text;
    std::source_location where;
};

void Log(LogLevel level, std::string text, std::source_location where = std::source_location::current());

inline void LogInfo(std::string text, std::source_location where = std::source_location::current()) {
    Log(LogLevel::Information, std::move(text), where);
}
inline void LogWarning(std::string text, std::source_location where = std::source_location::current()) {
    Log(LogLevel::Warning, std::move(text), where);
}
inline void LogError(std::string text, std::source_location where = std::source_location::current()) {
    Log(LogLevel::Error, std::move(text), where);
}
// Logs the full text of `error`. `what` names the operation that failed.
void LogException(const std::exception_ptr& error, std::string_view what = {},
                  std::source_location where = std::source_location::current());

std::string TextOf(const std::exception_ptr& error);
std::string TimeForLogs(); // the time of this machine, such as "2024-03-01 12:00:00.000 Z"

// Returns a function for `Loop::log` that writes to the console as usual, and everything to a new `file`. The previous
// one stays beside it as `<file>.1`, so that the next start does not delete the log of a crash.
std::function<void(const LogEntry&)> LogToFile(const std::filesystem::path& file);

// Collects the log entries of the running loop for a test, instead of writing them.
class CapturedLog {
public:
    CapturedLog();
    ~CapturedLog();
    CapturedLog(const CapturedLog&) = delete;

    bool Has(std::string_view text) const;
    int Count(LogLevel level) const;

    std::vector<LogEntry> entries;

private:
    std::function<void(const LogEntry&)> _previousLog;
};

} // namespace vettle
