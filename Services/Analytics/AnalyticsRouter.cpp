#include "Services/Analytics/AnalyticsRouter.h"

#include "Platform/Device/Device.h"
#include "Platform/Model/AnalyticsRegistry.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/Incidents.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Analytics/GameAnalytics.h"

namespace vettle {

namespace {

// Leaves out parameters without a value, and empty texts.
AnalyticsValues ValuesOf(const std::vector<AnalyticsParameter>& parameters) {
    AnalyticsValues values;
    for (const AnalyticsParameter& parameter : parameters) {
        const std::string name(parameter.name);
        if (const auto* flag = std::get_if<bool>(&parameter.value)) values.emplace_back(name, *flag);
        if (const auto* whole = std::get_if<std::int64_t>(&parameter.value)) values.emplace_back(name, *whole);
        if (const auto* number = std::get_if<double>(&parameter.value)) values.emplace_back(name, *number);
        if (const auto* text = std::get_if<std::string>(&parameter.value); text && !text->empty())
            values.emplace_back(name, *text);
    }
    return values;
}

AnalyticsValues ValuesOf(const EventsInteractionPlayerEvent& event) {
    const bool isNamed = event.progressName != EventsInteractionProgressName::None;
    std::vector<AnalyticsParameter> parameters{
        {"event_name", ToAnalyticsString(event.eventName)},
        {"progress_status", ToAnalyticsString(event.status)},
        {"progress_name", isNamed ? ToAnalyticsString(event.progressName) : event.progressNameExtra.String()},
        {"progress_value", std::int64_t{event.progress}}};
    if (event.progressExtraValue)
        parameters.push_back({"progress_extra_value", std::int64_t{*event.progressExtraValue}});
    return ValuesOf(parameters);
}

} // namespace

AnalyticsRouter::AnalyticsRouter(ProgressionEventHub& hub, Device& device)
    : _device(device), _emitted(hub.Listen<&AnalyticsRouter::OnAnalyticsEvent>(*this)),
      _incident(hub.Listen<&AnalyticsRouter::OnIncident>(*this)) {}

void AnalyticsRouter::OnAnalyticsEvent(const AnalyticsEventMessage& message) {
    SendAnalyticsEvent(_device, *message.event);
}

void AnalyticsRouter::OnIncident(const PlayerIncidentMessage& incident) {
    _device.productAnalytics.SendEvent(
        "PlayerEventIncidentRecorded",
        ValuesOf({{"Type", incident.type}, {"SubType", incident.subType}, {"Reason", incident.reason}}));
}

void SendAnalyticsEvent(Device& device, const AnalyticsEventRoot& event) {
    if (const auto* interaction = dynamic_cast<const EventsInteractionPlayerEvent*>(&event))
        return device.productAnalytics.SendEvent("Events_interaction", ValuesOf(*interaction));
    const AnalyticsEventSpec* const spec = GameAnalytics().Find(event);
    if (!spec || !spec->sendToAnalytics) return;
    const AnalyticsValues values = ValuesOf(GameAnalytics().ParametersOf(event));
    device.appAnalytics.SendEvent(spec->EventType(), values);
    device.productAnalytics.SendEvent(spec->EventType(), values);
}

} // namespace vettle
