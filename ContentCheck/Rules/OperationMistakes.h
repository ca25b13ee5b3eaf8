#pragma once

namespace vettle {

class ConfigValidationResult;
class OperationsPlan;
struct ContentReport;
struct GameConfigs;

// Checks the dates of events, and the texts of events and mails.
void CheckOperations(const GameConfigs& configs, const OperationsPlan& plan, ConfigValidationResult& tables,
                     ContentReport& report);

} // namespace vettle
