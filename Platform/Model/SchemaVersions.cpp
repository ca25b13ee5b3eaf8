#include "Platform/Model/SchemaVersions.h"

#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Records/Table.h"

namespace vettle {

void SchemaVersions::Migrate(PlayerModelBase& player, int version) const {
    for (; version < max; ++version) {
        try {
            steps[static_cast<std::size_t>(version - min)].step(player);
        } catch (const std::exception& error) {
            throw std::runtime_error(Format("Migration of {0} from version {1} to {2} failed: {3}",
                                            NameOf(typeid(player)), version, version + 1, error.what()));
        }
    }
}

} // namespace vettle
