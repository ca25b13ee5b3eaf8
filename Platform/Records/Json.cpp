#include "Platform/Records/Json.h"
#include "Platform/Records/Families.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/SuggestNames.h"

#include <nlohmann/json.hpp>

namespace vettle {

namespace {

// Members of a JSON object in their original order. The library's own ordered map copies all members whenever it grows.
template <class Key, class T, class, class> struct JsonMembers : std::vector<std::pair<Key, T>> {
    using key_type = Key;
    using mapped_type = T;
    using key_compare = std::equal_to<>;
    using std::vector<std::pair<Key, T>>::vector;

    auto find(std::string_view key) { return std::ranges::find(*this, key, &std::pair<Key, T>::first); }
    auto find(std::string_view key) const { return std::ranges::find(*this, key, &std::pair<Key, T>::first); }
    auto emplace(Key key, T value) {
        const auto place = find(key);
        const bool isNew = place == this->end();
        if (!isNew) return std::pair(place, isNew);
        this->emplace_back(std::move(key), std::move(value));
        return std::pair(std::prev(this->end()), isNew);
    }
    auto insert(std::pair<Key, T> member) { return emplace(std::move(member.first), std::move(member.second)); }
    T& operator[](Key key) { return emplace(std::move(key), T()).first->second; }
};
using Json = nlohmann::basic_json<JsonMembers>;

constexpr char kClass[] = "$type";

bool IsNumber(const ValueType& type) {
    return !type.names && type.wireType != WireType::String && type.wireType != WireType::Guid && type.parse;
}

Json Show(const ValueType& type, const void* value);

Json ShowMembers(const RecordTable& table, const void* record, Json shown = Json::object()) {
    for (const MemberInfo& member : table.members)
        shown[std::string(member.name)] = Show(*member.type, static_cast<const char*>(record) + member.offset);
    return shown;
}

Json ShowScalar(const ValueType& type, const void* value) {
    if (type.wireType == WireType::String || &type == &kBytes) { // both types begin with a `Text`
        const bool isNull = static_cast<const Text*>(value)->IsNull();
        return isNull ? Json() : Json(type.text(value));
    }
    const std::string text = TextOf(type, value);
    if (&type == &kBool) return text == "True";
    const Json number = IsNumber(type) ? Json::parse(text, nullptr, false) : Json(Json::value_t::discarded);
    return number.is_discarded() ? Json(text) : number; // infinity and NaN are not valid in JSON, so they become texts
}

Json ShowParts(const ValueType& type, const Parts& parts) {
    if (parts.count < 0) return nullptr;
    // Only keys that can be written as texts.
    const bool isObject = type.second && (type.first->parse || type.first->names);
    Json shown = isObject ? Json::object() : Json::array();
    const char* at = static_cast<const char*>(parts.first);
    for (std::ptrdiff_t i = 0; i < parts.count; ++i, at += type.stride) {
        if (isObject)
            shown[TextOf(*type.first, at)] = Show(*type.second, at + type.secondOffset);
        else if (type.second)
            shown.push_back({Show(*type.first, at), Show(*type.second, at + type.secondOffset)});
        else
            shown.push_back(Show(*type.first, at));
    }
    return shown;
}

Json Show(const ValueType& type, const void* value) {
    switch (type.shape) {
    case Shape::Scalar: return ShowScalar(type, value);
    case Shape::Record: return ShowMembers(type.table(), value);
    case Shape::Owned:
    case Shape::Content: {
        const void* const record = HolderAccess::RecordIn(*static_cast<const RecordHolder*>(value));
        return record ? ShowMembers(type.table(), record) : Json();
    }
    case Shape::Poly: {
        const void* const record = HolderAccess::RecordIn(*static_cast<const RecordHolder*>(value));
        if (!record) return nullptr;
        const auto& polymorphic = *static_cast<const Polymorphic*>(record);
        const CodedClass* const coded = type.GetFamily().ClassOf(polymorphic);
        if (!coded) return {{kClass, NameOf(typeid(polymorphic))}};
        return ShowMembers(coded->table(), coded->find(polymorphic), {{kClass, coded->table().name}});
    }
    case Shape::Optional: {
        const Parts parts = type.parts(value);
        return parts.first ? Show(*type.first, parts.first) : Json();
    }
    case Shape::List:
    case Shape::Set:
    case Shape::Map: return ShowParts(type, type.parts(value));
    case Shape::ConfigPtr: {
        const void* const row = static_cast<const ConfigPtrBase*>(value)->Address();
        const MemberInfo& key = type.table().Key();
        return row ? Show(*key.type, static_cast<const char*>(row) + key.offset) : Json();
    }
    case Shape::ConfigRef: return ShowScalar(kText, &static_cast<const ConfigRefBase*>(value)->Key());
    }
    return nullptr;
}

// Converts JSON into the bytes of the same record. They are then read like any others, with the same limits, checks and
// steps after reading.
class JsonWriter {
public:
    std::string Convert(const ValueType& type, const Json& json) {
        Write(type, json);
        return _bytes.Take();
    }

private:
    void Write(const ValueType& type, const Json& json) {
        switch (type.shape) {
        case Shape::Scalar: return WriteScalar(type, json);
        case Shape::Record: return WriteMembers(type.table(), json);
        case Shape::Owned:
        case Shape::Content: return WriteIfPresent(json, [&] { WriteMembers(type.table(), json); });
        case Shape::Poly: return WritePoly(type.GetFamily(), json);
        case Shape::Optional: return WriteIfPresent(json, [&] { Write(*type.first, json); });
        case Shape::List:
        case Shape::Set:
        case Shape::Map: return WriteParts(type, json);
        case Shape::ConfigPtr: return Write(*type.table().Key().type, json);
        case Shape::ConfigRef: return WriteScalar(kText, json);
        }
    }

