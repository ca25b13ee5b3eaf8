// Rows of the configuration as records hold them. Bytes hold the key of a `ConfigPtr` and a `ConfigRef`, but all
// members of a `ConfigContent`.
#pragma once

#include "Platform/Values/Owned.h"
#include "Platform/Values/StringId.h"

namespace vettle {

// The key of a row, whatever its type.
struct ConfigKey {
    std::string_view text;       // of a string id
    const void* value = nullptr; // of any other key: where it stands

    template <class Key> Key As() const {
        if constexpr (std::derived_from<Key, StringIdBase>)
            return Key(text);
        else
            return *static_cast<const Key*>(value);
    }
};

// The loaded configuration, as reading needs it.
class ConfigResolver {
public:
    virtual ~ConfigResolver() = default;
    // The row with that key, as a pointer to the very type that is asked for; null if there is none.
    virtual const void* FindRow(std::type_index row, const ConfigKey& key) const = 0;
};

[[noreturn]] void ThrowNoRow(); // a null row is used, or one that is not resolved yet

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

// A row that is looked up while the record is read: the configuration must stand before.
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

// A row by its string key. Rows hold these among themselves, since they are resolved when all tables have been read.
template <class T> class ConfigRef : public ConfigRefBase {
public:
    ConfigRef() = default;
    ConfigRef(std::nullptr_t) {}
    template <std::convertible_to<Text> Key> explicit ConfigRef(Key&& key)
        : ConfigRefBase(Text(std::forward<Key>(key))) {}
    explicit ConfigRef(const StringIdBase& key) : ConfigRefBase(key.AsText()) {}
    ConfigRef(Text key, const T* row) : ConfigRefBase(std::move(key), row) {} // found already

    const T* Get() const { return static_cast<const T*>(Address()); } // null unless it is resolved
    const T& operator*() const { return *static_cast<const T*>(Row()); }
    const T* operator->() const { return &**this; }
};

// The whole row.
template <class Row> class ConfigContent : public Owned<Row> {
public:
    using Owned<Row>::Owned;
};

} // namespace vettle
