#include "Platform/Model/AnalyticsRegistry.h"

#include "Platform/Records/TypeOf.h"

namespace vettle {

namespace {
decltype(AnalyticsParameter::value) ValueOf(const ValueType& type, const void* value) {
    if (type.shape == Shape::Optional) {
        const Parts parts = type.parts(value);
        if (parts.count <= 0) return {};
        return ValueOf(*type.first, parts.first);
    }
    if (&type == &kBool) return *static_cast<const bool*>(value);
    if (&type == &kInt32) return std::int64_t{*static_cast<const std::int32_t*>(value)};
    if (&type == &kInt64) return *static_cast<const std::int64_t*>(value);
    if (&type == &kFix64) return static_cast<const Fix64*>(value)->ToDouble();
    if (&type == &kText && static_cast<const Text*>(value)->IsNull()) return {};
    return TextOf(type, value);
}
} // namespace

const std::string& AnalyticsEventSpec::EventType() const { return record().name; }
int AnalyticsEventSpec::TypeCode() const { return record().code; }

AnalyticsRegistry::AnalyticsRegistry(std::span<const AnalyticsEventSpec> specs) : _specs(specs) {
    std::set<std::type_index> types;
    std::set<int> codes;
    for (const AnalyticsEventSpec& spec : specs)
        if (!types.insert(*spec.type).second || !codes.insert(spec.TypeCode()).second)
            throw std::logic_error(Format("the analytics event {0} or its code {1} is registered twice",
                                          spec.EventType(), spec.TypeCode()));
}

const AnalyticsEventSpec* AnalyticsRegistry::Find(const AnalyticsEventRoot& event) const {
    const auto found = std::ranges::find_if(_specs, [&](const auto& spec) { return *spec.type == typeid(event); });
    return found == _specs.end() ? nullptr : &*found;
}

std::vector<AnalyticsParameter> AnalyticsRegistry::ParametersOf(const AnalyticsEventRoot& event) const {
    const AnalyticsEventSpec* spec = Find(event);
    if (!spec || !spec->sendToAnalytics) return {};
    const auto* const record = static_cast<const char*>(dynamic_cast<const void*>(&event));
    std::vector<AnalyticsParameter> parameters;
    for (const MemberInfo& member : spec->record().members)
        parameters.push_back({member.name, ValueOf(*member.type, record + member.offset)});
    return parameters;
}

} // namespace vettle
