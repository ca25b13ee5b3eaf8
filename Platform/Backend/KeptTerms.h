#pragma once

#include "Platform/Model/KeptRow.h"
#include "Platform/Values/List.h"

namespace vettle {

class SharedConfigBase;

void SaveRows(const SharedConfigBase& config, List<KeptRow>& rows); // as they are now; those that are gone are left out

List<KeptRow> FindChanged(const SharedConfigBase& tables, List<KeptRow> rows, EpochTime now); // that count by now
std::shared_ptr<const SharedConfigBase> WithRows(const SharedConfigBase& tables,
                                                 const List<KeptRow>& rows); // null: they can't be had any more

} // namespace vettle
