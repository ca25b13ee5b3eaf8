#include "Tests/App/RandomActions.h"

#include "Platform/Records/Families.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void RandomActions::Learn(const PlayerModel& player) {
    _known.clear();
    LearnMembers(TableOf<PlayerModel>(), &player);
    // `library` also allows changes to its table, so it needs a mutable configuration
    auto& config = const_cast<SharedGameConfig&>(player.Config());
    for (const ConfigEntry& entry : config.Entries()) {
        if (!entry.library) continue;
        const ConfigLibraryBase& library = *entry.library(config);
        for (int row = 0; row < library.Count(); ++row)
            LearnValue(*entry.record().Key().type,
                       static_cast<const char*>(library.RowAt(row)) + entry.record().keyOffset);
    }
}

void RandomActions::LearnMembers(const RecordTable& table, const void* record) {
    for (const MemberInfo& member : table.members)
        LearnValue(*member.type, static_cast<const char*>(record) + member.offset);
}

void RandomActions::LearnValue(const ValueType& type, const void* value) {
    const auto learnParts = [&] {
        const Parts parts = type.parts(value);
        for (std::ptrdiff_t i = 0; i < parts.count; ++i) {
            const char* part = static_cast<const char*>(parts.first) + i * type.stride;
            LearnValue(*type.first, part);
            if (type.second) LearnValue(*type.second, part + type.secondOffset);
        }
    };
    switch (type.shape) {
    case ValueType::Shape::Scalar: _known[&type].push_back(TextOf(type, value)); return;
    case ValueType::Shape::Record: return LearnMembers(type.table(), value);
    case ValueType::Shape::Owned:
    case ValueType::Shape::Content:
        if (const void* record = HolderAccess::RecordIn(*static_cast<const RecordHolder*>(value)))
            LearnMembers(type.table(), record);
        return;
    case ValueType::Shape::Poly: {
        const auto& holder = *static_cast<const Poly<Polymorphic>*>(value);
        const CodedClass* kind = holder ? type.GetFamily().ClassOf(*holder) : nullptr;
        if (kind) LearnMembers(kind->table(), kind->find(*holder));
        return;
    }
    case ValueType::Shape::Optional:
    case ValueType::Shape::List:
    case ValueType::Shape::Set:
    case ValueType::Shape::Map: return learnParts();
    case ValueType::Shape::ConfigPtr:
    case ValueType::Shape::ConfigRef: return; // their keys are collected from the tables
    }
}

Poly<PlayerActionRoot> RandomActions::Next() {
    const auto& kinds = FamilyOf<ClientActionRoot>().byCode;
    const CodedClass& kind = *std::next(kinds.begin(), _random.NextInt(static_cast<int>(kinds.size())))->second;
    Poly<Polymorphic> action = kind.make();
    FillMembers(kind.table(), const_cast<void*>(kind.find(*action)));
    return Poly<PlayerActionRoot>(std::move(action));
}

void RandomActions::FillMembers(const RecordTable& table, void* record) {
    for (const MemberInfo& member : table.members) Fill(*member.type, static_cast<char*>(record) + member.offset);
}

std::string RandomActions::ChooseText(const ValueType& type) {
    if (type.names) {
        const auto& entries = type.names().entries;
        return std::string(entries[static_cast<std::size_t>(_random.NextInt(static_cast<int>(entries.size())))].name);
    }
    if (&type == kTypeOf<bool>) return _random.NextInt(2) ? "True" : "False";
    // Amounts stay small: the server trusts the damage that a client reports, and grants a chest for each part of it.
    if (type.wireType != WireType::String && &type != kTypeOf<ModelGuid>)
        return std::to_string(_random.NextInt(_random.NextInt(4) ? 6 : 300));
    const std::vector<std::string>& known = _known[&type];
    return known.empty() ? "" : known[static_cast<std::size_t>(_random.NextInt(static_cast<int>(known.size())))];
}

void RandomActions::Fill(const ValueType& type, void* value) {
    switch (type.shape) {
    case ValueType::Shape::Scalar: ParseText(type, ChooseText(type), value); return;
    case ValueType::Shape::Record: return FillMembers(type.table(), value);
    case ValueType::Shape::Owned: return FillMembers(type.table(), type.add(value));
    case ValueType::Shape::Optional:
        if (_random.NextInt(2)) Fill(*type.first, type.add(value));
        return;
    case ValueType::Shape::List:
        type.reset(value, 0);
        if (type.first->shape == ValueType::Shape::Poly) return; // a client never sends an empty polymorphic value
        for (int count = _random.NextInt(4); count > 0; --count) Fill(*type.first, type.add(value));
        return;
    default: return; // sets, maps, polymorphic values and references to rows stay unchanged
    }
}

} // namespace vettle
