#include "Platform/Model/ConfigRows.h"

namespace vettle {

void VisitRows(const GameConfigBase& config, const RowVisitor& visit) {
    auto& tables = const_cast<GameConfigBase&>(config); // `ConfigEntry` has only one accessor, for reading and writing
    for (const ConfigEntry& entry : config.Entries()) {
        if (entry.object) visit(entry, entry.object(tables), "");
        const ConfigLibraryBase* const table = entry.library ? entry.library(tables) : nullptr;
        for (int row = 0; table && row < table->Count(); ++row)
            visit(entry, table->RowAt(row), KeyTextOf(entry.record(), table->RowAt(row)));
    }
}

} // namespace vettle
