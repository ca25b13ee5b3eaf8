#pragma once

#include "Platform/Model/GameConfigBase.h"

namespace vettle {

// Visits all rows of all tables in order, and single objects with an empty key.
using RowVisitor = std::function<void(const ConfigEntry& entry, const void* row, const std::string& key)>;
void VisitRows(const GameConfigBase& config, const RowVisitor& visit);

} // namespace vettle
