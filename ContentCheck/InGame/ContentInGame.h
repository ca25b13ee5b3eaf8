#pragma once

namespace vettle {

class ConfigValidationResult;
class OperationsPlan;
struct ContentReport;
struct GameConfigs;

// Everything that needs the running game, which logs what it stumbles over: views, assets, lessons, animations.
// Without a plan, which then has errors, nobody is asked what he loses.
void CheckInGame(const GameConfigs& configs, const std::shared_ptr<const OperationsPlan>& plan,
                 ConfigValidationResult& tables, ContentReport& report);

} // namespace vettle
