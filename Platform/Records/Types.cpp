// Reading and writing of all types except scalars.
#include "Platform/Records/Families.h"
#include "Platform/Records/TypeOf.h"

namespace vettle {

namespace {
// These casts are unchecked. They rely on the descriptor and the value belonging together.
template <class T> const T& As(const void* value) { return *static_cast<const T*>(value); }
template <class T> T& As(void* value) { return *static_cast<T*>(value); }
} // namespace

// Enums are saved as 32-bit integers. A closed enum refuses unknown numbers.
void WriteEnum(Writer& writer, const ValueType&, const void* value) { writer.Int(As<std::int32_t>(value)); }
// -1 is accepted even by a closed enum that has no name for it. The number is copied as bytes
// because the target is an object of some enum type, not an `std::int32_t`.
void ReadEnum(Reader& reader, const ValueType& type, void* value) {
    const std::int32_t number = reader.Int();
    const EnumNames& names = type.names();
    if (names.isClosed && number != -1 && !names.Find(number))
        reader.Fail(Format("Unknown enum element of {0}: {1}", names.type, number));
    std::memcpy(value, &number, sizeof(number));
}

void WriteStringId(Writer& writer, const ValueType&, const void* value) {
    kText.write(writer, kText, &As<StringIdBase>(value).AsText());
}
// A null text gives a default id, so null survives the read and is not turned into an id made from
// text.
void ReadStringId(Reader& reader, const ValueType&, void* value) {
    const auto text = reader.StringId();
    As<StringIdBase>(value) = text ? StringIdBase(*text) : StringIdBase();
}

std::string TextOfStringId(const void* value) { return As<StringIdBase>(value).String(); }
// Every text is accepted as an id, so this cannot report a failure.
bool ParseStringId(std::string_view text, void* value) {
    As<StringIdBase>(value) = StringIdBase(text);
    return true;
}

// A record held by value cannot be absent, so no presence byte comes before its members.
void WriteRecord(Writer& writer, const ValueType& type, const void* value) {
    WriteMembers(writer, type.table(), value);
}
void ReadRecord(Reader& reader, const ValueType& type, void* value) { ReadMembers(reader, type.table(), value); }

// The writers use these two values. The readers compare only with `kAbsent`, so any other byte
// counts as present.
constexpr int kAbsent = 0, kPresent = 2;

void ResetHolder(void* value, std::ptrdiff_t) { As<RecordHolder>(value) = RecordHolder(); }

void WriteOwned(Writer& writer, const ValueType& type, const void* value) {
    const RecordTable& table = type.table();
    // `level` lives until the function returns, so the members are written while it is held and
    // nested records add their own levels to it.
    const PassState::Level level(writer, table.countsDepth, writer.Offset());
    const void* const record = HolderAccess::RecordIn(As<RecordHolder>(value));
    writer.Byte(record ? kPresent : kAbsent);
    if (record) WriteMembers(writer, table, record);
}
// Mirrors `WriteOwned`. `type.add` provides the record to fill, so the table from `type.table()`
// and the record have the same T.
void ReadOwned(Reader& reader, const ValueType& type, void* value) {
    const RecordTable& table = type.table();
    const PassState::Level level(reader, table.countsDepth, reader.Offset());
    if (reader.Byte() == kAbsent)
        type.reset(value, -1);
    else
        ReadMembers(reader, table, type.add(value));
}

// Writes the code of the actual class and then its members. Code 0 stands for null, so no class in
// a family may use it: `ReadPoly` would return an empty holder and leave the members unread.
void WritePoly(Writer& writer, const ValueType& type, const void* value) {
    const Family& family = type.GetFamily();
    const PassState::Level level(writer, family.countsDepth, writer.Offset());
    const auto* record = static_cast<const Polymorphic*>(HolderAccess::RecordIn(As<RecordHolder>(value)));
    if (!record) return writer.Int(0);

    const CodedClass* coded = family.ClassOf(*record);
    if (!coded)
        writer.Fail(Format("Unknown derived type of {0}: {1}. It must stand in one of the lists that "
                           "SharedCode/CodedClasses.h names, and derive from that base.",
                           family.name, NameOf(typeid(*record))));
    const RecordTable& table = coded->table();
    writer.Int(table.code);
    // `find` turns the `Polymorphic` reference into the address from which the member offsets of
    // this class's table count.
    WriteMembers(writer, table, coded->find(*record));
}
void ReadPoly(Reader& reader, const ValueType& type, void* value) {
    const Family& family = type.GetFamily();
    const PassState::Level level(reader, family.countsDepth, reader.Offset());
    RecordHolder& holder = As<RecordHolder>(value);
    // Cleared before anything is read, so a null code or an unknown class leaves an empty holder
    // and not the previous record.
    holder = {};
    const int code = reader.Int();
    if (code == 0) return;

    const auto found = family.byCode.find(code);
    // This exception carries the family and the code as separate values, so a handler can tell
    // which class is unknown without parsing the message.
    if (found == family.byCode.end())
        throw UnknownDerivedTypeException(Format("Unknown derived type of {0}: {1}", family.name, code),
                                          reader.MemberName(), reader.Offset(), family.name, code);
    // The holder owns the new record before its members are read, so it is released properly if a
    // member fails. The `const_cast` below is valid because `make` has just created the record and
    // it is not a const object; `find` merely returns a const pointer, which suits writing.
    holder = found->second->make();
    auto* const record = static_cast<Polymorphic*>(HolderAccess::RecordIn(holder));
    ReadMembers(reader, found->second->table(), const_cast<void*>(found->second->find(*record)));
}

// The presence byte comes first, and the value follows in its own format only if there is one.
void WriteOptional(Writer& writer, const ValueType& type, const void* value) {
    const Parts parts = type.parts(value);
    writer.Byte(parts.first ? kPresent : kAbsent);
    if (parts.first) type.first->write(writer, *type.first, parts.first);
}
void ReadOptional(Reader& reader, const ValueType& type, void* value) {
    if (reader.Byte() == kAbsent)
        type.reset(value, -1);
    else
        type.first->read(reader, *type.first, type.add(value));
}

namespace {
// -1 means null and is allowed. With a limit of 100, the counts -1, 0 and 100 pass, while -2 and
// 101 fail. For items of shape `Content`, 101 passes too, but -2 still fails.
void CheckLimit(const PassState& state, std::ptrdiff_t count, const ValueType& type, std::size_t offset) {
    const bool isUnlimited = type.first->shape == Shape::Content;
    if (count < -1 || (count > state.Limit() && !isUnlimited)) state.FailCount(count, offset);
}

// The count in the bytes may be wrong. So this reserves memory only in proportion to the bytes that are left.
std::ptrdiff_t LimitCapacity(std::int32_t count, const Reader& reader, const ValueType& type) {
    // Callers have already handled negative counts, so the cast below cannot wrap. With a count of
    // 1000000, 100 bytes left and a stride of 16, the minimum of 1000000, 100 and 400 / 16 is 25.
    // This limits only the first reservation: the loop still reads the full count, and the
    // collection grows as items really arrive.
    const std::size_t left = reader.Remaining();
    return static_cast<std::ptrdiff_t>(std::min({static_cast<std::size_t>(count), left, 4 * left / type.stride}));
}
} // namespace

// Writes the count, the wire type of the items once, and then the items. A null collection ends
// after its count, but an empty one still writes the item type, and `ReadCollection` expects
// exactly that.
void WriteCollection(Writer& writer, const ValueType& type, const void* value) {
    const Parts parts = type.parts(value);
    CheckLimit(writer, parts.count, type, writer.Offset());
    writer.Int(static_cast<std::int32_t>(parts.count));
    if (parts.count < 0) return;
    const ValueType& item = *type.first;
    writer.Type(item.Wire());
    const char* at = static_cast<const char*>(parts.first);
    for (std::ptrdiff_t i = 0; i < parts.count; ++i, at += type.stride) item.write(writer, item, at);
}
void ReadCollection(Reader& reader, const ValueType& type, void* value) {
    const std::int32_t count = reader.Int();
    CheckLimit(reader, count, type, reader.Offset());
    if (count < 0) return type.reset(value, -1);
    const ValueType& item = *type.first;
    // The type is checked before the reset, so a mismatch leaves the old contents untouched.
    Expect(reader, reader.Type(), item);
    type.reset(value, LimitCapacity(count, reader, type));
    for (std::int32_t i = 0; i < count; ++i) {
        // Lists and queues provide `add` and are filled in place. A set provides `addRead`,
        // because its items must be complete before they are inserted.
        if (type.add)
            item.read(reader, item, type.add(value));
        else
            type.addRead(reader, type, value);
    }
}

// The wire types of key and value are written once, ahead of all entries, and even for an empty
// map.
void WriteMap(Writer& writer, const ValueType& type, const void* value) {
    const Parts parts = type.parts(value);
    CheckLimit(writer, parts.count, type, writer.Offset());
    writer.Int(static_cast<std::int32_t>(parts.count));
    if (parts.count < 0) return;
    writer.Type(type.first->Wire());
    writer.Type(type.second->Wire());
    const char* at = static_cast<const char*>(parts.first);
    // `at` points to the key of an entry, `secondOffset` leads from there to its value, and
    // `stride` to the next entry.
    for (std::ptrdiff_t i = 0; i < parts.count; ++i, at += type.stride) {
        type.first->write(writer, *type.first, at);
        type.second->write(writer, *type.second, at + type.secondOffset);
    }
}
void ReadMap(Reader& reader, const ValueType& type, void* value) {
    const std::int32_t count = reader.Int();
    CheckLimit(reader, count, type, reader.Offset());
    if (count < 0) return type.reset(value, -1);
    const WireType key = reader.Type(), item = reader.Type(); // both types are read before either is checked
    Expect(reader, key, *type.first);
    Expect(reader, item, *type.second);
    type.reset(value, LimitCapacity(count, reader, type));
    // `addRead` handles a whole entry, since the value has no place in the map until its key is
    // known.
    for (std::int32_t i = 0; i < count; ++i) type.addRead(reader, type, value);
}

// Only the key is saved, taken from the row's memory at the key's offset. Null can be written just
// for keys with the wire type String, where -1 takes the place of the key. Other keys have no such
// value, so null fails.
void WriteConfigPtr(Writer& writer, const ValueType& type, const void* value) {
    const RecordTable& row = type.table();
    const MemberInfo& key = row.Key();
    const void* const address = As<ConfigPtrBase>(value).Address();
    if (address) return key.type->write(writer, *key.type, static_cast<const char*>(address) + key.offset);
    if (key.type->Wire() != WireType::String)
        writer.Fail(Format("Null {0} cannot be serialized, because its key type {1} is not nullable and {0} has no "
                           "ConfigNullSentinelKey defined. A config reference is serialized as its key.",
                           row.name, NameOf(*key.type)));
    writer.Int(-1);
}
void ReadConfigPtr(Reader& reader, const ValueType& type, void* value) {
    const RecordTable& row = type.table();
    // Nothing is read here directly. The row's `findRow` gets the reader, because the C++ type of
    // the key depends on the row.
    As<ConfigPtrBase>(value) = ConfigPtrBase(row.findRow(reader, row));
}

const void* FindRow(Reader& reader, const RecordTable& row, const ConfigKey& key) {
    // A lambda, so the key is turned into text only when an error message needs it. A key comes
    // either as a typed value or as text.
    const auto keyText = [&] { return key.value ? TextOf(*row.Key().type, key.value) : std::string(key.text); };
    const ConfigResolver* const resolver = reader.pass.resolver;
    if (!resolver)
        reader.Fail(
            Format("Trying to deserialize a config data reference to '{0}' (type {1}), but reference resolver is "
                   "null. Note: if this happened while loading the game config, it probably means the reference "
                   "needs to be wrapped in ConfigRef<>, i.e. ConfigRef<{1}> .",
                   keyText(), row.name));
    const void* const found = resolver->FindRow(row.type, key);
    if (!found) reader.Fail(Format("Encountered a {0} reference to unknown item '{1}'", row.name, keyText()));
    return found;
}

void WriteConfigRef(Writer& writer, const ValueType&, const void* value) {
    kText.write(writer, kText, &As<ConfigRefBase>(value).Key());
}
void ReadConfigRef(Reader& reader, const ValueType& type, void* value) {
    const auto key = reader.StringId();
    // Without a resolver the reference keeps its key and has no row, whereas a `ConfigPtr` lookup
    // through `FindRow` would fail. With a resolver, a key that matches no row is an error. A null
    // key is not looked up at all.
    const void* const row = key && reader.pass.resolver ? FindRow(reader, type.table(), {*key}) : nullptr;
    As<ConfigRefBase>(value) = ConfigRefBase(key ? Text(*key) : Text(), row);
}

} // namespace vettle
