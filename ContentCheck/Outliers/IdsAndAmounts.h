#pragma once

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

namespace vettle {

struct JsonPlace;

// Compares all tables: ids that stand in several places, and amounts of the same thing.
class IdsAndAmounts {
public:
    void Add(const SpreadsheetTable& table);
    void Add(const std::string& file, const std::vector<JsonPlace>& places); // for rewards in Content/Data

    // Finds ids that stand only once and differ by a letter from a common one, and amounts far above all others.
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

    std::map<std::string, std::vector<std::string>, std::less<>> _words; // by word, the places where it stands
    // by thing, such as "Vuvo" or "Vuvo in Rewards of Content/Config/Offers.csv"
    std::map<std::string, std::vector<Amount>, std::less<>> _amounts;
};

} // namespace vettle
