#pragma once

#include "Platform/Model/KeptRow.h"
#include "Platform/Values/List.h"

namespace vettle {

class SharedConfigBase;

// Stores the current content of each row. It comes from `terms`, the player's configuration, or from `tables` if the
// row becomes valid only later. Rows that are in neither are removed.
void StoreRowContents(const SharedConfigBase& terms, const SharedConfigBase& tables, EpochTime now,
                      List<KeptRow>& rows);

// Returns the rows that are valid now and differ from `tables`.
List<KeptRow> FindChangedRows(const SharedConfigBase& tables, List<KeptRow> rows, EpochTime now);
// Returns a copy of `tables` with these rows. Rows that no longer fit are left out. Null if none fits.
std::shared_ptr<const SharedConfigBase> ApplyKeptRows(const SharedConfigBase& tables, List<KeptRow> rows);

} // namespace vettle
