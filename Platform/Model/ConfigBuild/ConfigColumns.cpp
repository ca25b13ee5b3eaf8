#include "Platform/Model/ConfigBuild/ConfigColumns.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Records/Families.h"
#include "Platform/Values/Letters.h"

namespace vettle {

namespace {
constexpr int kLast = -1;

// Null if the family has several classes, since a column can't select one.
const CodedClass* OnlyClassOf(const ValueType& type) {
    const Family& family = type.family();
    return family.byCode.size() == 1 ? family.byCode.begin()->second : nullptr;
}

// The members that may follow a dot in a column's name; null if the value has no members.
const RecordTable* TableWithin(const ValueType& type) {
    switch (type.shape) {
    case Shape::Record:
    case Shape::Owned: return &type.table();
    case Shape::Optional: return TableWithin(*type.first);
    case Shape::Poly: return OnlyClassOf(type) ? &OnlyClassOf(type)->table() : nullptr;
    default: return nullptr;
    }
}

// The address of those members. Creates the record if it is null.
void* RecordWithin(const ValueType& type, void* value) {
    if (type.shape == Shape::Record) return value;
    if (type.shape == Shape::Poly) {
        auto& holder = *static_cast<RecordHolder*>(value);
        if (!holder) holder = OnlyClassOf(type)->make();
        const auto& record = *static_cast<const Polymorphic*>(HolderAccess::RecordIn(holder));
        return const_cast<void*>(OnlyClassOf(type)->find(record));
    }
    if (type.shape == Shape::Owned) {
        const auto& holder = *static_cast<RecordHolder*>(value);
        return holder ? HolderAccess::RecordIn(holder) : type.add(value);
    }
    const Parts parts = type.parts(value);
    return RecordWithin(*type.first, parts.count > 0 ? const_cast<void*>(parts.first) : type.add(value));
}

void* ElementIn(const ValueType& list, void* value, int number) {
    while (list.parts(value).count <= number) list.add(value);
    const Parts parts = list.parts(value);
    const std::ptrdiff_t index = number == kLast ? parts.count - 1 : number;
    return const_cast<char*>(static_cast<const char*>(parts.first)) + index * static_cast<std::ptrdiff_t>(list.stride);
}

template <class Steps> void* GetValueAddress(const Steps& steps, void* record) {
    void* value = record;
    const ValueType* type = nullptr;
    for (const auto& [member, element] : steps) {
        if (type) value = RecordWithin(*type, value);
        value = static_cast<char*>(value) + member->offset;
        type = member->type;
        if (!element) continue;
        value = ElementIn(*type, value, *element);
        type = type->first;
    }
    return value;
}

const MemberInfo* FindMember(const RecordTable& table, std::string_view name) {
    const auto found = std::ranges::find(table.members, name, &MemberInfo::name);
    return found == table.members.end() ? nullptr : &*found;
}

bool IsBlank(std::string_view cell) { return cell.find_first_not_of(" \t\r\n") == cell.npos; }
} // namespace

void ConfigColumns::Add(std::string_view name) {
    _columns.emplace_back();
    Column column;
    column.isKnown = true;
    const RecordTable* table = &_record;
    // A template of an event consists of its key and its content. The columns name the members of the content directly.
    if (const MemberInfo* content = FindMember(_record, "Content");
        content && !FindMember(_record, name.substr(0, name.find_first_of(".["))) && !IsBlank(name)) {
        column.steps.push_back({content, {}});
        table = TableWithin(*content->type);
    }
    for (std::string_view rest = name; !IsBlank(rest);) {
        const std::string_view part = rest.substr(0, rest.find('.'));
        rest.remove_prefix(std::min(part.size() + 1, rest.size()));
        const std::size_t bracket = std::min(part.find('['), part.size());
        const MemberInfo* member = table ? FindMember(*table, part.substr(0, bracket)) : nullptr;
        if (!member) throw ConfigParseError(Format("{0} has no column '{1}'", _record.name, name));
        column.steps.push_back({member, {}});
        const ValueType* type = member->type;
        if (bracket < part.size()) {
            int number = kLast;
            const std::string_view index = part.substr(bracket);
            const bool isNumber = index.size() > 2 && ParseText(kInt32, index.substr(1, index.size() - 2), &number);
            if (type->shape != Shape::List || (!isNumber && index != "[]") || number < kLast || number > 999)
                throw ConfigParseError(Format("'{0}' in column '{1}' is no list with that element", part, name));
            if (!isNumber)
                column.list =
                    FindOrAddList(std::string(name.substr(0, name.size() - rest.size())), column.steps, column.list);
            column.steps.back().element = number;
            type = type->first;
        }
        table = TableWithin(*type);
    }
    _columns.back() = std::move(column);
}

bool ConfigColumns::BelongsTo(std::size_t column, const MemberInfo& member) const {
    const auto& steps = _columns[column].steps;
    return !steps.empty() && steps.front().member == &member;
}

const ValueType& ConfigColumns::TypeOfCell(const Column& column) {
    const auto& [member, element] = column.steps.back();
    return element ? *member->type->first : *member->type;
}

bool ConfigColumns::NeedsValue(std::size_t column) const {
    if (_columns[column].steps.empty()) return false;
    const ValueType& type = TypeOfCell(_columns[column]);
    return type.shape == ValueType::Shape::Scalar && type.wireType != WireType::String;
}

int ConfigColumns::FindOrAddList(const std::string& path, const std::vector<Step>& steps, int outer) {
    const std::string name = path.substr(0, path.rfind(']') + 1);
    const auto found = std::ranges::find(_lists, name, &GrowingList::path);
    if (found != _lists.end()) return static_cast<int>(found - _lists.begin());
    if (outer >= 0) _lists[static_cast<std::size_t>(outer)].hasInner = true;
    _lists.push_back({name, steps, outer, false});
    return static_cast<int>(_lists.size()) - 1;
}

bool ConfigColumns::Contains(int outer, int list) const {
    while (list > outer) list = _lists[static_cast<std::size_t>(list)].outer;
    return list == outer;
}

void ConfigColumns::AddListElements(const SpreadsheetTable::Row& row, void* record, std::vector<Growth>& growth) const {
    for (int i = 0; i < std::ssize(_lists); ++i) {
        // Whether this row has cells for the list itself, and for lists inside it.
        bool hasOwn = false, hasInner = false;
        for (std::size_t c = 0; c < _columns.size(); ++c) {
            if (IsBlank(row.Cell(c))) continue;
            hasOwn |= _columns[c].list == i;
            hasInner |= _columns[c].list > i && Contains(i, _columns[c].list);
        }
        const GrowingList& list = _lists[static_cast<std::size_t>(i)];
        auto& [count, emptyRows] = growth[static_cast<std::size_t>(i)];
        if (hasOwn || (hasInner && count == 0)) {
            void* const value = GetValueAddress(list.steps, record);
            for (; emptyRows >= 0; --emptyRows, ++count) list.steps.back().member->type->add(value);
            emptyRows = 0;
            for (int inner = i + 1; inner < std::ssize(_lists); ++inner)
                if (Contains(i, inner)) growth[static_cast<std::size_t>(inner)] = {};
        } else if (!hasInner && count > 0 && !list.hasInner) {
            ++emptyRows;
        }
    }
}

void ConfigColumns::Read(std::span<const SpreadsheetTable::Row> rows, void* record, const OnError& onError) const {
    std::vector<Growth> growth(_lists.size());
    for (const SpreadsheetTable::Row& row : rows) {
        AddListElements(row, record, growth);
        for (std::size_t c = 0; c < std::max(_columns.size(), row.cells.size()); ++c) {
            // The member keeps its default.
            if (IsBlank(row.Cell(c)) || (c < _columns.size() && !_columns[c].isKnown)) continue;
            try {
                if (c >= _columns.size()) throw ConfigParseError("the cell stands outside the columns");
                ReadCell(c, row.Cell(c), record);
            } catch (const std::exception& error) {
                onError(row, c, error.what());
            }
        }
    }
}

void ConfigColumns::ReadCell(std::size_t column, std::string_view cell, void* record) const {
    const auto& steps = _columns[column].steps;
    if (steps.empty()) throw ConfigParseError("the column has no name");
    void* const value = GetValueAddress(steps, record);
    const ValueType& type = TypeOfCell(_columns[column]);
    if (&type == &kText) {
        *static_cast<Text*>(value) = Text(cell);
        return;
    }
    ConfigCellLexer lexer(cell);
    _parser.ParseInto(type, value, lexer);
    if (lexer.IsAtEnd()) return;
    const std::string_view rest = cell.substr(lexer.CurrentToken().offset);
    const bool isDecimal = rest.size() > 1 && rest[0] == ',' && IsDigit(rest[1]);
    throw ConfigParseError(Format("'{0}' is left over{1}", rest, isDecimal ? ": decimals stand behind a point" : ""));
}

} // namespace vettle
