#pragma once

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

namespace vettle {

struct JsonPlace;

// Compares ids and amounts across all tables.
class IdsAndAmounts {
public:
    void Add(const SpreadsheetTable& table);
    void Add(const std::string& file, const std::vector<JsonPlace>& places); // for rewards in Content/Data

    // Finds ids that appear only once and differ by one letter from a common id, and amounts far above all others for
    // the same resource.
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

    std::map<std::string, std::vector<std::string>, std::less<>> _words; // for each word, the places where it appears
    // for each resource, such as "Vuvo", also for a single column: "Vuvo in Rewards of Content/Config/Offers.csv"
    std::map<std::string, std::vector<Amount>, std::less<>> _amounts;
};

} // namespace vettle
