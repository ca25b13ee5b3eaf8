#include "Platform/Records/Compare.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Records/Json.h"

namespace vettle {

namespace {
std::string Show(const ValueType& type, const void* value) {
    std::string text = WriteJson(type, value);
    return text.size() <= 80 ? text : text.substr(0, 80) + "...";
}

class Comparison {
public:
    explicit Comparison(const Pass& pass) : _pass(pass) {}

    // Returns the path of the innermost difference with both values; empty if the two have the same bytes.
    std::string Find(const ValueType& type, const void* a, const void* b) const {
        if (WriteValue(type, a, _pass) == WriteValue(type, b, _pass)) return {};
        const std::string inside = FindInside(type, a, b);
        return inside.empty() ? ": " + Show(type, a) + ", " + Show(type, b) : inside;
    }

private:
    std::string FindInside(const ValueType& type, const void* a, const void* b) const {
        switch (type.shape) {
        case Shape::Record: return FindInMembers(type.table(), a, b);
        case Shape::Owned:
        case Shape::Content: return FindInMembers(type.table(), RecordIn(a), RecordIn(b));
        case Shape::Poly: return FindInClass(type.GetFamily(), RecordIn(a), RecordIn(b));
        case Shape::List:
        case Shape::Set:
        case Shape::Map: return FindInParts(type, type.parts(a), type.parts(b));
        default: return {};
        }
    }

    static const void* RecordIn(const void* holder) {
        return HolderAccess::RecordIn(*static_cast<const RecordHolder*>(holder));
    }

    std::string FindInMembers(const RecordTable& table, const void* a, const void* b) const {
        if (!a || !b) return {};
        for (const MemberInfo& member : table.members) {
            if (!member.IsIncludedIn(_pass.purpose) || !member.ExistsIn(_pass.version)) continue;
            const std::string found = Find(*member.type, static_cast<const char*>(a) + member.offset,
                                           static_cast<const char*>(b) + member.offset);
            if (!found.empty()) return "." + std::string(member.name) + found;
        }
        return {};
    }

    std::string FindInClass(const Family& family, const void* a, const void* b) const {
        if (!a || !b) return {};
        const auto& first = *static_cast<const Polymorphic*>(a);
        const auto& second = *static_cast<const Polymorphic*>(b);
        const CodedClass* const coded = family.ClassOf(first);
        if (!coded || coded != family.ClassOf(second)) return {};
        return FindInMembers(coded->table(), coded->find(first), coded->find(second));
    }

    std::string FindInParts(const ValueType& type, const Parts& a, const Parts& b) const {
        const auto at = [&](const Parts& parts, std::ptrdiff_t i) {
            return static_cast<const char*>(parts.first) + i * type.stride;
        };
        for (std::ptrdiff_t i = 0; i < std::min(a.count, b.count); ++i) {
            std::string found = Find(*type.first, at(a, i), at(b, i));
            if (found.empty() && type.second)
                found = Find(*type.second, at(a, i) + type.secondOffset, at(b, i) + type.secondOffset);
            if (!found.empty()) return Format("[{0}]{1}", i, found);
        }
        return {};
    }

    const Pass& _pass;
};
} // namespace

std::string FindDifference(const ValueType& type, const void* a, const void* b, const Pass& pass) {
    const std::string found = Comparison(pass).Find(type, a, b);
    return found.starts_with('.') ? found.substr(1) : found;
}

} // namespace vettle
