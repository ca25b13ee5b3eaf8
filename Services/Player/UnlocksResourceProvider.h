#pragma once

#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/LookData.h"

namespace vettle {

// How features, passes and frames look when they are rewards.
class UnlocksResourceProvider : public ResourceProvider<> {
public:
    // By the name of the reward's class, a frame's with its own behind it: "ProfileFrameReward/BetaPlayerFrame".
    const UnlockStaticData* Find(const std::string& name) const { return _unlocks.Find(name); }

private:
    ResourceTable<UnlockStaticData> _unlocks{this};
};

} // namespace vettle
