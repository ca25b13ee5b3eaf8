// References from records to rows of the configuration. For `ConfigPtr` and `ConfigRef`, the bytes hold only the row's
// key; for `ConfigContent`, they hold the whole row.
#pragma once

#include "Platform/Values/Owned.h"
#include "Platform/Values/StringId.h"

namespace vettle {

// The key of a row of any type.
struct ConfigKey {
    std::string_view text;       // if the key is a string id
    const void* value = nullptr; // the address of a key of any other type

    template <class Key> Key As() const {
        if constexpr (std::derived_from<Key, StringIdBase>)
            return Key(text);
        else
            return *static_cast<const Key*>(value);
    }
};

// Finds rows of the loaded configuration while records are read.
class ConfigResolver {
public:
    virtual ~ConfigResolver() = default;
    // Returns a pointer to exactly the type `row`, or null if there is no such row.
    virtual const void* FindRow(std::type_index row, const ConfigKey& key) const = 0;
};

[[noreturn]] void ThrowNoRow(); // for a null or unresolved reference

class ConfigPtrBase {
public:
    ConfigPtrBase() = default;
    explicit ConfigPtrBase(const void* row) : _row(row) {}

    bool IsNull() const { return !_row; }
    explicit operator bool() const { return _row; }
    const void* Address() const { return _row; }
    bool operator==(const ConfigPtrBase&) const = default;

protected:
    const void* Row() const {
        if (!_row) ThrowNoRow();
        return _row;
    }

private:
    const void* _row = nullptr;
};

// A reference that is resolved while the record is read, so the configuration must be loaded before.
template <class T> class ConfigPtr : public ConfigPtrBase {
public:
    ConfigPtr() = default;
    ConfigPtr(const T* row) : ConfigPtrBase(row) {}

    const T* Get() const { return static_cast<const T*>(Address()); }
    const T& operator*() const { return *static_cast<const T*>(Row()); }
    const T* operator->() const { return &**this; }
};

class ConfigRefBase : public ConfigPtrBase {
public:
    ConfigRefBase() = default;
    explicit ConfigRefBase(Text key, const void* row = nullptr) : ConfigPtrBase(row), _key(std::move(key)) {}

    bool IsNull() const { return _key.IsNull(); }
    bool IsResolved() const { return Address(); }
    explicit operator bool() const { return !IsNull(); }
    const Text& Key() const { return _key; }
    bool operator==(const ConfigRefBase& other) const { return _key == other._key; }

private:
    Text _key;
};

// A reference by string key. Rows refer to each other in this way, since their references can be resolved only after
// all tables are loaded.
template <class T> class ConfigRef : public ConfigRefBase {
public:
    ConfigRef() = default;
    ConfigRef(std::nullptr_t) {}
    template <std::convertible_to<Text> Key> explicit ConfigRef(Key&& key)
        : ConfigRefBase(Text(std::forward<Key>(key))) {}
    explicit ConfigRef(const StringIdBase& key) : ConfigRefBase(key.AsText()) {}
    ConfigRef(Text key, const T* row) : ConfigRefBase(std::move(key), row) {} // already resolved

    const T* Get() const { return static_cast<const T*>(Address()); } // null unless it is resolved
    const T& operator*() const { return *static_cast<const T*>(Row()); }
    const T* operator->() const { return &**this; }
};

// A complete row, which is read and written with all its members.
template <class Row> class ConfigContent : public Owned<Row> {
public:
    using Owned<Row>::Owned;
};

} // namespace vettle
