#include "App/ResourceProviders.h"

#include "Features/Tutorial/TutorialResourceProvider.h"
#include "Services/Assets/AssetResourceContainer.h"
#include "Services/Battles/BattleResourceProvider.h"
#include "Services/Device/PushNotificationResourceProvider.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/Offers/OfferResourceProvider.h"
#include "Services/Player/CurrenciesResourceProvider.h"
#include "Services/Player/EventRewardsResourceProvider.h"
#include "Services/Player/NarrativeResourceProvider.h"
#include "Services/Player/UnlocksResourceProvider.h"
#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/Robots/ArtifactsResourceProvider.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/Sound/AudioResourceProvider.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

void RegisterAllProviders(AssetResourceContainer& container) {
    container.Register<CommonStaticData>();
    container.Register<AudioResourceProvider>();
    container.Register<CurrenciesResourceProvider>();
    container.Register<AbilitiesResourceProvider>();
    container.Register<ModulesResourceProvider>();
    container.Register<ArtifactsResourceProvider>();
    container.Register<EventRewardsResourceProvider>();
    container.Register<UnlocksResourceProvider>();
    container.Register<MapResourceProvider>();
    container.Register<BattleResourceProvider>();
    container.Register<PushNotificationResourceProvider, IPushNotificationResourceProvider>();
    container.Register<OfferResourceProvider>();
    container.Register<NarrativeResourceProvider, INarrativeResourceProvider>();
    container.Register<TutorialResourceProvider>();
}

} // namespace vettle
