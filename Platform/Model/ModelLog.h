#pragma once

#include "Platform/Values/Format.h"

namespace vettle {

enum class ModelLogLevel { Debug, Information, Warning, Error };

class LogReceiver {
public:
    virtual ~LogReceiver() = default;
    virtual bool CanReceive(ModelLogLevel) const { return true; }
    virtual void Receive(ModelLogLevel level, std::string_view text) = 0;
};

// Log messages of game rules, for developers. Placeholders are numbered, {0}, or named, {OfferId}. Named ones take the
// arguments in order.
class ModelLog {
public:
    void ConnectTo(LogReceiver* receiver) { _receiver = receiver; } // null: messages are not even formatted

    template <class... Arguments> void Debug(std::string_view text, const Arguments&... arguments) const {
        Write(ModelLogLevel::Debug, text, arguments...);
    }
    template <class... Arguments> void Information(std::string_view text, const Arguments&... arguments) const {
        Write(ModelLogLevel::Information, text, arguments...);
    }
    template <class... Arguments> void Warning(std::string_view text, const Arguments&... arguments) const {
        Write(ModelLogLevel::Warning, text, arguments...);
    }
    template <class... Arguments> void Error(std::string_view text, const Arguments&... arguments) const {
        Write(ModelLogLevel::Error, text, arguments...);
    }

    // The duration of `work` in milliseconds, for log messages. Rules must not use it for decisions.
    template <class Work> static double Measure(Work work) {
        const auto start = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    }

private:
    template <class... Arguments>
    void Write(ModelLogLevel level, std::string_view text, const Arguments&... arguments) const {
        if (!_receiver || !_receiver->CanReceive(level)) return;
        _receiver->Receive(level, Format(NumberPlaceholders(text), arguments...));
    }
    static std::string NumberPlaceholders(std::string_view text);

    LogReceiver* _receiver = nullptr;
};

} // namespace vettle
