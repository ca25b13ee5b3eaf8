#pragma once

namespace vettle {

class AssetResourceContainer;

// Each subject's resource provider, in the order in which they begin to load.
void RegisterAllProviders(AssetResourceContainer& container);

} // namespace vettle
