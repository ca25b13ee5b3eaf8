// Where the cells of a table belong in a record. A column is named after a member, or after members with dots between
// them. `Items[].Reward` takes one element from each row; `Cappings[0].Count` belongs to the element with that number.
#pragma once

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/Table.h"

namespace vettle {

class ConfigCellParser;

class ConfigColumns {
public:
    ConfigColumns(const RecordTable& record, const ConfigCellParser& parser) : _record(record), _parser(parser) {}

    // Columns are counted from 0. Throws a `ConfigParseError` if the record has no such member; the column's cells are
    // then passed over. Below a blank name there must be blank cells.
    void Add(std::string_view name);
    std::size_t Count() const { return _columns.size(); }
    bool BelongsTo(std::size_t column, const MemberInfo& member) const;
    bool NeedsValue(std::size_t column) const; // a number or a word of a few; texts, ids and lists may be empty

    // Fills the record from its first row and those that continue it. What is wrong with a cell goes to `onError`.
    using OnError =
        std::function<void(const SpreadsheetTable::Row& row, std::size_t column, const std::string& message)>;
    void Read(std::span<const SpreadsheetTable::Row> rows, void* record, const OnError& onError) const;
    void ReadCell(std::size_t column, std::string_view cell, void* record) const;

private:
    struct Step {
        const MemberInfo* member = nullptr;
        std::optional<int> element; // of a list: its number, or the last one
    };
    struct Column {
        std::vector<Step> steps; // none under a blank name
        bool isKnown = false;
        int list = -1; // the innermost growing one that it belongs to
    };
    struct GrowingList { // takes one element a row
        std::string path;
        std::vector<Step> steps;
        int outer = -1;
        bool hasInner = false;
    };
    struct Growth {
        int count = 0;
        int gap = 0; // rows without an element since the last one: they leave empty elements if another follows
    };

    static const ValueType& TypeOfCell(const Column& column);
    int FindOrAddList(const std::string& path, const std::vector<Step>& steps, int outer);
    bool Contains(int outer, int list) const;
    void BeginElements(const SpreadsheetTable::Row& row, void* record, std::vector<Growth>& growth) const;

    const RecordTable& _record;
    const ConfigCellParser& _parser;
    std::vector<Column> _columns;
    std::vector<GrowingList> _lists; // outer ones before inner ones
};

} // namespace vettle
