#pragma once

namespace vettle {

struct SpreadsheetTable;

// Who pays more gets less: notes it where two offers, or two buttons of the printer, give the same thing for the same
// kind of price. Packs are left out, and so is a bargain that everybody has only a few times. `prices` are those of the
// store's products.
std::vector<std::string> FindWorseBargains(const SpreadsheetTable& offers, const SpreadsheetTable& printer,
                                           const std::map<std::string, double>& prices);

} // namespace vettle
