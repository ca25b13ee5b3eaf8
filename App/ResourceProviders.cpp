#include "App/ResourceProviders.h"

#include "Architecture/Assets/AssetResourceContainer.h"
#include "Architecture/Audio/AudioResourceProvider.h"
#include "Architecture/Currencies/CurrenciesResourceProvider.h"

namespace vettle {

void RegisterAllProviders(AssetResourceContainer& container) {
    container.Register<AudioResourceProvider>();
    container.Register<CurrenciesResourceProvider>();
}

} // namespace vettle
