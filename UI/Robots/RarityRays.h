#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "UI/Rewards/RaysView.h"

namespace vettle {

// Rays that turn slowly behind a reward. Higher rarities have brighter rays.
class RarityRays : public RaysView {
public:
    void Show(Rarity rarity);
};

} // namespace vettle
