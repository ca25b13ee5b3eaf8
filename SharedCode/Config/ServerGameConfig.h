// Data that only the server needs: experiments, and the templates for live events.
#pragma once

#include "Platform/Model/GameConfigBase.h"
#include "Platform/Model/Ids.h"
#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "SharedCode/BossFight/BossFightContent.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/DayByDay/DayByDayContent.h"
#include "SharedCode/RollingOffers/RollingOffersContent.h"
#include "SharedCode/SeasonPass/SeasonPassContent.h"

namespace vettle {

struct ExperimentVariant {
    ExperimentVariantId variantId;
    Text analyticsId;

    static void Describe(Record<ExperimentVariant>& record);
};

struct PlayerExperimentInfo {
    PlayerExperimentId experimentId;
    Text displayName;
    List<Owned<ExperimentVariant>> variants;

    static void Describe(Record<PlayerExperimentInfo>& record);
};

class ServerGameConfig : public GameConfigBase {
public:
    template <class Content> using Templates =
        ConfigLibrary<LiveOpsEventTemplateId, LiveOpsEventTemplateConfigData<Content>>;

    ServerGameConfig();
    ~ServerGameConfig() override;

    ConfigLibrary<PlayerExperimentId, PlayerExperimentInfo> playerExperiments;
    Templates<SeasonPassEventContent> seasonPassTemplates;
    Templates<TLEChestEventContent> tleChestsTemplates;
    Templates<DayByDayEventContent> dayByDayTemplates;
    Templates<BossFightEventContent> bossFightTemplates;
    Templates<RollingOffersEventContent> rollingOffersTemplates;

    // Checks the content of all event templates.
    void Validate(ConfigValidationResult& problems, const SharedConfigBase& config) const;
    std::span<const ConfigEntry> Entries() const override { return AllEntries(); }
    static std::span<const ConfigEntry> AllEntries();
};

} // namespace vettle
