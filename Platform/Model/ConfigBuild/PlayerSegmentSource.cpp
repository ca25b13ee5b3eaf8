#include "Platform/Model/ConfigBuild/PlayerSegmentSource.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Records/Record.h"

namespace vettle {

template <class Value> std::int64_t TypedPlayerPropertyId<Value>::ParseOrdinal(std::string_view text) const {
    static const ConfigCellParser parser;
    ConfigCellLexer lexer(text);
    const auto value = parser.Parse<Value>(lexer);
    if (!lexer.IsAtEnd()) throw ConfigParseError(Format("'{0}' is no value of '{1}'", text, DisplayName()));
    return ToOrdinal(value);
}
template std::int64_t TypedPlayerPropertyId<int>::ParseOrdinal(std::string_view) const;
template std::int64_t TypedPlayerPropertyId<Fix64>::ParseOrdinal(std::string_view) const;
template std::int64_t TypedPlayerPropertyId<EpochTime>::ParseOrdinal(std::string_view) const;

DefaultPlayerSegmentInfo PlayerSegmentSourceRow::ToConfigData() const {
    DefaultPlayerSegmentInfo segment;
    segment.segmentId = segmentId;
    segment.displayName = displayName;
    segment.description = description;
    for (const auto& condition : conditions) {
        if (!condition || !condition->property) throw ConfigParseError("a condition has no property");
        PlayerPropertyRange range;
        range.property = condition->property;
        if (!condition->min.IsEmpty()) range.min = range.property->ParseOrdinal(condition->min);
        if (!condition->max.IsEmpty()) range.max = range.property->ParseOrdinal(condition->max);
        segment.conditions.Add(range);
    }
    return segment;
}

void PlayerSegmentSourceRow::Condition::Describe(Record<Condition>& record) {
    record.Member(1, "Property", &Condition::property);
    record.Member(2, "Min", &Condition::min);
    record.Member(3, "Max", &Condition::max);
}

void PlayerSegmentSourceRow::Describe(Record<PlayerSegmentSourceRow>& record) {
    record.Member(1, "SegmentId", &PlayerSegmentSourceRow::segmentId);
    record.Member(2, "DisplayName", &PlayerSegmentSourceRow::displayName);
    record.Member(3, "Description", &PlayerSegmentSourceRow::description);
    record.Member(4, "Conditions", &PlayerSegmentSourceRow::conditions);
    record.Key(&PlayerSegmentSourceRow::segmentId);
}

} // namespace vettle
