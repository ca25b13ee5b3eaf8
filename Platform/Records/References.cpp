#include "Platform/Records/References.h"

#include "Platform/Records/Families.h"

namespace vettle {

namespace {
// `ElementsOf` and `MembersOf` return the directly contained types that may hold references; null if there are none.
const ValueType* ElementsOf(const ValueType& type) { return type.shape == Shape::List ? type.first : nullptr; }
const RecordTable* MembersOf(const ValueType& type) {
    const bool isRecord = type.shape == Shape::Record || type.shape == Shape::Owned || type.shape == Shape::Content;
    return isRecord ? &type.table() : nullptr;
}

bool HasReference(const ValueType& type, std::set<const RecordTable*>& seen) {
    if (type.shape == Shape::ConfigRef) return true;
    if (const ValueType* elements = ElementsOf(type)) return HasReference(*elements, seen);
    const RecordTable* const record = MembersOf(type);
    if (!record || !seen.insert(record).second) return false;
    return std::ranges::any_of(record->members,
                               [&](const MemberInfo& member) { return HasReference(*member.type, seen); });
}

bool CanHoldReferences(const RecordTable& record) {
    using State = RecordTable::References;
    if (record.references == State::Unknown) {
        std::set<const RecordTable*> seen{&record};
        const bool found = std::ranges::any_of(
            record.members, [&](const MemberInfo& member) { return HasReference(*member.type, seen); });
        record.references = found ? State::Some : State::None;
    }
    return record.references == State::Some;
}
} // namespace

void WalkReferences(const RecordTable& record, void* members, const ReferenceVisitor& visit) {
    if (!members || !CanHoldReferences(record)) return;
    for (const MemberInfo& member : record.members)
        WalkReferences(*member.type, static_cast<char*>(members) + member.offset, visit);
}

bool CanHoldReferences(const ValueType& type) {
    if (type.shape == Shape::ConfigRef) return true;
    if (const ValueType* elements = ElementsOf(type)) return CanHoldReferences(*elements);
    const RecordTable* const record = MembersOf(type);
    return record && CanHoldReferences(*record);
}

void WalkReferences(const ValueType& type, void* value, const ReferenceVisitor& visit) {
    if (type.shape == Shape::ConfigRef) {
        auto& reference = *static_cast<ConfigRefBase*>(value);
        if (!reference.IsNull()) visit({reference, type.table()});
    } else if (type.shape == Shape::Record) {
        WalkReferences(type.table(), value, visit);
    } else if (const RecordTable* const record = MembersOf(type)) {
        WalkReferences(*record, HolderAccess::RecordIn(*static_cast<RecordHolder*>(value)), visit);
    } else if (ElementsOf(type) && CanHoldReferences(type)) {
        const Parts parts = type.parts(value);
        char* at = static_cast<char*>(const_cast<void*>(parts.first));
        for (std::ptrdiff_t i = 0; i < parts.count; ++i, at += type.stride) WalkReferences(*type.first, at, visit);
    }
}

static void WalkMembers(const FoundRecord& record, const RecordVisitor& visit) {
    visit(record);
    for (const MemberInfo& member : record.table.members)
        WalkRecords(*member.type, static_cast<const char*>(record.members) + member.offset, visit);
}

void WalkRecords(const RecordTable& record, const void* members, const RecordVisitor& visit) {
    WalkMembers({record, members}, visit);
}

void WalkRecords(const ValueType& type, const void* value, const RecordVisitor& visit) {
    const auto held = [&] { return HolderAccess::RecordIn(*static_cast<const RecordHolder*>(value)); };
    switch (type.shape) {
    case Shape::Scalar:
    case Shape::ConfigPtr:
    case Shape::ConfigRef: return;
    case Shape::Record: return WalkMembers({type.table(), value}, visit);
    case Shape::Owned:
    case Shape::Content:
        if (const void* const record = held()) WalkMembers({type.table(), record}, visit);
        return;
    case Shape::Poly:
        if (const auto* const record = static_cast<const Polymorphic*>(held()))
            if (const CodedClass* const coded = type.GetFamily().ClassOf(*record))
                WalkMembers({coded->table(), coded->find(*record), record}, visit);
        return;
    case Shape::Optional:
    case Shape::List:
    case Shape::Set:
    case Shape::Map: break;
    }
    const Parts parts = type.parts(value);
    for (std::ptrdiff_t i = 0; i < parts.count; ++i) {
        const char* const part = static_cast<const char*>(parts.first) + i * type.stride;
        WalkRecords(*type.first, part, visit);
        if (type.second) WalkRecords(*type.second, part + type.secondOffset, visit);
    }
}

void FoundReference::Resolve(const ConfigResolver& resolver) const {
    const void* const found = resolver.FindRow(row.type, {reference.Key()});
    if (!found)
        throw SerializationException(
            Format("Encountered a {0} reference to unknown item '{1}'", row.name, reference.Key()), {}, 0);
    reference = ConfigRefBase(reference.Key(), found);
}

} // namespace vettle
