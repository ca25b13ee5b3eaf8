#pragma once

#include "Platform/Model/KeptRow.h"
#include "Platform/Values/List.h"

namespace vettle {

class SharedConfigBase;

// By `terms`, what he has now; by `tables`, what counts only later. Rows that are in neither are left out.
void SaveRows(const SharedConfigBase& terms, const SharedConfigBase& tables, EpochTime now, List<KeptRow>& rows);

List<KeptRow> FindChanged(const SharedConfigBase& tables, List<KeptRow> rows, EpochTime now); // that count by now
// Without those that can't be had any more. Null if none can.
std::shared_ptr<const SharedConfigBase> WithRows(const SharedConfigBase& tables, List<KeptRow> rows);

} // namespace vettle
