#include "Platform/Backend/RulesLog.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/ModelLog.h"

namespace vettle {

namespace {
LogLevel ToLogLevel(ModelLogLevel level) {
    if (level == ModelLogLevel::Error) return LogLevel::Error;
    return level == ModelLogLevel::Warning ? LogLevel::Warning : LogLevel::Information;
}

struct ToGameLog final : LogReceiver {
    bool CanReceive(ModelLogLevel level) const override { return level != ModelLogLevel::Debug; }
    void Receive(ModelLogLevel level, std::string_view text) override { Log(ToLogLevel(level), std::string(text)); }
};
} // namespace

LogReceiver& RulesLog() {
    static ToGameLog log; // shared, since it has no state
    return log;
}

} // namespace vettle
