#include "Features/Robots/Artifacts/RobotArtifactVisual.h"

#include "Platform/Engine/UI/Timelines.h"
#include "Platform/Values/Format.h"
#include "Services/StaticData/ShopData.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/ArtifactInfoView.h"

namespace vettle {

void RobotArtifactVisual::Show(const ArtifactItem& artifact) {
    const ArtifactLook look(artifact);
    if (!look.set || !look.slot) return Hide();
    const std::string shown =
        Format("{0} {1} {2} {3}", look.slotType, look.GetArt(), artifact.rarityConfig->rarity, artifact.element);
    if (std::exchange(_shown, shown) == shown) return;
    _artifactImage->sprite = look.GetArt();
    _slotTypeIcon->sprite = look.slot->titleIconSprite.String();
    _slotTypeName->text = Translate(look.slot->nameLocalizationKey);
    _itemMotion.Start(MotionOf(*this, "ArtifactAppears"));
}

void RobotArtifactVisual::Hide() {
    if (!std::exchange(_shown, {}).empty()) _itemMotion.Start(MotionOf(*this, "ArtifactGoes"));
}

void RobotArtifactVisual::SetShown(bool state) {
    _motion.Start(MotionOf(*this, state ? "ArtifactPlaceAppears" : "ArtifactPlaceGoes"));
}

} // namespace vettle
