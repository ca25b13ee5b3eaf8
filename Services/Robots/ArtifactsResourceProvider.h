#pragma once

#include "Platform/Values/Owned.h"
#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "Services/StaticData/ShopData.h"
#include "SharedCode/Config/AssetKeyId.h"

namespace vettle {

// The appearance of artifacts, their sets and slots, and the boxes of artifacts and spare parts.
class ArtifactsResourceProvider : public ResourceProvider<> {
public:
    Resource<ArtifactBoxStaticData> box{this};

    // Find static data by the key in a configuration row. Null: there is none.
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
        const std::string_view path = key->value.View(); // such as "ArtifactSetStaticData/Sun"
        return table.Find(Text(path.substr(path.rfind('/') + 1)));
    }

    ResourceTable<ArtifactSetStaticData> _sets{this};
    ResourceTable<ArtifactSlotStaticData> _slots{this};
    ResourceTable<SparePartBoxStaticData> _sparePartBoxes{this};
    ResourceTable<PassiveAbilityStaticData> _abilities{this};
};

} // namespace vettle