    void WriteScalar(const ValueType& type, const Json& json) {
        if (type.wireType == WireType::String) {
            if (json.is_null()) return _bytes.Int(-1);
            Expect(json.is_string(), "a text");
            return _bytes.String(json.get_ref<const std::string&>());
        }
        if (&type == &kBytes) {
            const auto array =
                json.is_null() ? ByteArray() : ParseByteArray(json.is_string() ? json.get<std::string>() : "-");
            Expect(array.has_value(), "bytes");
            return type.write(_bytes, type, &*array);
        }
        alignas(16) std::byte value[16]{}; // enough for every other scalar
        if (json.is_null() && type.names && !type.names().isClosed)
            return type.write(_bytes, type, value); // the value 0: null means that nothing was chosen
        Expect(!json.is_structured() && !json.is_null(), NameOf(type));
        const std::string text = json.is_string() ? json.get<std::string>() : json.dump();
        if (type.names && json.is_number_integer())
            ParseText(kInt32, text, value);
        else if (!ParseText(type, text, value))
            Fail(NameOf(type) + (type.names ? SuggestNamesFromCode(text, NamesOf(type)) : ""));
        type.write(_bytes, type, value);
    }

    template <class Function> void WriteIfPresent(const Json& json, Function write) {
        _bytes.Byte(json.is_null() ? 0 : 2);
        if (!json.is_null()) write();
    }

    void WriteMembers(const RecordTable& table, const Json& json) {
        Expect(json.is_object(), table.name);
        for (const auto& [name, value] : json.items()) {
            if (name == kClass) continue;
            const Place place(*this, "." + name);
            const MemberInfo* const member = table.Find(std::string_view(name));
            if (!member) Fail("a member of " + table.name + SuggestNames(name, NamesOf(table)));
            _bytes.Header(member->type->Wire(), member->tag);
            Write(*member->type, value);
        }
        _bytes.Type(WireType::EndStruct);
    }

    void WritePoly(const Family& family, const Json& json) {
        if (json.is_null()) return _bytes.Int(0);
        Expect(json.is_object() && json.contains(kClass) && json[kClass].is_string(),
               family.name + " with its \"$type\"");
        const std::string name = json[kClass].get<std::string>();
        const auto found =
            std::ranges::find(family.byCode, name, [](const auto& coded) { return coded.second->table().name; });
        Expect(found != family.byCode.end(), "a class that " + family.name + " admits");
        _bytes.Int(found->first);
        WriteMembers(found->second->table(), json);
    }

    void WriteParts(const ValueType& type, const Json& json) {
        if (json.is_null()) return _bytes.Int(-1);
        const bool isMap = type.second;
        Expect(json.is_array() || (isMap && json.is_object()), NameOf(type));
        _bytes.Int(static_cast<std::int32_t>(json.size()));
        _bytes.Type(type.first->Wire());
        if (isMap) _bytes.Type(type.second->Wire());
        for (const auto& [key, value] : json.items()) {
            const Place place(*this, "[" + key + "]");
            if (!isMap) {
                Write(*type.first, value);
            } else if (json.is_object()) {
                WriteScalar(*type.first, IsNumber(*type.first) ? Json::parse(key, nullptr, false) : Json(key));
                Write(*type.second, value);
            } else {
                Expect(value.is_array() && value.size() == 2, "a key and a value");
                Write(*type.first, value[0]);
                Write(*type.second, value[1]);
            }
        }
    }

    void Expect(bool isTrue, const std::string& what) const {
        if (!isTrue) Fail(what);
    }
    [[noreturn]] void Fail(const std::string& what) const {
        std::string path = _place; // "rows[head].color" becomes "rows/head/color"
        std::erase(path, ']');
        std::ranges::replace_if(path, [](char letter) { return letter == '[' || letter == '.'; }, '/');
        if (path.starts_with('/')) path.erase(0, 1);
        throw JsonValueError(Format("{0}: expected {1}", _place.empty() ? "the value" : _place, what), path);
    }
    static std::vector<std::string> NamesOf(const ValueType& type) {
        std::vector<std::string> names;
        for (const EnumNames::Entry& entry : type.names().entries) names.emplace_back(entry.name);
        return names;
    }
    static std::vector<std::string> NamesOf(const RecordTable& table) {
        std::vector<std::string> names;
        for (const MemberInfo& member : table.members) names.emplace_back(member.name);
        return names;
    }

    class Place { // extends the path for errors while it exists
    public:
        Place(JsonWriter& writer, const std::string& step) : _place(writer._place), _size(_place.size()) {
            _place += _place.empty() && step.front() == '.' ? step.substr(1) : step;
        }
        ~Place() { _place.resize(_size); }

    private:
        std::string& _place;
        const std::size_t _size;
    };

    Writer _bytes{Pass()};
    std::string _place;
};
} // namespace

std::string WriteJson(const ValueType& type, const void* value) { return Show(type, value).dump(2); }
std::string WriteJson(const RecordTable& table, const void* record) { return ShowMembers(table, record).dump(2); }

void ReadJson(const ValueType& type, std::string_view json, void* value, const ConfigResolver* resolver) {
    const std::string bytes = JsonWriter().Convert(type, Json::parse(json));
    Reader reader(bytes, {.resolver = resolver});
    ReadInto(reader, type, value);
}

} // namespace vettle
