#pragma once

namespace vettle {

class ConfigCellParser;

// Resources read "Currency/Vuvo", their prices "10 Currency/Vuvo", those of live events also "IAP/<product>".
void RegisterPrices(ConfigCellParser& parser);

} // namespace vettle
