#include "Platform/Model/ConfigRows.h"

namespace vettle {

void VisitRows(const GameConfigBase& config, const RowVisitor& visit) {
    for (const ConfigEntry& entry : config.Entries()) {
        if (entry.object) visit(entry, entry.ObjectOf(config), "");
        const ConfigLibraryBase* const table = entry.LibraryOf(config);
        for (int row = 0; table && row < table->Count(); ++row)
            visit(entry, table->RowAt(row), KeyTextOf(entry.record(), table->RowAt(row)));
    }
}

} // namespace vettle
