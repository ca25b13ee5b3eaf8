#include "SharedCode/Server/EventKinds.h"

#include "Platform/Records/Record.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"

namespace vettle {

template <class Content, class Model> static EventKind Kind(std::string_view name) {
    return {name, typeid(Content), [] { return Poly<PlayerLiveOpsEventModel>(Model()); }};
}

std::span<const EventKind> EventKinds() {
    static const EventKind kinds[]{
        Kind<BossFightEventContent, BossFightEventModel>("Boss Fight"),
        Kind<DayByDayEventContent, DayByDayEventModel>("Day By Day"),
        Kind<RollingOffersEventContent, RollingOffersEventModel>("Rolling Offers"),
        Kind<SeasonPassEventContent, SeasonPassEventModel>("Season Pass Event"),
        Kind<TLEChestEventContent, TLEChestEventModel>("TLE Chest"),
    };
    return kinds;
}

Poly<PlayerLiveOpsEventModel> MakeEventModel(const LiveOpsEventContent& content) {
    for (const EventKind& kind : EventKinds())
        if (kind.content == typeid(content)) return kind.makeModel();
    throw std::logic_error(Format("there is no kind of event for {0}", NameOf(typeid(content))));
}

Poly<LiveOpsEventContent> FindEventTemplate(const ServerGameConfig& config, const LiveOpsEventTemplateId& id) {
    Poly<LiveOpsEventContent> found;
    const auto lookInto = [&](const auto& templates) {
        const auto* row = templates.Find(id);
        if (row && row->content) found = *row->content;
    };
    lookInto(config.seasonPassTemplates);
    lookInto(config.tleChestsTemplates);
    lookInto(config.dayByDayTemplates);
    lookInto(config.bossFightTemplates);
    lookInto(config.rollingOffersTemplates);
    return found;
}

} // namespace vettle
