// Fills a small valid configuration. Each table that has rules gets at least one row.
#pragma once

#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

struct MetaResourcePrice;

void FillValidConfig(SharedGameConfig& config);

// For tests that make the configuration invalid. Keys must not change.
template <class Key, class Row> Row& Edit(ConfigLibrary<Key, Row>& table, int row = 0) {
    return const_cast<Row&>(table.Values().at(static_cast<std::size_t>(row)));
}

MetaResourcePrice Price(CurrenciesType currency, int amount);

} // namespace vettle
