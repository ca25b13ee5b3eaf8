#pragma once

namespace vettle {

struct SpreadsheetTable;

// Notes offers, and buttons of the printer, that give no more than a cheaper one with the same contents and the same
// currency. Ignores packs with several contents, and cheaper offers with a purchase limit, unless both have one.
// `prices` are those of the store's products.
std::vector<std::string> FindWorseBargains(const SpreadsheetTable& offers, const SpreadsheetTable& printer,
                                           const std::map<std::string, double>& prices);

} // namespace vettle
