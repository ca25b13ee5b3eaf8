// The references that config rows hold to one another. Tables are read one by one, so these are resolved afterwards.
#pragma once

#include "Platform/Records/TypeOf.h"

namespace vettle {

// A reference that was found, and the row it asks for.
struct FoundReference {
    ConfigRefBase& reference;
    const RecordTable& row;

    void Resolve(const ConfigResolver& resolver) const; // throws if there is no such row
};
using ReferenceVisitor = std::function<void(const FoundReference&)>;

// Visits all references that are not null: members by tag, elements in order. It never enters a row behind a reference
// or a `ConfigPtr`, and looks past maps, optional and polymorphic values, which hold none.
void WalkReferences(const ValueType& type, void* value, const ReferenceVisitor& visit);
void WalkReferences(const RecordTable& record, void* members, const ReferenceVisitor& visit);
template <class T> void WalkReferences(T& value, const ReferenceVisitor& visit) {
    WalkReferences(*kTypeOf<T>, &value, visit);
}

// A record somewhere in a value.
struct FoundRecord {
    const RecordTable& table;
    const void* members;
    const Polymorphic* polymorphic = nullptr; // itself, where a `Poly` holds it

    template <class T> const T* As() const { // none if it is of another class
        return table.type == typeid(T) ? static_cast<const T*>(members) : nullptr;
    }
};

// Visits the records at any depth, in the same order, and what one holds after it. Here, too, no row of the
// configuration is entered.
using RecordVisitor = std::function<void(const FoundRecord& record)>;
void WalkRecords(const ValueType& type, const void* value, const RecordVisitor& visit);
void WalkRecords(const RecordTable& record, const void* members, const RecordVisitor& visit); // itself first

bool MayHoldReferences(const ValueType& type);

} // namespace vettle
