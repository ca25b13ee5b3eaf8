// Checks everything that designers edit, with the code with which the game reads it.
#pragma once

namespace vettle {

class ConfigValidationResult;
class Mistakes;
struct GameConfigs;

struct ContentReport {
    std::vector<std::string> problems; // errors; most name file, line and similar names
    std::vector<std::string> unused;   // layouts of views that no screen shows yet, or with a misspelt name
    std::vector<std::string> notes;    // odd values that may be intended

    void Add(const Mistakes& mistakes);
};

// Expects valid tables, which BuildGameConfigs checks. Reads the plan of events and mails itself. `tables` knows the
// line of each row.
ContentReport CheckContent(const GameConfigs& configs, ConfigValidationResult& tables);

} // namespace vettle
