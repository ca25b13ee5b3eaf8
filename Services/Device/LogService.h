#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Writes to the log only while `isLogEnabled` is set. Messages that must always be written use the log functions
// directly.
class LogService : public Service {
public:
    explicit LogService(bool isLogEnabled) : isLogEnabled(isLogEnabled) {}

    void LogDebug(std::string message) const;
    void LogWarning(std::string message) const;
    void LogError(std::string message) const;

    bool isLogEnabled;
};

} // namespace vettle
