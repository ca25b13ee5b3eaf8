#pragma once

#include "Platform/Model/GameConfigBase.h"

namespace vettle {

// Every row of every table in their order, and single objects under an empty key.
using RowVisitor = std::function<void(const ConfigEntry& entry, const void* row, const std::string& key)>;
void VisitRows(const GameConfigBase& config, const RowVisitor& visit);

} // namespace vettle
