/*
 * Builds an index of types and records by canonical name, starting from the configuration rows,
 * roots and coded classes and following each type to its parts, its table and the members of that
 * table. Bases that exist only in the type list come last, once the C++ types can be found.
 * Lookups and the hash then use the finished maps.
 */
#include "Platform/Records/TypeTable.h"

namespace vettle {

namespace {
// Alternative type names in lists, with the names that errors use.
constexpr std::pair<std::string_view, std::string_view> kTypeAliases[]{
    {"int", "Int32"},     {"long", "Int64"}, {"bool", "Boolean"},       {"float", "Single"},
    {"string", "String"}, {"byte", "Byte"},  {"IReadOnlyList", "List"}, {"ClientSlot", "ClientSlotGame"}};

} // namespace

// Copies the name word by word, replaces aliases, and wraps the element type when it meets an
// array suffix. For "int[]", `full` is "Int32" at the bracket, the scan goes back to 0, and the
// result is "List<Int32>". For "List<int>[]", `depth` carries the scan past the inner brackets,
// which gives "List<List<Int32>>".
std::string CanonicalName(std::string_view name) {
    std::string full;
    while (!name.empty()) {
        const std::size_t end = std::min(name.find_first_of("<>,["), name.size());
        const std::string_view word = name.substr(0, end);
        const auto found = std::ranges::find(kTypeAliases, word, &std::pair<std::string_view, std::string_view>::first);
        full += found == std::end(kTypeAliases) ? word : found->second;
        if (end == name.size()) break;
        if (name[end] == '[') {
            int depth = 0; // finds the start of the element type
            std::size_t start = full.size();
            while (start > 0 && (depth > 0 || (full[start - 1] != ',' && full[start - 1] != '<'))) {
                --start;
                depth += (full[start] == '>') - (full[start] == '<');
            }
            full.insert(start, "List<");
            full += '>';
            // Skips both characters of "[]".
            name.remove_prefix(end + 2);
        } else {
            full += name[end];
            name.remove_prefix(end + 1);
        }
    }
    return full;
}

TypeTable::TypeTable(std::span<const ClassesOfFeature> classes, std::span<const ValueType* const> roots,
                     std::span<const RecordTable* const> rows, std::span<const ListedType> list) {
    for (const RecordTable* row : rows) Add(*row);
    for (const ValueType* root : roots) Add(*root);
    for (const ClassesOfFeature& feature : classes)
        for (const CodedClass& coded : feature) Add(*coded.type);
    AddListedBases(classes, list);
}

// The list has bases without a C++ class. Their families consist of the classes that name them as a base in the list.
void TypeTable::AddListedBases(std::span<const ClassesOfFeature> classes, std::span<const ListedType> list) {
    std::map<std::string, std::set<std::string>> namedBy;
    for (const ListedType& type : list) {
        // Adds the base even if no class names it.
        if (type.wire == static_cast<int>(WireType::AbstractStruct)) namedBy[type.name];
        for (const std::string& base : type.bases) namedBy[base].insert(type.name);
    }
    for (const auto& [name, admitted] : namedBy) {
        if (Find(name)) continue;
        const ValueType* const only = admitted.size() == 1 ? Find(*admitted.begin()) : nullptr;
        if (only && only->shape == Shape::ConfigPtr) { // a base of a row, which is saved as the row's key too
            _types.emplace(CanonicalName(name), only);
            continue;
        }
        // `_types` keeps pointers to these elements. A deque does not move its elements when it
        // grows at the end, whereas a vector could leave the pointers dangling.
        Family& family = _listedFamilies.emplace_back(name, classes, admitted);
        ValueType& base = _listedBases.emplace_back(*kTypeOf<Poly<Polymorphic>>);
        base.listedFamily = &family;
        _types.emplace(CanonicalName(name), &base);
    }
}

// A name that is already present ends the recursion, so types that contain each other are visited
// once. A whole row is not entered by name, but its parts are still followed, and the check in the
// record overload ends that path.
void TypeTable::Add(const ValueType& type) {
    const bool isWholeRow =
        // The row's name belongs to its reference form, which is saved as the key.
        type.shape == Shape::Owned && type.table().keyOffset >= 0;
    if (!isWholeRow && !_types.emplace(CanonicalName(NameOf(type)), &type).second) return;
    if (type.first) Add(*type.first);
    if (type.second) Add(*type.second);
    if (type.table) Add(type.table());
}

void TypeTable::Add(const RecordTable& record) {
    // The record is entered before its members are visited. Otherwise a record that contains
    // itself would recurse without end.
    if (!_records.emplace(CanonicalName(record.name), &record).second) return;
    for (const MemberInfo& member : record.members) Add(*member.type);
    for (const ValueType* form : record.rowForms) Add(*form);
}

const ValueType* TypeTable::Find(std::string_view name) const {
    const auto found = _types.find(CanonicalName(name));
    return found == _types.end() ? nullptr : found->second;
}

// The maps are sorted by name, so the order of registration does not matter, but the order of
// members within a record does.
std::uint32_t TypeTable::Hash() const {
    std::uint32_t hash = 2166136261;
    const auto mix = [&](std::string_view text) {
        for (const char c : text) hash = (hash ^ static_cast<std::uint8_t>(c)) * 16777619;
        // Marks the end of each text, so that "ab" and "c" do not give the same sequence of steps
        // as "a" and "bc".
        hash *= 16777619;
    };
    for (const auto& [name, type] : _types) mix(Format("{0}:{1}", name, type->Wire()));
    for (const auto& [name, record] : _records) {
        mix(Format("{0}={1}", name, record->code));
        for (const MemberInfo& member : record->members)
            mix(Format("{0} {1} {2} {3}", member.tag, member.name, NameOf(*member.type), member.flags));
    }
    return hash;
}

} // namespace vettle
