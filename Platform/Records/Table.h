// What is known of records at run time: one table for each record, one `ValueType` for each C++ type of a member.
// Everything that handles records of any type walks these.
#pragma once

#include "Platform/Records/Wire.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct Family;
struct RecordTable;

// The parts of a collection, an optional value or a record that may be null. They stand side by side in memory.
struct Parts {
    const void* first = nullptr;
    std::ptrdiff_t count = -1; // -1 is null
};

// A value of any type, which deletes itself.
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
    WireType wireType = WireType::Invalid;            // `Invalid` if it follows from the key of `table` or from `first`
    std::uint32_t stride = 0;                         // from one part of a collection to the next
    std::uint32_t secondOffset = 0;                   // of a map's value in its entry
    std::string (*name)() = nullptr;                  // of scalars and ids
    const EnumNames& (*names)() = nullptr;            // of enums
    std::string (*text)(const void* value) = nullptr; // of scalars and ids, and the way back
    bool (*parse)(std::string_view text, void* value) = nullptr;
    const char* generic = nullptr; // of collections, like "List"

    Write write = nullptr;
    Read read = nullptr;
    const ValueType* first = nullptr;  // of elements and keys
    const ValueType* second = nullptr; // of a map's values
    const RecordTable& (*table)() = nullptr;
    const Family& (*family)() = nullptr;
    const Family* listedFamily = nullptr; // of a base that no C++ class stands for

    Parts (*parts)(const void* value) = nullptr;
    void (*reset)(void* value, std::ptrdiff_t room) = nullptr;         // null for -1, otherwise empty
    void* (*add)(void* value) = nullptr;                               // a fresh part, and where it stands
    void (*addRead)(Reader&, const ValueType&, void* value) = nullptr; // for parts that depend on their key

    const Family& Admitted() const { return listedFamily ? *listedFamily : family(); }
    WireType Wire() const { return wireType != WireType::Invalid ? wireType : DerivedWire(); }

private:
    WireType DerivedWire() const;
};

std::string NameOf(const ValueType& type); // as errors show it
std::string NameOf(const std::type_info& type);
std::string CleanTypeName(std::string_view signature);        // without namespace, nested types by a dot
std::string TextOf(const ValueType& type, const void* value); // of scalars, and of the keys made of them
// Sets a scalar, an enum or an id from its whole text. False if the text is none.
bool ParseText(const ValueType& type, std::string_view text, void* value);

struct MemberInfo {
    static constexpr int kDefaultLimit = 16'384;

    int tag;
    std::string_view name; // the registered one
    const ValueType* type;
    std::ptrdiff_t offset;
    std::string declaredBy = {}; // the record that names it, which may be a base

    int flags = NoFlags;
    int limit = kDefaultLimit; // of elements
    int versionEnd = 0;        // the first version without it; 0 if it still exists
    bool isNullOnFailure = false;

    MemberInfo& Flags(MemberFlags given) { return flags = given, *this; }
    MemberInfo& Limit(int most) { return limit = most, *this; }
    MemberInfo& BeforeVersion(int version) { return versionEnd = version, *this; }
    // A member that a class holds for its base, or a base under another name. A generic one reads
    // "BackendActivableSet`3".
    MemberInfo& DeclaredBy(std::string_view base) { return declaredBy = base, *this; }
    // Becomes null if it can't be read. No other member recovers.
    MemberInfo& NullOnFailure() { return isNullOnFailure = true, *this; }

    std::string FullName() const; // as errors show it
    bool TakesPart(Purpose purpose) const { return (flags & static_cast<int>(purpose)) == 0; }
    bool ExistsIn(const std::optional<int>& version) const {
        return versionEnd == 0 || !version || (*version >= 0 && *version < versionEnd);
    }
};

struct RecordTable {
    // Finds the row of a configuration whose key comes next. Null if the key is.
    using FindRow = const void* (*)(Reader&, const RecordTable&);

    RecordTable(std::string name, std::type_index type, void (*describe)(RecordTable&));
    RecordTable(RecordTable&&) = delete;

    std::string name;
    std::type_index type;
    int code = 0;
    std::vector<MemberInfo> members;                               // by tag
    std::vector<std::pair<std::type_index, std::ptrdiff_t>> bases; // those that are described, and where they begin
    std::ptrdiff_t keyOffset = -1;
    FindRow findRow = nullptr;
    std::vector<const ValueType*> rowForms; // under which a row of the configuration travels
    AnyValue (*make)() = nullptr;           // a fresh record; null for an abstract one
    bool countsDepth = false;
    std::vector<std::function<void(void* record, Reader&)>> afterRead; // the base's steps first

    enum class References : std::uint8_t { Unknown, None, Some };
    mutable std::atomic<References> references = References::Unknown; // to config rows, at any depth

    const MemberInfo* Find(int tag) const;
    const MemberInfo* Find(std::string_view name) const;
    const MemberInfo& Key() const;
};

inline void Expect(const Reader& reader, WireType found, const ValueType& type) {
    if (found != type.Wire()) [[unlikely]]
        reader.FailType(found, type);
}
void WriteMembers(Writer& writer, const RecordTable& table, const void* record);
void ReadOver(Reader& reader, const ValueType& type, void* value); // nothing remains of what the value was
void ReadMembers(Reader& reader, const RecordTable& table, void* record);

// Reaches into holders, whatever their type.
struct HolderAccess {
    static void* RecordIn(const RecordHolder& holder) { return holder.IsNull() ? nullptr : holder.Record(); }
    template <class T> static void* Renew(void* holder) {
        return &static_cast<RecordHolder*>(holder)->template Hold<T, T>();
    }
};

} // namespace vettle
