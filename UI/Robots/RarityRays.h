#pragma once

#include "SharedCode/Config/GameEnums.h"
#include "UI/Rewards/RaysView.h"

namespace vettle {

// Turn slowly behind what is celebrated. The rarer it is, the brighter.
class RarityRays : public RaysView {
public:
    void Show(Rarity rarity);
};

} // namespace vettle
