// References between rows of the configuration. Tables are loaded one by one, so references are resolved afterwards.
#pragma once

#include "Platform/Records/TypeOf.h"

namespace vettle {

// A reference, and the type of row that it refers to.
struct FoundReference {
    ConfigRefBase& reference;
    const RecordTable& row;

    void Resolve(const ConfigResolver& resolver) const; // throws if there is no such row
};
using ReferenceVisitor = std::function<void(const FoundReference&)>;

// Visits all references that are not null: members in the order of their tags, elements in the order of the list. It
// does not enter the rows that are referred to. It skips maps, optional and polymorphic values, which hold no
// references.
void WalkReferences(const ValueType& type, void* value, const ReferenceVisitor& visit);
void WalkReferences(const RecordTable& record, void* members, const ReferenceVisitor& visit);
template <class T> void WalkReferences(T& value, const ReferenceVisitor& visit) {
    WalkReferences(*kTypeOf<T>, &value, visit);
}

// A record found inside a value.
struct FoundRecord {
    const RecordTable& table;
    const void* members;
    // The record as its polymorphic root, if a `Poly` holds it; otherwise null.
    const Polymorphic* polymorphic = nullptr;

    template <class T> const T* As() const { // null if the record is of another class
        return table.type == typeid(T) ? static_cast<const T*>(members) : nullptr;
    }
};

// Visits all records inside a value, at any depth, each before the records inside it. It does not enter referenced rows
// of the configuration.
using RecordVisitor = std::function<void(const FoundRecord& record)>;
void WalkRecords(const ValueType& type, const void* value, const RecordVisitor& visit);
// Visits the record itself first.
void WalkRecords(const RecordTable& record, const void* members, const RecordVisitor& visit);

bool CanHoldReferences(const ValueType& type);

} // namespace vettle
