#include "App/ResourceProviders.h"

#include "Architecture/Abilities/AbilitiesResourceProvider.h"
#include "Architecture/Assets/AssetResourceContainer.h"
#include "Architecture/Audio/AudioResourceProvider.h"
#include "Architecture/Currencies/CurrenciesResourceProvider.h"
#include "Architecture/Modules/ModulesResourceProvider.h"
#include "Architecture/Notifications/PushNotificationResourceProvider.h"
#include "Architecture/Rewards/EventRewardsResourceProvider.h"
#include "Architecture/StaticData/CommonStaticData.h"

namespace vettle {

void RegisterAllProviders(AssetResourceContainer& container) {
    container.Register<CommonStaticData>();
    container.Register<AudioResourceProvider>();
    container.Register<CurrenciesResourceProvider>();
    container.Register<AbilitiesResourceProvider>();
    container.Register<ModulesResourceProvider>();
    container.Register<EventRewardsResourceProvider>();
    container.Register<PushNotificationResourceProvider, IPushNotificationResourceProvider>();
}

} // namespace vettle
