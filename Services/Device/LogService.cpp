#include "Services/Device/LogService.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

void LogService::LogDebug(std::string message) const {
    if (isLogEnabled) LogInfo(std::move(message));
}
void LogService::LogWarning(std::string message) const {
    if (isLogEnabled) vettle::LogWarning(std::move(message));
}
void LogService::LogError(std::string message) const {
    if (isLogEnabled) vettle::LogError(std::move(message));
}

} // namespace vettle
