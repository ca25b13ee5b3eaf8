#pragma once

#include "Platform/Records/Json.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

// Reads each kind of static data once, from the file that bears its name: Content/Data/RarityStaticData.json. It holds
// one record, or several by their names, which other records may refer to.
class StaticDataFiles : public ConfigResolver {
public:
    using ReadFile = std::function<std::string(const std::string& name)>;
    explicit StaticDataFiles(ReadFile read) : _read(std::move(read)) {}

    template <class T> const T& Get() { return *static_cast<const T*>(Load(*kTypeOf<T>)); }
    template <class T> const OrderedMap<Text, T>& All() {
        return *static_cast<const OrderedMap<Text, T>*>(Load(*kTypeOf<OrderedMap<Text, T>>));
    }
    template <class T> const T* Find(const Text& name) { return All<T>().Find(name); } // null if it is not there

    const void* FindRow(std::type_index type, const ConfigKey& key) const override;
    // Records of this kind may be referred to.
    template <class T> void AddKind() {
        _finders.emplace(typeid(T), [](StaticDataFiles& files, const Text& name) { return files.Find<T>(name); });
    }

private:
    const void* Load(const ValueType& type);

    ReadFile _read;
    std::map<const ValueType*, AnyValue> _loaded;
    std::map<std::type_index, std::function<const void*(StaticDataFiles&, const Text& name)>> _finders;
};

} // namespace vettle
