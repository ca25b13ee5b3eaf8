// The destinations of analytics events, one sender for each provider. A sender records its calls in order.
#pragma once

#include "Platform/Engine/Core/Files.h"

namespace vettle {

using AnalyticsValue = std::variant<bool, std::int64_t, double, std::string>;
// In the order in which the event lists them.
using AnalyticsValues = std::vector<std::pair<std::string, AnalyticsValue>>;

struct AnalyticsCall {
    std::string operation; // "start", "event", "payment", "level up", "user id", "user property" or "crash key"
    std::string name;
    AnalyticsValues values = {};

    bool operator==(const AnalyticsCall&) const = default;
};

// The limits of a provider for values.
struct AnalyticsLimits {
    int maxCharacters = 255;
    bool acceptsBooleans = true; // false: true and false are sent as 1 and 0
};

class AnalyticsSender {
public:
    static constexpr std::size_t maxWaiting = 1000; // the limit for a provider that never starts

    // With a file, each call is written as one line with its time. Without a file, calls are kept in `calls` for tests.
    explicit AnalyticsSender(std::filesystem::path file = {}, AnalyticsLimits limits = {})
        : _path(std::move(file)), _limits(limits) {}

    // The provider's key is written neither to the file nor to the log.
    void Start(std::string_view key, AnalyticsValues settings = {});
    bool IsStarted() const { return _isStarted; }
    void Send(AnalyticsCall call);            // at once, even before `Start`
    void SendWhenStarted(AnalyticsCall call); // waits for `Start` if necessary; calls beyond `maxWaiting` are dropped
    void SendEvent(std::string name, AnalyticsValues values = {}) {
        SendWhenStarted({"event", std::move(name), std::move(values)});
    }

    std::vector<AnalyticsCall> calls;

private:
    void Open();
    void Write(const AnalyticsCall& call);

    std::filesystem::path _path;
    AnalyticsLimits _limits;
    LogFile _file;
    bool _isStarted = false;
    std::vector<AnalyticsCall> _waiting;
};

} // namespace vettle
