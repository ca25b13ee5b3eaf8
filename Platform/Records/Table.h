// Information about records at run time: one `RecordTable` for each record, and one `ValueType` for each C++ type of a
// member. Code that handles records of any type uses these.
#pragma once

#include "Platform/Records/Wire.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct Family;
struct RecordTable;

// The elements of a collection, or the content of an optional value. They are adjacent in memory.
struct Parts {
    const void* first = nullptr;
    std::ptrdiff_t count = -1; // -1 if the value is null
};

// Owns a value of any type.
using AnyValue = std::unique_ptr<void, void (*)(void* value)>;
template <class T> AnyValue MakeValue() {
    return {new T(), [](void* value) { delete static_cast<T*>(value); }};
}

struct ValueType {
    enum class Shape : std::uint8_t {
        Scalar,
        Record,
        Owned,
        Content,
        Poly,
        Optional,
        List,
        Set,
        Map,
        ConfigPtr,
        ConfigRef
    };
    using Write = void (*)(Writer&, const ValueType&, const void* value);
    using Read = void (*)(Reader&, const ValueType&, void* value);

    AnyValue (*make)() = nullptr;
    Shape shape = Shape::Scalar;
    // `Invalid` if it must be derived from the key of `table` or from `first`
    WireType wireType = WireType::Invalid;
    std::uint32_t stride = 0;                         // bytes from one element of a collection to the next
    std::uint32_t secondOffset = 0;                   // offset of the value in an entry of a map
    std::string (*name)() = nullptr;                  // for scalars and ids
    const EnumNames& (*names)() = nullptr;            // for enums
    std::string (*text)(const void* value) = nullptr; // `text` and `parse` convert scalars and ids
    bool (*parse)(std::string_view text, void* value) = nullptr;
    const char* generic = nullptr; // name of a collection type, such as "List"

    Write write = nullptr;
    Read read = nullptr;
    const ValueType* first = nullptr;  // type of the elements or keys
    const ValueType* second = nullptr; // type of a map's values
    const RecordTable& (*table)() = nullptr;
    const Family& (*family)() = nullptr;
    const Family* listedFamily = nullptr; // for a base that has no C++ class

    Parts (*parts)(const void* value) = nullptr;
    // With -1 as `room`, the value becomes null, otherwise empty.
    void (*reset)(void* value, std::ptrdiff_t room) = nullptr;
    void* (*add)(void* value) = nullptr; // adds an element and returns its address
    // For sets and maps, where an element's position depends on its key.
    void (*addRead)(Reader&, const ValueType&, void* value) = nullptr;

    const Family& GetFamily() const { return listedFamily ? *listedFamily : family(); }
    WireType Wire() const { return wireType != WireType::Invalid ? wireType : DerivedWire(); }

private:
    WireType DerivedWire() const;
};

std::string NameOf(const ValueType& type); // for errors
std::string NameOf(const std::type_info& type);
std::string CleanTypeName(std::string_view signature);        // without the namespace; a dot separates nested types
std::string TextOf(const ValueType& type, const void* value); // for scalars, and for keys that consist of scalars
// Sets a scalar, an enum or an id from its text. Returns false if the text is not valid.
bool ParseText(const ValueType& type, std::string_view text, void* value);

struct MemberInfo {
    static constexpr int kDefaultLimit = 16'384;

    int tag;
    std::string_view name; // the name in saved data
    const ValueType* type;
    std::ptrdiff_t offset;
    std::string declaredBy = {}; // the record or base that declares it

    int flags = NoFlags;
    int limit = kDefaultLimit; // maximum number of elements
    int removedInVersion = 0;  // the first version without this member; 0 if it still exists
    bool isNullOnFailure = false;

    MemberInfo& Flags(MemberFlags given) { return flags = given, *this; }
    MemberInfo& Limit(int most) { return limit = most, *this; }
    MemberInfo& BeforeVersion(int version) { return removedInVersion = version, *this; }
    // Sets the record that errors name as the owner of this member. Write a generic one as "BackendActivableSet`3".
    MemberInfo& DeclaredBy(std::string_view base) { return declaredBy = base, *this; }
    // The member becomes null if it can't be read. For other members, the whole record fails.
    MemberInfo& NullOnFailure() { return isNullOnFailure = true, *this; }

    std::string FullName() const; // for errors
    bool IsIncludedIn(Purpose purpose) const { return (flags & static_cast<int>(purpose)) == 0; }
    bool ExistsIn(const std::optional<int>& version) const {
        return removedInVersion == 0 || !version || (*version >= 0 && *version < removedInVersion);
    }
};

struct RecordTable {
    // Reads a key and finds its row of the configuration. Returns null if the key is null.
    using FindRow = const void* (*)(Reader&, const RecordTable&);

    RecordTable(std::string name, std::type_index type, void (*describe)(RecordTable&));
    RecordTable(RecordTable&&) = delete;

    std::string name;
    std::type_index type;
    int code = 0;
    std::vector<MemberInfo> members;                               // sorted by tag
    std::vector<std::pair<std::type_index, std::ptrdiff_t>> bases; // the described bases and their offsets
    std::ptrdiff_t keyOffset = -1;
    FindRow findRow = nullptr;
    std::vector<const ValueType*> rowForms; // all types that refer to this row of the configuration or contain it
    AnyValue (*make)() = nullptr;           // creates a record; null for an abstract one
    bool countsDepth = false;
    std::vector<std::function<void(void* record, Reader&)>> afterRead; // the steps of the base come first

    enum class References : std::uint8_t { Unknown, None, Some };
    // Whether it holds references to rows, at any depth.
    mutable std::atomic<References> references = References::Unknown;

    const MemberInfo* Find(int tag) const;
    const MemberInfo* Find(std::string_view name) const;
    const MemberInfo& Key() const;
};

inline void Expect(const Reader& reader, WireType found, const ValueType& type) {
    if (found != type.Wire()) [[unlikely]]
        reader.FailType(found, type);
}
void WriteMembers(Writer& writer, const RecordTable& table, const void* record);
void ReadInto(Reader& reader, const ValueType& type, void* value); // replaces the old value completely
void ReadMembers(Reader& reader, const RecordTable& table, void* record);

// Gives access to the record inside an `Owned` or `Poly` of any type.
struct HolderAccess {
    static void* RecordIn(const RecordHolder& holder) { return holder.IsNull() ? nullptr : holder.Record(); }
    template <class T> static void* Renew(void* holder) {
        return &static_cast<RecordHolder*>(holder)->template Hold<T, T>();
    }
};

} // namespace vettle
