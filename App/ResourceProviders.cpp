#include "App/ResourceProviders.h"

#include "Architecture/Assets/AssetResourceContainer.h"
#include "Architecture/Currencies/CurrenciesResourceProvider.h"

namespace vettle {

void RegisterAllProviders(AssetResourceContainer& container) { container.Register<CurrenciesResourceProvider>(); }

} // namespace vettle
