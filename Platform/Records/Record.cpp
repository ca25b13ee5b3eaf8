#include "Platform/Records/Record.h"

namespace vettle {

MemberInfo& RecordBase::Add(int tag, const char* name, const ValueType* type, std::ptrdiff_t offset) {
    return _table.members.emplace_back(MemberInfo{tag, name, type, offset});
}

void RecordBase::AddBase(const RecordTable& base, std::ptrdiff_t offset) {
    for (MemberInfo member : base.members) {
        member.offset += offset;
        _table.members.push_back(std::move(member));
    }
    _table.bases.emplace_back(base.type, offset);
    for (const auto& [type, start] : base.bases) _table.bases.emplace_back(type, start + offset);
    if (base.keyOffset >= 0) {
        _table.keyOffset = base.keyOffset + offset;
        _table.findRow = base.findRow;
    }
    for (const auto& step : base.afterRead)
        _table.afterRead.push_back(
            [step, offset](void* record, Reader& reader) { step(static_cast<char*>(record) + offset, reader); });
}

void Description::Describe(Record<EpochTime>& record) {
    record.Member(1, "MillisecondsSinceEpoch", &EpochTime::milliseconds);
}

void Description::Describe(Record<ModelDuration>& record) {
    record.Member(1, "Milliseconds", &ModelDuration::milliseconds);
}

void Description::Describe(Record<EntityId>& record) {
    record.Member(1, "_rawValue", &EntityId::value);
    record.Member(2, "_rawKind", &EntityId::kind);
    record.AfterRead([](EntityId& id, Reader& reader) {
        constexpr int kKindShift = 58, kKinds = 1024;
        if (id.value >> kKindShift != 0) { // older data stores the kind in the highest bits of the value
            id.kind = static_cast<std::uint16_t>(id.value >> kKindShift);
            id.value &= (std::uint64_t{1} << kKindShift) - 1;
        } else if (id.kind >= kKinds) {
            reader.Fail(
                Format("Deserialized an invalid EntityKind value ({0}), maximum value is {1}", id.kind, kKinds));
        }
    });
}

void Description::Describe(Record<LocalizedText>& record) {
    record.Member(1, "Localizations", &LocalizedText::localizations);
    record.Member(2, "LocalizationKey", &LocalizedText::localizationKey);
}

void Description::Describe(Record<PcgRandom>& record) { record.Member(1, "state", &PcgRandom::_state); }

std::string WriteValue(const ValueType& type, const void* value, const Pass& pass) {
    Writer writer(pass);
    writer.Type(type.Wire());
    type.write(writer, type, value);
    return writer.Take();
}

void ReadValue(const ValueType& type, std::string_view bytes, void* value, const Pass& pass) {
    Reader reader(bytes, pass);
    Expect(reader, reader.Type(), type);
    ReadInto(reader, type, value);
}

void ThrowNoRow() { throw std::logic_error("a config row was used that is null or not resolved yet"); }

} // namespace vettle
