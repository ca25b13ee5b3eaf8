// Data about the appearance and sounds of the game, written by designers. These are plain records, read from
// Content/Data, that never change.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/Scene/Vector.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Services/Texts/LocalizationKey.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class Material;

struct SpriteId : StringId<SpriteId> { // the name of a picture in Content/Pictures
    using StringId::StringId;
};
struct TemplateId : StringId<TemplateId> { // the key of an asset in the catalogue
    using StringId::StringId;
};
struct ColorId : StringId<ColorId> { // a colour name from Content/Look.json, or "#RRGGBB"; null: white
    using StringId::StringId;
    Color ToColor() const;
};

// A reference to another record of static data, by its name.
template <class T> using DataRef = ConfigRef<T>;

struct DataVector {
    float x = 0, y = 0, z = 0;

    operator Vector3() const { return {x, y, z}; }
    operator Vector2() const { return {x, y}; }
    bool operator==(const DataVector&) const = default;
    static void Describe(Record<DataVector>& record);
};

// How something is drawn. `Make` creates a new material for each caller, so the caller can change it.
struct MaterialData {
    ColorId color; // the tint
    float fade = 0;
    bool grayscale = false;

    std::shared_ptr<Material> Make() const;

    static void Describe(Record<MaterialData>& record);
};

struct Edges { // the distance from each edge
    float left = 0, right = 0, top = 0, bottom = 0;

    bool operator==(const Edges&) const = default;
    static void Describe(Record<Edges>& record);
};

struct AudioContainer {
    Text audioMixerGroup;
    Text name; // the name of the clip
    float volume = 1;
    float delay = 0; // in seconds

    static void Describe(Record<AudioContainer>& record);
};

struct CurrencyData {
    CurrenciesType type{};
    int amount = 0;

    static void Describe(Record<CurrencyData>& record);
};

// Returns the first entry whose `member` has this value. Null: there is none.
template <class Entry, class Value>
const Entry* FindFirst(const List<Entry>& entries, Value Entry::* member, const std::type_identity_t<Value>& value) {
    const auto found = std::ranges::find(entries, value, member);
    return found == entries.end() ? nullptr : &*found;
}

} // namespace vettle
