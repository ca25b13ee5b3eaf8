#pragma once

#include "Platform/Records/Json.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/SuggestNames.h"

namespace vettle {

// Reads each type of static data once, from the file with the same name, such as Content/Data/RaritiesStaticData.json.
// A file contains one record, or several named ones to which other records can refer.
class StaticDataFiles : public ConfigResolver {
public:
    using ReadFile = std::function<std::string(const std::string& name)>;
    explicit StaticDataFiles(ReadFile read) : _read(std::move(read)) {}

    template <class T> const T& Get() { return *static_cast<const T*>(Load(*kTypeOf<T>)); }
    template <class T> const OrderedMap<Text, T>& All() {
        return *static_cast<const OrderedMap<Text, T>*>(Load(*kTypeOf<OrderedMap<Text, T>>));
    }
    template <class T> const T* Find(const Text& name) { return All<T>().Find(name); } // null: there is no such record

    const void* FindRow(std::type_index type, const ConfigKey& key) const override; // throws if there is no such record
    // Allows other records to refer to records of this type.
    template <class T> void AddKind() {
        _finders.emplace(typeid(T), [](StaticDataFiles& files, const Text& name) {
            const T* const found = files.Find<T>(name);
            if (!found && !name.IsEmpty()) FailUnknown(TypeName<T>(), name, files.All<T>());
            return found;
        });
    }

private:
    struct UnknownRecord : std::invalid_argument {
        using std::invalid_argument::invalid_argument;
        std::string name;
    };
    template <class All>
    [[noreturn]] static void FailUnknown(const std::string& kind, const Text& name, const All& all) {
        std::vector<std::string> known;
        for (const auto& [other, record] : all) known.push_back(other.String());
        UnknownRecord problem("there is no " + kind + " " + name.String() + SuggestNames(name.View(), known));
        problem.name = name.String();
        throw problem;
    }

    const void* Load(const ValueType& type);

    ReadFile _read;
    std::map<const ValueType*, AnyValue> _loaded;
    std::map<std::type_index, std::function<const void*(StaticDataFiles&, const Text& name)>> _finders;
};

} // namespace vettle
