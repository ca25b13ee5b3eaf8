// A table of the configuration: rows in the order of their source, which can be found by key. It does not change after
// loading, so pointers to rows stay valid.
#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Hash.h"

namespace vettle {

struct RecordTable;
template <class T> const RecordTable& TableOf();

std::string KeyTextOf(const RecordTable& table, const void* row);

// The part that does not depend on the types of key and row.
class ConfigLibraryBase {
public:
    // Not inline: otherwise each file that includes this header would compile all virtual functions.
    virtual ~ConfigLibraryBase();

    virtual int Count() const = 0;
    virtual const RecordTable& RowTable() const = 0;
    virtual const void* RowAt(int position) const = 0;
    virtual const void* FindRow(const ConfigKey& key) const = 0; // null if there is none
    // Adds a row and lets `fill` set its members. Returns false and adds nothing if the key exists.
    virtual bool AddRow(const std::function<void(void* row)>& fill) = 0;

protected:
    static const void* KeyIn(const RecordTable& table, const void* row);
    [[noreturn]] void ThrowMissing(const std::string& key) const;

    PositionIndex _index;
};

template <class Key, class Row> class ConfigLibrary final : public ConfigLibraryBase {
public:
    ConfigLibrary() = default;
    ConfigLibrary(std::vector<Row> rows) {
        for (Row& row : rows) Add(std::move(row));
    }

    const Row* Find(const Key& key) const { // null if there is none
        const int position = _index.Find(HashOf(key), [&](std::size_t i) { return _keys[i] == key; });
        return position < 0 ? nullptr : &_rows[static_cast<std::size_t>(position)];
    }
    bool ContainsKey(const Key& key) const { return Find(key); }
    const Row& operator[](const Key& key) const { // throws if there is none
        const Row* row = Find(key);
        if (row) return *row;
        if constexpr (std::constructible_from<FormatArgument, const Key&>)
            ThrowMissing(Format("{0}", key));
        else
            ThrowMissing({});
    }

    const std::vector<Key>& Keys() const { return _keys; }
    const std::vector<Row>& Values() const { return _rows; }
    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }

    bool Add(Row row) { // returns false and adds nothing if the key exists
        const Key& key = *static_cast<const Key*>(KeyIn(RowTable(), &row));
        if (ContainsKey(key)) return false;
        _index.Append(HashOf(key));
        _keys.push_back(key);
        _rows.push_back(std::move(row));
        return true;
    }

    int Count() const override { return static_cast<int>(_rows.size()); }
    const RecordTable& RowTable() const override { return TableOf<Row>(); }
    const void* FindRow(const ConfigKey& key) const override { return Find(key.As<Key>()); }
    const void* RowAt(int position) const override { return &_rows[static_cast<std::size_t>(position)]; }
    bool AddRow(const std::function<void(void* row)>& fill) override {
        Row row;
        fill(&row);
        return Add(std::move(row));
    }

private:
    std::vector<Key> _keys;
    std::vector<Row> _rows;
};

} // namespace vettle
