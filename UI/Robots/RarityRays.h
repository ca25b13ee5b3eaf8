#pragma once

#include "Platform/Engine/UI/Image.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// Turn slowly behind what is celebrated. The rarer it is, the brighter.
class RarityRays : public View {
public:
    void Show(Rarity rarity);

private:
    void OnUpdate() override;

    PartList<Image> _rays{this, "rays", 6};
};

} // namespace vettle
