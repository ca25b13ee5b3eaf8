#include "Platform/Engine/Core/Log.h"

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

static void WriteEntry(std::ostream& target, const LogEntry& entry) {
    static constexpr std::array kLevels{"", "warning: ", "error: ", "exception: "};
    target << entry.where.file_name() << ':' << entry.where.line() << ": "
           << kLevels[static_cast<std::size_t>(entry.level)] << entry.text << '\n';
}

static void WriteToConsole(const LogEntry& entry) {
    const bool isVerbose = Loop::IsRunning() && Loop::Current().isVerbose;
    if (entry.level > LogLevel::Information || isVerbose) WriteEntry(std::clog, entry);
}

void Log(LogLevel level, std::string text, std::source_location where) {
    const LogEntry entry{level, std::move(text), where};
    if (Loop::IsRunning() && Loop::Current().log) return Loop::Current().log(entry);
    WriteToConsole(entry);
}

std::function<void(const LogEntry&)> LogToFile(const std::filesystem::path& file) {
    std::error_code error; // at the first start, there is no previous log
    std::filesystem::rename(file, file.string() + ".1", error);
    return [target = std::make_shared<LogFile>(file)](const LogEntry& entry) {
        WriteToConsole(entry);
        std::ostringstream line;
        line << TimeForLogs() << ' ';
        WriteEntry(line, entry);
        target->Write(line.str());
    };
}

std::string TimeForLogs() {
    return ToText(EpochTime(std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now())));
}

std::string TextOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& failure) {
        return failure.what();
    } catch (...) {
        return "an error without a text";
    }
}

void LogException(const std::exception_ptr& error, std::string_view what, std::source_location where) {
    Log(LogLevel::Exception, std::string(what) + (what.empty() ? "" : ": ") + TextOf(error), where);
}

CapturedLog::CapturedLog()
    : _previousLog(std::exchange(Loop::Current().log, [this](const LogEntry& entry) { entries.push_back(entry); })) {}

CapturedLog::~CapturedLog() {
    if (Loop::IsRunning()) Loop::Current().log = std::move(_previousLog);
}

bool CapturedLog::Has(std::string_view text) const {
    return std::ranges::any_of(entries,
                               [&](const LogEntry& entry) { return entry.text.find(text) != std::string::npos; });
}

int CapturedLog::Count(LogLevel level) const {
    return static_cast<int>(std::ranges::count(entries, level, &LogEntry::level));
}

} // namespace vettle
