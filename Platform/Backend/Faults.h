// What a test, or somebody who tries a screen, lets go wrong:
//     faults.Set("late:300");                  // until switched off with "-late"
//     faults.Set("start:ServerMaintenance*2"); // twice
#pragma once

namespace vettle {

struct FaultKind {
    std::string_view name;
    std::string_view argument; // what comes after a colon; none if it takes none
    std::string_view meaning;
    std::string choices = {}; // for the argument, with blanks between them
    bool isNumber = false;
    bool lasts = false; // until it is switched off, however often it shows
};
const std::vector<FaultKind>& AllFaults();

class Faults {
public:
    void Set(std::string_view fault); // throws `std::invalid_argument` for one that does not exist

    // Whether it goes wrong now, and the text after the colon. Counts down.
    std::optional<std::string> Take(std::string_view name);
    std::optional<std::string> Peek(std::string_view name) const;

private:
    struct Fault {
        std::string argument;
        std::optional<int> left; // none: until it is switched off
    };
    std::map<std::string, Fault, std::less<>> _faults;
};

} // namespace vettle
