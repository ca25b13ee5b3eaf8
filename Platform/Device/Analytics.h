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

// What a provider takes of a value.
struct AnalyticsForm {
    std::size_t mostCharacters = 255;
    bool knowsFlags = true; // else they are 0 and 1
};

class AnalyticsSender {
public:
    static constexpr std::size_t mostWaiting = 1000; // for a provider that never starts

    // With a file, every call becomes a line of it. Without one they stay in `calls`, for a test.
    explicit AnalyticsSender(std::filesystem::path file = {}, AnalyticsForm form = {})
        : _path(std::move(file)), _form(form) {}

    // The provider's key goes nowhere: neither to the file nor to the log.
    void Start(std::string_view key, AnalyticsValues settings = {});
    bool IsStarted() const { return _isStarted; }
    void Send(AnalyticsCall call);
    void SendWhenStarted(AnalyticsCall call); // the first ones that wait are the ones that stay
    void SendEvent(std::string name, AnalyticsValues values = {}) {
        SendWhenStarted({"event", std::move(name), std::move(values)});
    }

    std::vector<AnalyticsCall> calls;

private:
    void Open();
    void Write(const AnalyticsCall& call);

    std::filesystem::path _path;
    AnalyticsForm _form;
    std::ofstream _file;
    bool _isStarted = false;
    std::vector<AnalyticsCall> _waiting;
};

} // namespace vettle
