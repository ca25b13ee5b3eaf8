#pragma once

namespace vettle {

class AssetResourceContainer;

// Registers the resource providers in the order in which they start to load.
void RegisterAllProviders(AssetResourceContainer& container);

} // namespace vettle
