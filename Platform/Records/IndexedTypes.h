// The type table by number, as the backend layer asks for it. Every type has an index; the numbers are fixed by a list
// and never written, so nothing else depends on them.
#pragma once

#include "Platform/Records/References.h"
#include "Platform/Records/TypeTable.h"

namespace vettle {

class IndexedTypes {
public:
    struct Entry {
        ListedType listed;
        const ValueType* type = nullptr; // null if the game has no such type

        WireType Wire() const { return static_cast<WireType>(listed.wire); }
        std::span<const MemberInfo> Members() const;
        std::vector<std::pair<int, int>> DerivedTypes(const IndexedTypes& types) const; // type code and index
    };

    IndexedTypes(const TypeTable& types, std::span<const ListedType> list);

    std::span<const Entry> Entries() const { return _entries; }
    int IndexOf(std::string_view name) const; // -1 if it is not there

    // A null object stands for a null value of its type.
    void SerializeObject(Writer& writer, int index, const void* object) const;
    AnyValue DeserializeObject(Reader& reader, int index) const;
    void TraverseConfigRefsInObject(int index, void* object, const ReferenceVisitor& visit) const;
    std::vector<bool> ConfigRefContainingTypeFlags() const;

    // Names a member in errors: each has a number, shared by all types that inherit it. Empty if there is none.
    std::string ContextMemberIdToString(int id) const;

private:
    const Entry* Find(int index) const;

    std::vector<Entry> _entries;
    std::map<std::string, int, std::less<>> _indexes;
    std::vector<std::string> _memberNames;
};

} // namespace vettle
