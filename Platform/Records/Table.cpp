#include "Platform/Records/Table.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/Families.h"

#include <cxxabi.h>

namespace vettle {

WireType ValueType::DerivedWire() const {
    if (shape == Shape::ConfigPtr) return table().Key().type->Wire();
    const WireType plain = first->Wire(); // for an optional value
    if (plain == WireType::Struct) return WireType::NullableStruct;
    if (plain == WireType::Guid) return WireType::NullableGuid;
    return static_cast<WireType>(static_cast<int>(plain) + kNullableOffset);
}

std::string NameOf(const ValueType& type) {
    if (type.name) return type.name();
    if (type.names) return std::string(type.names().type);
    if (type.shape == ValueType::Shape::Poly) return type.GetFamily().name;
    if (type.generic) {
        const std::string first = type.first ? NameOf(*type.first) : type.table().name;
        return std::string(type.generic) + "<" + first + (type.second ? "," + NameOf(*type.second) : "") + ">";
    }
    return type.table().name;
}

std::string TextOf(const ValueType& type, const void* value) {
    if (type.text) return type.text(value);
    if (type.names) return type.names().NameOf(*static_cast<const std::int32_t*>(value));
    std::string text;
    if (type.table)
        for (const MemberInfo& member : type.table().members)
            text += (text.empty() ? "" : "/") + TextOf(*member.type, static_cast<const char*>(value) + member.offset);
    return text;
}

bool ParseText(const ValueType& type, std::string_view text, void* value) {
    if (type.parse) return type.parse(text, value);
    if (!type.names) return false;
    const EnumNames::Entry* const entry = type.names().Find(text);
    if (entry) std::memcpy(value, &entry->value, sizeof(entry->value));
    return entry;
}

std::string NameOf(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                           &std::free);
    return CleanTypeName(Format("T = {0}]", text ? text.get() : type.name()));
}

std::string CleanTypeName(std::string_view signature) { // the input is like "... [T = vettle::NumericRange<int>]"
    const std::size_t start = signature.find("T = ") + 4;
    std::string name(signature.substr(start, signature.rfind(']') - start));
    for (const auto& [from, to] : {std::pair("vettle::", ""), std::pair("::", "."), std::pair(", ", ",")})
        for (std::size_t at; (at = name.find(from)) != name.npos;) name.replace(at, std::strlen(from), to);
    return name;
}

// For a generic record, the name shows the number of arguments: "TaskModelBase`2.Config".
std::string MemberInfo::FullName() const {
    const std::size_t open = declaredBy.find('<');
    if (open == declaredBy.npos) return declaredBy + "." + std::string(name);
    int depth = 0, arguments = 1;
    for (const char c : declaredBy) {
        depth += (c == '<') - (c == '>');
        arguments += c == ',' && depth == 1;
    }
    return Format("{0}`{1}.{2}", declaredBy.substr(0, open), arguments, name);
}

RecordTable::RecordTable(std::string name, std::type_index type, void (*describe)(RecordTable&))
    : name(std::move(name)), type(type) {
    describe(*this);
    for (MemberInfo& member : members)
        if (member.declaredBy.empty()) member.declaredBy = this->name;
    std::ranges::sort(members, {}, &MemberInfo::tag);
    const auto twice = std::ranges::adjacent_find(members, {}, &MemberInfo::tag);
    if (twice != members.end())
        throw std::logic_error(Format("{0}: {1} has the tag of another member", this->name, twice->FullName()));
}

const MemberInfo* RecordTable::Find(int tag) const {
    const auto found = std::ranges::lower_bound(members, tag, {}, &MemberInfo::tag);
    return found == members.end() || found->tag != tag ? nullptr : &*found;
}

const MemberInfo* RecordTable::Find(std::string_view member) const {
    const auto found = std::ranges::find(members, member, &MemberInfo::name);
    return found == members.end() ? nullptr : &*found;
}

const MemberInfo& RecordTable::Key() const {
    const auto found = std::ranges::find(members, keyOffset, &MemberInfo::offset);
    if (keyOffset < 0 || found == members.end()) throw std::logic_error(name + " is used as a row, but has no key");
    return *found;
}

void Reader::FailType(WireType found, const ValueType& type) const {
    const std::string prefix =
        member ? Format("Failed to deserialize {0}, did you change the type?\n", member->FullName()) : "";
    throw WireTypeMismatchException(
        prefix + Format("Unexpected WireType {0} when reading value of type {1} at offset {2}, expected {3}", found,
                        NameOf(type), Offset(), type.Wire()),
        MemberName(), Offset());
}

void WriteMembers(Writer& writer, const RecordTable& table, const void* record) {
    for (const MemberInfo& member : table.members) {
        writer.member = &member;
        if (!member.IsIncludedIn(writer.pass.purpose) || !member.ExistsIn(writer.pass.version)) continue;
        writer.Header(member.type->Wire(), member.tag);
        member.type->write(writer, *member.type, static_cast<const char*>(record) + member.offset);
    }
    writer.Type(WireType::EndStruct);
}

void ReadInto(Reader& reader, const ValueType& type, void* value) {
    // The `read` functions of all other types replace the old value.
    if (type.shape == ValueType::Shape::Record) type.reset(value, 0);
    type.read(reader, type, value);
}

namespace {
void ReadMember(Reader& reader, WireType found, const ValueType& type, void* value) {
    Expect(reader, found, type);
    ReadInto(reader, type, value);
}

void MakeNull(const ValueType& type, void* value) {
    using Shape = ValueType::Shape;
    if (type.shape == Shape::ConfigPtr)
        *static_cast<ConfigPtrBase*>(value) = ConfigPtrBase();
    else if (type.shape == Shape::ConfigRef)
        *static_cast<ConfigRefBase*>(value) = ConfigRefBase();
    else if (type.shape == Shape::Poly)
        *static_cast<RecordHolder*>(value) = RecordHolder();
    else if (type.reset)
        type.reset(value, -1);
    else
        throw std::logic_error(NameOf(type) + " can't be null when it fails to be read");
}

void ReadOrNull(Reader& reader, WireType found, const ValueType& type, void* value) {
    const std::size_t start = reader.Offset();
    try {
        ReadMember(reader, found, type, value);
    } catch (const std::exception&) {
        reader.Seek(start);
        reader.Skip(found);
        MakeNull(type, value);
    }
}
} // namespace

void ReadMembers(Reader& reader, const RecordTable& table, void* record) {
    auto next = table.members.begin(); // members usually come in order
    for (WireType found; (found = reader.Type()) != WireType::EndStruct;) {
        const int tag = reader.Int();
        const MemberInfo* member = next != table.members.end() && next->tag == tag ? &*next : table.Find(tag);
        if (!member || !member->IsIncludedIn(reader.pass.purpose)) {
            reader.Skip(found);
            continue;
        }
        next = table.members.begin() + (member - table.members.data()) + 1;
        reader.member = member;
        void* const value = static_cast<char*>(record) + member->offset;
        if (member->isNullOnFailure)
            ReadOrNull(reader, found, *member->type, value);
        else
            ReadMember(reader, found, *member->type, value);
    }
    for (const auto& step : table.afterRead) step(record, reader);
}

} // namespace vettle
