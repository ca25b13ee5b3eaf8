// Describes the members of a record, with a tag for each:
//     void ModuleSaveData::Describe(Record<ModuleSaveData>& record) {
//         record.Member(2, "id_removed", &ModuleSaveData::idRemoved).BeforeVersion(16);
//         record.Member(3, "level", &ModuleSaveData::level);
//     }
// The first use of a type creates its table from this.
#pragma once

#include "Platform/Records/Families.h"
#include "Platform/Records/TypeOf.h"

namespace vettle {

// The part that does not depend on the record's type.
class RecordBase {
public:
    explicit RecordBase(RecordTable& table) : _table(table) {}

protected:
    MemberInfo& Add(int tag, const char* name, const ValueType* type, std::ptrdiff_t offset);
    void AddBase(const RecordTable& base, std::ptrdiff_t offset);

    RecordTable& _table;
};

template <class Row> struct ConfigLibraryPatch;
template <class Key> struct ConfigLibraryAliasTable;

template <class T> class Record : public RecordBase {
public:
    using RecordBase::RecordBase;

    template <class Value, class Class> MemberInfo& Member(int tag, const char* name, Value Class::* field) {
        if constexpr (!std::is_abstract_v<T>) _table.make = MakeValue<T>;
        return Add(tag, name, kTypeOf<Value>, OffsetOf(field));
    }
    // Uses the next free tag. Only for records that are never saved or sent as bytes.
    template <class Value, class Class> MemberInfo& Member(const char* name, Value Class::* field) {
        return Member(static_cast<int>(_table.members.size()) + 1, name, field);
    }
    // Adds the members, the key and the steps after reading of a base.
    template <class Class> Record& Base() {
        AddBase(TableOf<Class>(), OffsetOf(__builtin_bit_cast(char Class::*, std::ptrdiff_t{0})));
        return *this;
    }
    // The name in saved data and errors, if it differs from the C++ name. A number after ` counts the parameters of a
    // generic type.
    Record& Name(std::string name) {
        _table.name = std::move(name);
        return *this;
    }
    // The type code, which the bytes begin with if the record is declared as one of its bases.
    Record& Code(int code) {
        _table.code = code;
        return *this;
    }
    // Limits the nesting of this record. Use it if the record may contain others of its own kind.
    Record& CountsDepth() {
        _table.countsDepth = true;
        return *this;
    }
    // Makes the record a row of the configuration. Other records refer to it by this key.
    template <class Value, class Class> Record& Key(Value Class::* field) {
        _table.keyOffset = OffsetOf(field);
        _table.rowForms = {kTypeOf<ConfigPtr<T>>, kTypeOf<ConfigRef<T>>};
        if constexpr (!std::is_abstract_v<T>) { // types that only a table of such rows needs
            _table.rowForms.push_back(kTypeOf<Owned<ConfigLibraryPatch<T>>>);
            _table.rowForms.push_back(kTypeOf<ConfigLibraryAliasTable<Value>>);
        }
        _table.findRow = [](Reader& reader, const RecordTable& table) -> const void* {
            Value key{};
            const ValueType& type = *kTypeOf<Value>;
            type.read(reader, type, &key);
            if constexpr (std::derived_from<Value, StringIdBase>)
                return key.IsNull() ? nullptr : FindRow(reader, table, {key.View()});
            else
                return FindRow(reader, table, {{}, &key});
        };
        return *this;
    }
    // Adds a step that runs when all members are read. It is a member function or takes the record, and may also take
    // the `Reader`.
    template <class Step> Record& AfterRead(Step step) {
        _table.afterRead.push_back([step](void* record, Reader& reader) {
            if constexpr (std::invocable<Step, T&, Reader&>)
                std::invoke(step, *static_cast<T*>(record), reader);
            else
                std::invoke(step, *static_cast<T*>(record));
        });
        return *this;
    }

private:
    template <class Value, class Class> static std::ptrdiff_t OffsetOf(Value Class::* field) {
        // The ABI represents a member pointer as this offset.
        return __builtin_bit_cast(std::ptrdiff_t, static_cast<Value T::*>(field));
    }
};

// Descriptions of value types, which can't depend on `Record`.
struct Description {
    static void Describe(Record<EpochTime>& record);
    static void Describe(Record<ModelDuration>& record);
    static void Describe(Record<EntityId>& record);
    static void Describe(Record<LocalizedText>& record);
    static void Describe(Record<PcgRandom>& record);
};

template <class T> const RecordTable& TableOf() {
    static const RecordTable table(TypeName<T>(), typeid(T), [](RecordTable& made) {
        Record<T> record(made);
        if constexpr (requires { T::Describe(record); })
            T::Describe(record);
        else if constexpr (requires { Description::Describe(record); })
            Description::Describe(record);
        else
            static_assert(false, "no public Describe; use Text for text, List for lists and VETTLE_ENUM for enums");
    });
    return table;
}

} // namespace vettle

#include "Platform/Records/Patches.h" // each row has its own
