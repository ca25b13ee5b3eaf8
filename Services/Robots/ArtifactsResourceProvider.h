#pragma once

#include "Platform/Values/Owned.h"
#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "Services/StaticData/ShopData.h"
#include "SharedCode/Config/AssetKeyId.h"

namespace vettle {

// How artifacts, their sets and slots, and the boxes look that hold them or their spare parts.
class ArtifactsResourceProvider : public ResourceProvider<> {
public:
    Resource<ArtifactBoxStaticData> box{this};

    // By the key that the row of the configuration names. Null for what nobody has drawn.
    const ArtifactSetStaticData* GetSet(const Owned<AssetKeyId>& key) const { return Find(_sets, key); }
    const ArtifactSlotStaticData* GetSlot(const Owned<AssetKeyId>& key) const { return Find(_slots, key); }
    const SparePartBoxStaticData* GetSparePartBox(const Owned<AssetKeyId>& key) const {
        return Find(_sparePartBoxes, key);
    }
    const PassiveAbilityStaticData* GetPassiveAbility(const Owned<AssetKeyId>& key) const {
        return Find(_abilities, key);
    }

private:
    template <class T> static const T* Find(const ResourceTable<T>& table, const Owned<AssetKeyId>& key) {
        if (!key) return nullptr;
        const std::string_view path = key->value.View(); // "ArtifactSetStaticData/Sun"
        return table.Find(Text(path.substr(path.rfind('/') + 1)));
    }

    ResourceTable<ArtifactSetStaticData> _sets{this};
    ResourceTable<ArtifactSlotStaticData> _slots{this};
    ResourceTable<SparePartBoxStaticData> _sparePartBoxes{this};
    ResourceTable<PassiveAbilityStaticData> _abilities{this};
};

} // namespace vettle
