#pragma once

#include "Platform/Device/Analytics.h"

namespace vettle {

// The values of an event, in order. Values that are missing or empty are left out.
struct EventValues : AnalyticsValues {
    void Text(const std::string& name, std::string value) {
        if (!value.empty()) emplace_back(name, std::move(value));
    }
    void Integer(const std::string& name, std::optional<std::int64_t> value) {
        if (value) emplace_back(name, *value);
    }
    void Number(const std::string& name, std::optional<double> value) {
        if (value) emplace_back(name, *value);
    }
    void Flag(const std::string& name, bool value) { emplace_back(name, value); }
};

} // namespace vettle
