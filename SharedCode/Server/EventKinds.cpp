#include "SharedCode/Server/EventKinds.h"

#include "Platform/Records/Record.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"

namespace vettle {

template <class Model, class Content, ServerGameConfig::Templates<Content> ServerGameConfig::* templates>
static EventKind Kind(std::string_view name) {
    return {name, typeid(Content), [] { return Poly<PlayerLiveOpsEventModel>(Model()); },
            [](const ServerGameConfig& config, const LiveOpsEventTemplateId& id) {
                const auto* const row = (config.*templates).Find(id);
                return row && row->content ? Poly<LiveOpsEventContent>(*row->content) : Poly<LiveOpsEventContent>();
            }};
}

std::span<const EventKind> EventKinds() {
    using Config = ServerGameConfig;
    static const EventKind kinds[]{
        Kind<BossFightEventModel, BossFightEventContent, &Config::bossFightTemplates>("Boss Fight"),
        Kind<DayByDayEventModel, DayByDayEventContent, &Config::dayByDayTemplates>("Day By Day"),
        Kind<RollingOffersEventModel, RollingOffersEventContent, &Config::rollingOffersTemplates>("Rolling Offers"),
        Kind<SeasonPassEventModel, SeasonPassEventContent, &Config::seasonPassTemplates>("Season Pass Event"),
        Kind<TLEChestEventModel, TLEChestEventContent, &Config::tleChestsTemplates>("TLE Chest"),
    };
    return kinds;
}

Poly<PlayerLiveOpsEventModel> MakeEventModel(const LiveOpsEventContent& content) {
    for (const EventKind& kind : EventKinds())
        if (kind.content == typeid(content)) return kind.makeModel();
    throw std::logic_error(Format("there is no kind of event for {0}", NameOf(typeid(content))));
}

Poly<LiveOpsEventContent> FindEventTemplate(const ServerGameConfig& config, const LiveOpsEventTemplateId& id) {
    for (const EventKind& kind : EventKinds())
        if (Poly<LiveOpsEventContent> content = kind.findTemplate(config, id)) return content;
    return {};
}

} // namespace vettle
