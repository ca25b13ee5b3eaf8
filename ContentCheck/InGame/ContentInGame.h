#pragma once

namespace vettle {

class ConfigValidationResult;
class OperationsPlan;
struct ContentReport;
struct GameConfigs;

// Checks that need the running game, which logs the errors: views, assets, lessons, animations. The plan is null if it
// has errors; the check for losses is then left out.
void CheckInGame(const GameConfigs& configs, const std::shared_ptr<const OperationsPlan>& plan,
                 ConfigValidationResult& tables, ContentReport& report);

} // namespace vettle
