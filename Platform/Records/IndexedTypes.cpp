#include "Platform/Records/IndexedTypes.h"

namespace vettle {

namespace {
// Reads an array of whole rows that has no header for each row: only a count, then the members of each row.
void ReadObjectTable(Reader& reader, const ValueType& type, void* array) {
    const std::int32_t count = reader.Int();
    if (count < -1) reader.FailCount(count, reader.Offset());
    type.reset(array, std::min(count, 0));
    for (std::int32_t i = 0; i < count; ++i) ReadMembers(reader, type.first->table(), type.first->add(type.add(array)));
}
} // namespace

IndexedTypes::IndexedTypes(const TypeTable& types, std::span<const ListedType> list) {
    std::set<std::string> members;
    for (const ListedType& listed : list) {
        if (listed.index < 0) continue;
        const auto index = static_cast<std::size_t>(listed.index);
        _entries.resize(std::max(_entries.size(), index + 1));
        Entry& entry = _entries[index] = {listed, types.Find(listed.name)};
        _indexes.emplace(listed.name, listed.index);
        for (const MemberInfo& member : entry.Members())
            if (members.insert(member.FullName()).second) _memberNames.push_back(member.FullName());
    }
}

std::span<const MemberInfo> IndexedTypes::Entry::Members() const {
    const bool isRecord =
        type && (type->shape == Shape::Record || type->shape == Shape::Owned || type->shape == Shape::ConfigPtr);
    return isRecord ? std::span(type->table().members) : std::span<const MemberInfo>();
}

std::vector<std::pair<int, int>> IndexedTypes::Entry::DerivedTypes(const IndexedTypes& types) const {
    std::vector<std::pair<int, int>> derived;
    if (!type || type->shape != Shape::Poly) return derived;
    for (const auto& [code, coded] : type->GetFamily().byCode)
        if (const int index = types.IndexOf(coded->table().name); index >= 0) derived.emplace_back(code, index);
    std::ranges::sort(derived, {}, &std::pair<int, int>::second);
    return derived;
}

int IndexedTypes::IndexOf(std::string_view name) const {
    const auto found = _indexes.find(name);
    return found == _indexes.end() ? -1 : found->second;
}

const IndexedTypes::Entry* IndexedTypes::Find(int index) const {
    const auto position = static_cast<std::size_t>(index);
    return position < _entries.size() && _entries[position].type ? &_entries[position] : nullptr;
}

void IndexedTypes::SerializeObject(Writer& writer, int index, const void* object) const {
    const Entry* const entry = Find(index);
    if (!entry) {
        const bool isKnown = index >= 0 && static_cast<std::size_t>(index) < _entries.size();
        writer.Fail("SerializeObject(): Unsupported type " +
                    (isKnown ? _entries[static_cast<std::size_t>(index)].listed.name : ""));
    }
    const ValueType& type = *entry->type;
    writer.Type(type.Wire());
    if (object) return type.write(writer, type, object);
    if (type.shape == Shape::Record || type.names) throw std::logic_error(entry->listed.name + " can't be null");
    const AnyValue null = type.make();
    type.write(writer, type, null.get());
}

AnyValue IndexedTypes::DeserializeObject(Reader& reader, int index) const {
    const WireType found = reader.Type();
    const Entry* const entry = Find(index);
    if (!entry) reader.Fail("DeserializeObject(): Unsupported type");
    const ValueType& type = *entry->type;
    AnyValue value = type.make();
    if (found == WireType::ObjectTable && entry->listed.name.ends_with("[]") && type.first->shape == Shape::Content) {
        ReadObjectTable(reader, type, value.get());
    } else {
        Expect(reader, found, type);
        type.read(reader, type, value.get());
    }
    return value;
}

void IndexedTypes::TraverseConfigRefsInObject(int index, void* object, const ReferenceVisitor& visit) const {
    const Entry* const entry = Find(index);
    if (!entry)
        throw SerializationException(
            Format("TraverseConfigRefsInObject(): Unsupported type (dispatchIndex = {0})", index), {}, 0);
    if (object) WalkReferences(*entry->type, object, visit);
}

std::vector<bool> IndexedTypes::ConfigRefContainingTypeFlags() const {
    std::vector<bool> flags;
    for (const Entry& entry : _entries) flags.push_back(entry.type && CanHoldReferences(*entry.type));
    return flags;
}

std::string IndexedTypes::ContextMemberIdToString(int id) const {
    const auto position = static_cast<std::size_t>(id);
    return position < _memberNames.size() ? _memberNames[position] : std::string();
}

} // namespace vettle
