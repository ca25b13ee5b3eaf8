// Reads all that designers edit as the game does, before a player meets what is wrong with it.
#pragma once

namespace vettle {

class ConfigValidationResult;
class Mistakes;
struct GameConfigs;

struct ContentReport {
    std::vector<std::string> problems; // most with file, line and the nearest right words
    std::vector<std::string> unused;   // layouts of views that no screen shows yet, or whose names are misspelt
    std::vector<std::string> notes;    // what may be meant so

    void Add(const Mistakes& mistakes);
};

// The tables of the configuration have a check of their own; the plan of events and mails is read with what they have
// become.
ContentReport CheckContent(const GameConfigs& configs,
                           ConfigValidationResult& tables); // which knows the lines of the rows

} // namespace vettle
