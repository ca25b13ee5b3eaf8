#pragma once

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

namespace vettle {

struct JsonPlace;

// What the tables tell about each other: ids that stand in several places, and amounts of the same thing.
class IdsAndAmounts {
public:
    void Add(const SpreadsheetTable& table);
    void Add(const std::string& file, const std::vector<JsonPlace>& places); // the rewards of Content/Data

    // An id that stands once, a letter beside one that stands often, and an amount far above all others.
    std::vector<std::string> Find() const;

private:
    struct Amount {
        double number;
        std::string place;
    };
    void AddWords(std::string_view cell, const std::string& place);
    void AddTarget(const SpreadsheetTable& table, const SpreadsheetTable::Row& row, std::size_t column,
                   const std::string& place);
    void AddAmounts(std::string_view cell, const std::string& where, const std::string& place);

    std::map<std::string, std::vector<std::string>, std::less<>> _words; // and where they stand
    std::map<std::string, std::vector<Amount>, std::less<>> _amounts;    // of "Currency/Vuvo"
};

} // namespace vettle
