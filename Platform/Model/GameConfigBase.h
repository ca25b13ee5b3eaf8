// A configuration is a fixed set of entries: tables of rows, and single objects with named values. The game's class has
// a member for each entry, and lists them once:
//     constexpr ConfigEntry kEntries[]{
//         Entry<&SharedGameConfig::globalOptions>("GlobalOptions", "DefaultSource"),
//         Entry<&SharedGameConfig::offerPlacement, OfferPlacementSourceRow>("OfferPlacement", "OffersSource"),
//     };
#pragma once

#include "Platform/Model/ConfigLibrary.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class GameConfigBase;

struct ConfigEntry {
    std::string_view name;   // the table's name in files, archives and messages
    std::string_view source; // the build parameter that selects the table's source

    ConfigLibraryBase* (*library)(GameConfigBase& config); // null for a single object
    void* (*object)(GameConfigBase& config);               // null for a table
    const RecordTable& (*record)();                        // the record of a row, or of the single object

    // For code that only reads. Null for the other kind of entry.
    const ConfigLibraryBase* LibraryOf(const GameConfigBase& config) const {
        return library ? library(const_cast<GameConfigBase&>(config)) : nullptr;
    }
    const void* ObjectOf(const GameConfigBase& config) const {
        return object ? object(const_cast<GameConfigBase&>(config)) : nullptr;
    }

    // A base class of the rows that references may use instead. Null if there is none.
    const std::type_info* rowBase = nullptr;
    const void* (*toBase)(const void* row) = nullptr;

    // The record that rows are read as, and the function that converts it into a row. Null if rows are read directly.
    const RecordTable& (*sourceRow)() = nullptr;
    void (*readSourceRow)(const std::function<void(void* sourceRow)>& fill, void* row) = nullptr;
};

class GameConfigBase {
public:
    virtual ~GameConfigBase() = default;
    virtual std::span<const ConfigEntry> Entries() const = 0;

    const ConfigEntry* FindEntry(std::string_view name) const; // null if there is none
};

template <class> struct ConfigMember;
template <class Config, class Value> struct ConfigMember<Owned<Value> Config::*> {
    using Class = Config;
    using Object = Value;
};
template <class Config, class Key, class RowType> struct ConfigMember<ConfigLibrary<Key, RowType> Config::*> {
    using Class = Config;
    using Row = RowType;
};

template <auto member, class SourceRow = void>
constexpr ConfigEntry Entry(std::string_view name, std::string_view source) {
    using Member = ConfigMember<decltype(member)>;
    using Config = typename Member::Class;
    ConfigEntry entry{name, source, nullptr, nullptr, nullptr};
    if constexpr (requires { typename Member::Row; }) {
        using Row = typename Member::Row;
        entry.library = [](GameConfigBase& config) -> ConfigLibraryBase* {
            return &(static_cast<Config&>(config).*member);
        };
        entry.record = &TableOf<Row>;
        if constexpr (requires { typename Row::RowBase; }) {
            entry.rowBase = &typeid(typename Row::RowBase);
            entry.toBase = [](const void* row) -> const void* {
                return static_cast<const typename Row::RowBase*>(static_cast<const Row*>(row));
            };
        }
        if constexpr (!std::is_void_v<SourceRow>) {
            entry.sourceRow = &TableOf<SourceRow>;
            entry.readSourceRow = [](const std::function<void(void* sourceRow)>& fill, void* row) {
                SourceRow source;
                fill(&source);
                *static_cast<Row*>(row) = source.ToConfigData();
            };
        }
    } else {
        entry.object = [](GameConfigBase& config) -> void* { return &*(static_cast<Config&>(config).*member); };
        entry.record = &TableOf<typename Member::Object>;
    }
    return entry;
}

} // namespace vettle
