#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/LookData.h"

namespace vettle {

// Sprites and names of rewards that unlock something: features, passes and profile frames.
class UnlocksResourceProvider : public ResourceProvider<> {
public:
    // `name` is the reward's class name. A profile frame adds its id: "ProfileFrameReward/BetaPlayerFrame".
    const UnlockStaticData* Find(const std::string& name) const { return _unlocks.Find(name); }

private:
    ResourceTable<UnlockStaticData> _unlocks{this};
};

} // namespace vettle
