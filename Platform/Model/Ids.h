// Ids that the platform uses. `LanguageId` is declared with `LocalizedText`.
#pragma once

#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/StringId.h"

namespace vettle {

struct OfferId : StringId<OfferId> {
    using StringId::StringId;
};
struct OfferGroupId : StringId<OfferGroupId> {
    using StringId::StringId;
};
struct OfferPlacementId : StringId<OfferPlacementId> {
    using StringId::StringId;
};
struct PlayerSegmentId : StringId<PlayerSegmentId> {
    using StringId::StringId;
};
struct StoreProductId : StringId<StoreProductId> {
    using StringId::StringId;
};
struct TranslationId : StringId<TranslationId> {
    using StringId::StringId;
};
struct LiveOpsEventTemplateId : StringId<LiveOpsEventTemplateId> {
    using StringId::StringId;
};
struct PlayerExperimentId : StringId<PlayerExperimentId> {
    using StringId::StringId;
};
struct ExperimentVariantId : StringId<ExperimentVariantId> {
    using StringId::StringId;
};

} // namespace vettle
