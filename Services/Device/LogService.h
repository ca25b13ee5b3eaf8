#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// A switch before the log. What matters in any case goes to the log itself.
class LogService : public Service {
public:
    explicit LogService(bool isLogEnabled) : isLogEnabled(isLogEnabled) {}

    void LogDebug(std::string message) const;
    void LogWarning(std::string message) const;
    void LogError(std::string message) const;

    bool isLogEnabled;
};

} // namespace vettle
