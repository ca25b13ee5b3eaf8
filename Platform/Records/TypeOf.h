// The `ValueType` of each C++ type that a member may have. Templates here contain only the parts that depend on the
// type. The code that handles bytes is in source files, so that members compile quickly.
#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/Table.h"
#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EntityId.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/PcgRandom.h"
#include "Platform/Values/Queue.h"

namespace vettle {

using Shape = ValueType::Shape;

// The compiler puts the spelling of T into `__PRETTY_FUNCTION__`, so each instantiation sees a
// different text, from which `CleanTypeName` makes the name.
template <class T> std::string TypeName() { return CleanTypeName(__PRETTY_FUNCTION__); }

// The descriptors below store the addresses of these functions and do not call them. A table or
// family is thus fetched when a value is handled, and records that refer to each other need no
// order of definition.
template <class T> const RecordTable& TableOf();
template <class Base> const Family& FamilyOf();

// Declares a write and read pair with the signatures that `ValueType` stores. The value comes as a
// void pointer, so the caller must pass an object of exactly the type that the accompanying
// `ValueType` describes.
#define VETTLE_CODEC(Name)                                                                                             \
    void Write##Name(Writer&, const ValueType&, const void* value);                                                    \
    void Read##Name(Reader&, const ValueType&, void* value)
VETTLE_CODEC(Enum);
VETTLE_CODEC(StringId);
VETTLE_CODEC(Record);
VETTLE_CODEC(Owned);
VETTLE_CODEC(Poly);
VETTLE_CODEC(Optional);
VETTLE_CODEC(Collection);
VETTLE_CODEC(Map);
VETTLE_CODEC(ConfigPtr);
VETTLE_CODEC(ConfigRef);
#undef VETTLE_CODEC
// Empties a holder. It ignores `room`, which is there because collections share the same `reset`
// signature and need a capacity.
void ResetHolder(void* value, std::ptrdiff_t room);
std::string TextOfStringId(const void* value);
bool ParseStringId(std::string_view text, void* value);

// Descriptors of the types that need no template. Their addresses are constants, so the `kTypeOf`
// specializations can point to them without seeing their contents.
extern const ValueType kBool, kInt8, kUInt8, kInt16, kUInt16, kInt32, kUInt32, kInt64, kUInt64, kFloat, kDouble, kFix32,
    kFix64, kGuid, kText, kBytes;

// Finds the row with this key. Fails if there is no such row or no configuration.
const void* FindRow(Reader& reader, const RecordTable& row, const ConfigKey& key);

// The general case is a record. The specializations below handle all other types.
template <class T> struct TypeOf {
    // `make`, `table` and `reset` depend on T, while the codec is shared and finds the members
    // through `table`. `reset` assigns a new T, so every member returns to its default, not just
    // those that the bytes mention.
    static constexpr ValueType value{.make = MakeValue<T>,
                                     .shape = Shape::Record,
                                     .wireType = WireType::Struct,
                                     .write = WriteRecord,
                                     .read = ReadRecord,
                                     .table = TableOf<T>,
                                     .reset = [](void* value, std::ptrdiff_t) { *static_cast<T*>(value) = T(); }};
};
// Other descriptors refer to their parts through this pointer. A specialization must be declared
// before the first use that would instantiate the general template for the same type, as C++ does
// not allow it afterwards.
template <class T> constexpr const ValueType* kTypeOf = &TypeOf<T>::value;

template <> inline constexpr const ValueType* kTypeOf<bool> = &kBool;
template <> inline constexpr const ValueType* kTypeOf<std::int8_t> = &kInt8;
template <> inline constexpr const ValueType* kTypeOf<std::uint8_t> = &kUInt8;
template <> inline constexpr const ValueType* kTypeOf<std::int16_t> = &kInt16;
template <> inline constexpr const ValueType* kTypeOf<std::uint16_t> = &kUInt16;
template <> inline constexpr const ValueType* kTypeOf<std::int32_t> = &kInt32;
template <> inline constexpr const ValueType* kTypeOf<std::uint32_t> = &kUInt32;
template <> inline constexpr const ValueType* kTypeOf<std::int64_t> = &kInt64;
template <> inline constexpr const ValueType* kTypeOf<std::uint64_t> = &kUInt64;
template <> inline constexpr const ValueType* kTypeOf<float> = &kFloat;
template <> inline constexpr const ValueType* kTypeOf<double> = &kDouble;
template <> inline constexpr const ValueType* kTypeOf<Fix32> = &kFix32;
template <> inline constexpr const ValueType* kTypeOf<Fix64> = &kFix64;
template <> inline constexpr const ValueType* kTypeOf<ModelGuid> = &kGuid;
template <> inline constexpr const ValueType* kTypeOf<Text> = &kText;
template <> inline constexpr const ValueType* kTypeOf<ByteArray> = &kBytes;

// The shared codec treats the value as a 32-bit integer and copies four bytes, so an enum with
// another underlying size does not fit this descriptor. The `E()` argument of `NamesOf` only
// selects the overload for the enum.
template <NamedEnum E> struct TypeOf<E> {
    static constexpr ValueType value{.make = MakeValue<std::int32_t>,
                                     .wireType = WireType::VarInt,
                                     .names = []() -> const EnumNames& { return NamesOf(E()); },
                                     .write = WriteEnum,
                                     .read = ReadEnum};
};

// The codec casts the void pointer straight to `StringIdBase`, so that base must lie at the start
// of the Id object. Since the codec does not know the derived type, `name` supplies it.
template <std::derived_from<StringIdBase> Id> struct TypeOf<Id> {
    static constexpr ValueType value{.make = MakeValue<StringIdBase>,
                                     .wireType = WireType::String,
                                     .name = TypeName<Id>,
                                     .text = TextOfStringId,
                                     .parse = ParseStringId,
                                     .write = WriteStringId,
                                     .read = ReadStringId};
};

// `Owned` and `ConfigContent` differ only in their names.
template <class T, Shape shape> struct TypeOfOwned {
    // The codec sees just a `RecordHolder`. `add` is the step that knows T: `ReadOwned` calls it
    // to get the record that it then fills, and calls `reset` when the bytes say that there is
    // none.
    static constexpr ValueType value{.make = MakeValue<RecordHolder>,
                                     .shape = shape,
                                     .wireType = WireType::NullableStruct,
                                     .generic = shape == Shape::Content ? "ConfigDataContent" : nullptr,
                                     .write = WriteOwned,
                                     .read = ReadOwned,
                                     .table = TableOf<T>,
                                     .reset = ResetHolder,
                                     .add = HolderAccess::Renew<T>};
};
template <class T> struct TypeOf<Owned<T>> : TypeOfOwned<T, Shape::Owned> {};
template <class T> struct TypeOf<ConfigContent<T>> : TypeOfOwned<T, Shape::Content> {};

// There is no `table` here, because the class of the record is known only from the value when
// writing and from the code in the bytes when reading. The family maps both to a class, which then
// provides its table.
template <class Base> struct TypeOf<Poly<Base>> {
    static constexpr ValueType value{.make = MakeValue<RecordHolder>,
                                     .shape = Shape::Poly,
                                     .wireType = WireType::AbstractStruct,
                                     .write = WritePoly,
                                     .read = ReadPoly,
                                     .family = FamilyOf<Base>};
};

// `table` is that of the row pointed to. The codec needs it to find the key, since the key is
// saved in place of the row and in the format of the key's own type.
template <class Row> struct TypeOf<ConfigPtr<Row>> {
    static constexpr ValueType value{.make = MakeValue<ConfigPtrBase>,
                                     .shape = Shape::ConfigPtr,
                                     .write = WriteConfigPtr,
                                     .read = ReadConfigPtr,
                                     .table = TableOf<Row>};
};

// Unlike a `ConfigPtr`, this keeps the key as text next to the row, so it can be read and written
// again without a resolver.
template <class Row> struct TypeOf<ConfigRef<Row>> {
    static constexpr ValueType value{.make = MakeValue<ConfigRefBase>,
                                     .shape = Shape::ConfigRef,
                                     .wireType = WireType::String,
                                     .generic = "ConfigRef",
                                     .write = WriteConfigRef,
                                     .read = ReadConfigRef,
                                     .table = TableOf<Row>};
};

template <class T> struct TypeOf<std::optional<T>> {
    using Optional = std::optional<T>;
    // An optional is presented as a sequence of at most one item, so generic code can visit its
    // content in the same way as that of a list.
    static constexpr ValueType value{
        .make = MakeValue<Optional>,
        .shape = Shape::Optional,
        .generic = "Nullable",
        .write = WriteOptional,
        .read = ReadOptional,
        .first = kTypeOf<T>,
        .parts =
            [](const void* value) {
                // `WriteOptional` decides by the pointer alone whether a value is present, so an
                // empty optional must not yield an address. `add` uses `emplace`, so a value is
                // read into a new T and nothing of an earlier one remains.
                const auto& optional = *static_cast<const Optional*>(value);
                return optional ? Parts{&*optional, 1} : Parts{};
            },
        .reset = [](void* value, std::ptrdiff_t) { static_cast<Optional*>(value)->reset(); },
        .add = [](void* value) -> void* { return &static_cast<Optional*>(value)->emplace(); }};
};

// Access to a collection as raw memory. The writers start at `first` and step by `stride`, so the
// elements must lie one after another from `begin()`, without gaps or wrapping.
template <class Collection> struct PartsOf {
    static Parts Get(const void* value) {
        const auto& all = *static_cast<const Collection*>(value);
        // Null and empty are different values in the bytes, so they must give different counts. An
        // empty collection has no first element to dereference, hence the null pointer with a size
        // of 0.
        return all.IsNull() ? Parts{} : Parts{all.IsEmpty() ? nullptr : &*all.begin(), all.Size()};
    }
    // The readers pass -1 for a null collection and otherwise the number of elements to reserve,
    // which may be less than the number that follows.
    static void Reset(void* value, std::ptrdiff_t room) { static_cast<Collection*>(value)->Reinitialize(room); }
};

// For collections in which an element can be created first and filled afterwards. `add` appends an
// element and returns its address, and the item's reader writes straight into it, without a
// temporary copy.
template <class Collection, class T, const char* name> struct TypeOfItems {
    static constexpr ValueType value{
        .make = MakeValue<Collection>,
        .shape = Shape::List,
        .wireType = WireType::ValueCollection,
        .stride = sizeof(T),
        .generic = name,
        .write = WriteCollection,
        .read = ReadCollection,
        .first = kTypeOf<T>,
        .parts = PartsOf<Collection>::Get,
        .reset = PartsOf<Collection>::Reset,
        .add = [](void* value) -> void* { return &static_cast<Collection*>(value)->AddNew(); }};
};
// Named arrays are needed because C++ does not accept a string literal as a template argument.
inline constexpr char kList[] = "List", kQueue[] = "Queue";
template <class T> struct TypeOf<List<T>> : TypeOfItems<List<T>, T, kList> {};
template <class T> struct TypeOf<Queue<T>> : TypeOfItems<Queue<T>, T, kQueue> {};

// It has `addRead` instead of `add`: an element's place in a set depends on its value, so an
// unfilled element cannot be inserted and changed later.
template <class T> struct TypeOf<OrderedSet<T>> {
    static constexpr ValueType value{.make = MakeValue<OrderedSet<T>>,
                                     .shape = Shape::Set,
                                     .wireType = WireType::ValueCollection,
                                     .stride = sizeof(T),
                                     .generic = "OrderedSet",
                                     .write = WriteCollection,
                                     .read = ReadCollection,
                                     .first = kTypeOf<T>,
                                     .parts = PartsOf<OrderedSet<T>>::Get,
                                     .reset = PartsOf<OrderedSet<T>>::Reset,
                                     .addRead = [](Reader& reader, const ValueType& type, void* value) {
                                         // The item is read completely into a local variable
                                         // first. If the read throws, the set has not received a
                                         // partial item.
                                         T item{};
                                         type.first->read(reader, *type.first, &item);
                                         static_cast<OrderedSet<T>*>(value)->Add(std::move(item));
                                     }};
};

template <class K, class V> struct TypeOf<OrderedMap<K, V>> {
    using Map = OrderedMap<K, V>;
    // `secondOffset` is the size of K rounded up to the alignment of V, which is where V lies in a
    // struct that holds a K followed by a V. With a 4-byte key and a value aligned to 8, it is (4
    // + 7) / 8 * 8 = 8. `Map::Entry` must keep this layout, key first, or `WriteMap` reads the
    // value from the wrong place.
    static constexpr ValueType value{.make = MakeValue<Map>,
                                     .shape = Shape::Map,
                                     .wireType = WireType::KeyValueCollection,
                                     .stride = sizeof(typename Map::Entry),
                                     .secondOffset = (sizeof(K) + alignof(V) - 1) / alignof(V) * alignof(V),
                                     .generic = "OrderedMap",
                                     .write = WriteMap,
                                     .read = ReadMap,
                                     .first = kTypeOf<K>,
                                     .second = kTypeOf<V>,
                                     .parts = PartsOf<Map>::Get,
                                     .reset = PartsOf<Map>::Reset,
                                     .addRead = [](Reader& reader, const ValueType& type, void* value) {
                                         // The key comes first in the bytes and must be complete
                                         // before the map can create the entry that receives the
                                         // value.
                                         K key{};
                                         type.first->read(reader, *type.first, &key);
                                         auto& map = *static_cast<Map*>(value);
                                         // Checked before `map[key]`, which would return the
                                         // existing entry for a repeated key and let the second
                                         // value be read over the first.
                                         if (map.Contains(key)) reader.Fail("a map has the same key twice");
                                         type.second->read(reader, *type.second, &map[key]);
                                     }};
};

} // namespace vettle
