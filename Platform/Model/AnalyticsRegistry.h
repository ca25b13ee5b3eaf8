// The properties of each kind of analytics event. Its name, code and parameters come from its record.
#pragma once

#include "Platform/Model/AnalyticsEvent.h"

namespace vettle {

struct RecordTable;
template <class T> const RecordTable& TableOf();

struct AnalyticsEventSpec {
    const std::type_info* type = nullptr;
    const RecordTable& (*record)() = nullptr;
    std::string_view displayName = {};
    std::string_view categoryName = {};
    const char* docString = nullptr; // null for most events
    bool includeInEventLog = false;  // in the player's event log on the server
    bool sendToAnalytics = false;
    bool canTrigger = false;
    int schemaVersion = 1;

    const std::string& EventType() const; // the name for analytics services
    int TypeCode() const;
    bool operator==(const AnalyticsEventSpec& other) const { return type == other.type; }
};
template <class Event> constexpr AnalyticsEventSpec Spec(AnalyticsEventSpec spec) {
    spec.type = &typeid(Event);
    spec.record = &TableOf<Event>;
    return spec;
}

struct AnalyticsParameter {
    std::string_view name;
    // A missing value keeps its place in the list.
    std::variant<std::monostate, bool, std::int64_t, double, std::string> value;

    bool operator==(const AnalyticsParameter&) const = default;
};

class AnalyticsRegistry {
public:
    // Throws if a class or a code is registered twice.
    explicit AnalyticsRegistry(std::span<const AnalyticsEventSpec> specs);

    // Looks for the exact class; null if it is not registered.
    const AnalyticsEventSpec* Find(const AnalyticsEventRoot& event) const;
    // In the order of the event's members. Empty if this kind of event is not sent to analytics.
    std::vector<AnalyticsParameter> ParametersOf(const AnalyticsEventRoot& event) const;

private:
    std::span<const AnalyticsEventSpec> _specs;
};

} // namespace vettle
