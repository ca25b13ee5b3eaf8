// What is known of each kind of analytics event. Its name, code and parameters are those of its record.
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
    const char* docString = nullptr; // none for most
    bool includeInEventLog = false;  // of the player, on the server
    bool sendToAnalytics = false;
    bool canTrigger = false;
    int schemaVersion = 1;

    const std::string& EventType() const; // the name under which services know it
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
    std::variant<std::monostate, bool, std::int64_t, double, std::string> value; // empty ones keep their place

    bool operator==(const AnalyticsParameter&) const = default;
};

class AnalyticsRegistry {
public:
    explicit AnalyticsRegistry(std::span<const AnalyticsEventSpec> specs); // refuses a class or a code that comes twice

    const AnalyticsEventSpec* Find(const AnalyticsEventRoot& event) const; // by its exact class; null if it is unknown
    // In the order of the members. None if events of this kind are not sent.
    std::vector<AnalyticsParameter> ParametersOf(const AnalyticsEventRoot& event) const;

private:
    std::span<const AnalyticsEventSpec> _specs;
};

} // namespace vettle
