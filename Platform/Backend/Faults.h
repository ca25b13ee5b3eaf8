// Simulated errors, for tests and for trying out screens:
//     faults.Set("late:300");                  // until it is switched off with "-late"
//     faults.Set("start:ServerMaintenance*2"); // twice
#pragma once

namespace vettle {

struct FaultKind {
    std::string_view name;
    std::string_view argument; // the kind of value after the colon; empty if the fault has no argument
    std::string_view meaning;
    std::string choices = {}; // the possible arguments, separated by spaces
    bool isNumber = false;
    bool isPermanent = false; // stays active until it is switched off; a number of times has no effect
};
const std::vector<FaultKind>& AllFaults();

class Faults {
public:
    void Set(std::string_view fault); // throws `std::invalid_argument` if the fault does not exist

    // Returns the fault's argument if the fault is set, otherwise nothing. `Take` also counts as one occurrence.
    std::optional<std::string> Take(std::string_view name);
    std::optional<std::string> Peek(std::string_view name) const;

private:
    struct Fault {
        std::string argument;
        std::optional<int> left; // remaining occurrences; none: until it is switched off
    };
    std::map<std::string, Fault, std::less<>> _faults;
};

} // namespace vettle
