#pragma once

namespace vettle {

class ConfigValidationResult;
struct ContentReport;
struct GameConfigs;

// Everything that needs the running game, which logs what it stumbles over: views, assets, lessons, animations.
void CheckInGame(const GameConfigs& configs, ConfigValidationResult& tables, ContentReport& report);

} // namespace vettle
