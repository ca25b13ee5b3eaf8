#pragma once

namespace vettle {

class ConfigCellParser;

// A resource is written "Currency/Vuvo", and a price "10 Currency/Vuvo". A price in a live event can also be
// "IAP/<product>".
void RegisterPrices(ConfigCellParser& parser);

} // namespace vettle
