// A small configuration in which nothing is wrong, with at least a row in each table that has rules.
#pragma once

#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

void FillSoundConfig(SharedGameConfig& config);

// To spoil it. Keys must stay.
template <class Key, class Row> Row& Edit(ConfigLibrary<Key, Row>& table, int row = 0) {
    return const_cast<Row&>(table.Values().at(static_cast<std::size_t>(row)));
}

MetaResourcePrice Price(CurrenciesType currency, int amount);

} // namespace vettle
