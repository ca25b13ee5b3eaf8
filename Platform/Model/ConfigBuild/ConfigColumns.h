// Maps the columns of a table to the members of a record. A column is named after a member, or after nested members
// joined by dots. `Items[].Reward` adds one element in each row; `Cappings[0].Count` sets the element with that index.
#pragma once

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/Table.h"

namespace vettle {

class ConfigCellParser;

class ConfigColumns {
public:
    ConfigColumns(const RecordTable& record, const ConfigCellParser& parser) : _record(record), _parser(parser) {}

    // Adds the next column, counted from 0. Throws a `ConfigParseError` if the record has no such member; `Read` then
    // ignores the cells of the column. A column without a name must have no cells.
    void Add(std::string_view name);
    std::size_t Count() const { return _columns.size(); }
    bool BelongsTo(std::size_t column, const MemberInfo& member) const;
    // True for numbers, booleans and enums; texts, ids and lists may be empty.
    bool NeedsValue(std::size_t column) const;

    // Fills the record from its first row and the rows that continue it. Problems with cells are passed to `onError`.
    using OnError =
        std::function<void(const SpreadsheetTable::Row& row, std::size_t column, const std::string& message)>;
    void Read(std::span<const SpreadsheetTable::Row> rows, void* record, const OnError& onError) const;
    void ReadCell(std::size_t column, std::string_view cell, void* record) const;

private:
    struct Step {
        const MemberInfo* member = nullptr;
        std::optional<int> element; // the index of a list element, or `kLast`; none if the member is not a list
    };
    struct Column {
        std::vector<Step> steps; // empty if the column has no name
        bool isKnown = false;
        int list = -1; // index of the innermost growing list that the column belongs to; -1: none
    };
    struct GrowingList { // a list that gets one element from each row
        std::string path;
        std::vector<Step> steps;
        int outer = -1;
        bool hasInner = false;
    };
    struct Growth {
        int count = 0;
        // Number of rows without an element since the last one; they become empty elements if another element follows.
        int emptyRows = 0;
    };

    static const ValueType& TypeOfCell(const Column& column);
    int FindOrAddList(const std::string& path, const std::vector<Step>& steps, int outer);
    bool Contains(int outer, int list) const;
    void AddListElements(const SpreadsheetTable::Row& row, void* record, std::vector<Growth>& growth) const;

    const RecordTable& _record;
    const ConfigCellParser& _parser;
    std::vector<Column> _columns;
    std::vector<GrowingList> _lists; // outer lists come before inner ones
};

} // namespace vettle
