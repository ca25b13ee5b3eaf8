// Access to the type table by number. The game finds types by name; only the tool `records` and tests use this. A fixed
// list defines the number of each type. The numbers are never saved.
#pragma once

#include "Platform/Records/References.h"
#include "Platform/Records/TypeTable.h"

namespace vettle {

class IndexedTypes {
public:
    struct Entry {
        ListedType listed;
        const ValueType* type = nullptr; // null if the game does not have the type

        WireType Wire() const { return static_cast<WireType>(listed.wire); }
        std::span<const MemberInfo> Members() const;
        std::vector<std::pair<int, int>> DerivedTypes(const IndexedTypes& types) const; // pairs of type code and index
    };

    IndexedTypes(const TypeTable& types, std::span<const ListedType> list);

    std::span<const Entry> Entries() const { return _entries; }
    int IndexOf(std::string_view name) const; // -1 if there is none

    // `object` may be null, which writes a null value of the type.
    void SerializeObject(Writer& writer, int index, const void* object) const;
    AnyValue DeserializeObject(Reader& reader, int index) const;
    void TraverseConfigRefsInObject(int index, void* object, const ReferenceVisitor& visit) const;
    std::vector<bool> ConfigRefContainingTypeFlags() const;

    // The name of a member for errors. Types that inherit a member share its number. Empty if there is no such member.
    std::string ContextMemberIdToString(int id) const;

private:
    const Entry* Find(int index) const;

    std::vector<Entry> _entries;
    std::map<std::string, int, std::less<>> _indexes;
    std::vector<std::string> _memberNames;
};

} // namespace vettle
