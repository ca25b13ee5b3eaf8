// Where events about the game go: one sender for each provider. All of them write down what they are told, in order.
#pragma once

namespace vettle {

using AnalyticsValue = std::variant<bool, std::int64_t, double, std::string>;
using AnalyticsValues = std::vector<std::pair<std::string, AnalyticsValue>>; // the order is part of an event

struct AnalyticsCall {
    std::string operation; // "event", "user id", "user property" and the like
    std::string name;
    AnalyticsValues values = {};

    bool operator==(const AnalyticsCall&) const = default;
};

class AnalyticsSender {
public:
    // With a file, every call becomes a line of it. Without one they stay in `calls`, for a test.
    explicit AnalyticsSender(std::filesystem::path file = {}) : _path(std::move(file)) {}

    // The provider's key goes nowhere: neither to the file nor to the log.
    void Start(std::string_view key, AnalyticsValues settings = {});
    bool IsStarted() const { return _isStarted; }
    void Send(AnalyticsCall call);
    void SendEvent(std::string name, AnalyticsValues values = {}); // waits until the provider has started

    std::vector<AnalyticsCall> calls;

private:
    std::filesystem::path _path;
    std::ofstream _file; // of this run
    bool _isStarted = false;
    std::vector<AnalyticsCall> _waiting;
};

} // namespace vettle
