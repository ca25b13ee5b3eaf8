#include "Tests/SharedCode/SenselessValues.h"

#include "Platform/Records/Families.h"

namespace vettle {

using Json = nlohmann::json;
constexpr int kMaxDepth = 4;

Json SenselessValues::MakeScalar(const ValueType& type) {
    if (&type == kTypeOf<bool>) return _random.NextInt(2) == 1;
    if (type.names) {
        const auto& entries = type.names().entries;
        return _random.NextInt(8) == 0 && !type.names().isClosed ? 99 : Any(entries).value;
    }
    if (type.wireType == WireType::String) {
        const int choice = _random.NextInt(10);
        return choice == 0 ? Json() : choice == 1 ? Json("") : choice == 2 ? Json("unknown") : Json(Any(_knownTexts));
    }
    if (&type == kTypeOf<ModelGuid>)
        return _random.NextInt(4) == 0 ? ToText(ModelGuid{}) : ToText(ModelGuid{1, std::uint64_t(_random.NextInt(8))});
    if (&type == kTypeOf<ByteArray>) return Json();
    static const std::vector<std::int64_t> wide{std::numeric_limits<std::int64_t>::min(), -1, 0, 1, 7,
                                                std::numeric_limits<std::int64_t>::max()};
    static const std::vector<int> numbers{std::numeric_limits<int>::min(), -1, 0, 0, 1, 1, 2, 3, 10, 1'000'000,
                                          std::numeric_limits<int>::max()};
    static const std::vector<int> small{0, 1, 2, 3, 100};
    if (&type == kTypeOf<std::int64_t>) return Any(wide);
    return type.wireType == WireType::VarInt && &type == kTypeOf<int> ? Any(numbers) : Any(small);
}

Json SenselessValues::MakeParts(const ValueType& type, int depth) {
    const int count = _random.NextInt(6) - 1;
    if (count < 0) return nullptr;
    Json parts = Json::array();
    for (int i = 0; i < count; ++i)
        parts.push_back(type.second ? Json{Make(*type.first, depth), Make(*type.second, depth)}
                                    : Make(*type.first, depth));
    return parts;
}

Json SenselessValues::MakeRecord(const RecordTable& table, int depth) {
    Json record = Json::object();
    for (const MemberInfo& member : table.members) record[std::string(member.name)] = Make(*member.type, depth + 1);
    return record;
}

Json SenselessValues::Make(const ValueType& type, int depth) {
    const bool isLeftOut = depth > kMaxDepth || _random.NextInt(8) == 0;
    switch (type.shape) {
    case ValueType::Shape::Scalar: return MakeScalar(type);
    case ValueType::Shape::Record: return MakeRecord(type.table(), depth);
    case ValueType::Shape::Owned:
    case ValueType::Shape::Content: return isLeftOut ? Json() : MakeRecord(type.table(), depth);
    case ValueType::Shape::Poly: {
        std::vector<const CodedClass*> classes;
        for (const auto& [code, coded] : type.GetFamily().byCode) classes.push_back(coded);
        if (isLeftOut || classes.empty()) return nullptr;
        const RecordTable& table = Any(classes)->table();
        Json record = MakeRecord(table, depth);
        record["$type"] = table.name;
        return record;
    }
    case ValueType::Shape::Optional: return isLeftOut ? Json() : Make(*type.first, depth);
    case ValueType::Shape::List:
    case ValueType::Shape::Set:
    case ValueType::Shape::Map: return depth > kMaxDepth ? Json() : MakeParts(type, depth + 1);
    case ValueType::Shape::ConfigPtr: return Make(*type.table().Key().type, depth);
    case ValueType::Shape::ConfigRef: return Any(_knownTexts);
    }
    return nullptr;
}

} // namespace vettle
