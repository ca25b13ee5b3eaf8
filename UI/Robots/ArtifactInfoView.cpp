#include "UI/Robots/ArtifactInfoView.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Services/Robots/ArtifactsResourceProvider.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

static float SameElementMultiplier() { return PowerConstants::ArtifactSameElementBonusMultiplier.ToFloat(); }

ArtifactLook::ArtifactLook(const ArtifactItem& artifact) : slotType(artifact.SlotType()) {
    const auto& looks = *Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
    set = looks.GetSet(artifact.setConfig->staticDataAddressableKey);
    slot = looks.GetSlot(artifact.slotConfig->staticDataAddressableKey);
}

std::string ArtifactLook::GetName() const {
    if (!set || !slot) return {};
    return Translate("feature_artifact_item_name_format", Translate(set->nameLocalizationKey),
                     Translate(slot->nameLocalizationKey));
}

std::string ArtifactLook::GetArt() const { return set ? set->GetArtSprite(slotType).String() : ""; }

float GetElementMultiplier(const ArtifactItem& artifact, const RobotContainer& robot) {
    const bool isActive = artifact.element != ElementType::None && artifact.element == robot.GetElementType();
    return isActive ? SameElementMultiplier() : 1;
}

void ArtifactInfoHeaderView::OnCreated() {
    _elementButton->OnClick([this] { OnElementClicked(); });
}

void ArtifactInfoHeaderView::ShowArtifactHeader(const ArtifactItem& artifact, bool isElementBonusActive) {
    const Rarity rarity = artifact.rarityConfig->rarity;
    _backgroundRarityView->color = _labelRarityView->color = StaticData().colors->GetColorForRarity(rarity).ToColor();
    _labelRarityView->text = Translate(GetRarityLocalizedKey(rarity));
    const ArtifactLook look(artifact);
    _art->sprite = look.GetArt();
    _nameText->text = look.GetName();
    _levelText->text = Translate("common_lvl_value", artifact.DisplayLevel());
    _element = artifact.element;
    _isElementBonusActive = isElementBonusActive;
    _elementButton->SetActive(_element != ElementType::None);
    _elementActiveVfx->SetActive(isElementBonusActive);
    _elementIcon->UpdateElementSprite(_element);
}

// Explains the bonus, whether it is active or not.
void ArtifactInfoHeaderView::OnElementClicked() {
    if (Services().tooltips.IsToolTipHiddenDuringCurrentTouch()) return;
    const auto* const names = StaticData().elements->Find(_element);
    const int percent = RoundedHalfToEven<int>(static_cast<double>((SameElementMultiplier() - 1.0f) * 100.0f));
    ActivationHintPayload payload;
    payload.name = Translate("feature_artifact_title_hint_element", names ? Translate(names->elementShort) : "");
    payload.description = Translate("feature_artifact_description_hint_element", percent);
    payload.isActivated = _isElementBonusActive;
    Services().tooltips.ShowTooltipForRect<ArtifactActivationHint>(*_elementButton, std::move(payload));
}

void ArtifactInfoView::ShowArtifact(const ArtifactItem& artifact, const RobotContainer& robot,
                                    const ArtifactItem* compared) {
    Show({&artifact, GetElementMultiplier(artifact, robot)}, robot.Data().CountEquippedFromSet(artifact.SetId()),
         artifact.setConfig->GetBonusMechanicLevel(robot.Data()),
         {compared, compared ? GetElementMultiplier(*compared, robot) : 1});
}

void ArtifactInfoView::ShowDefaultArtifact(const ArtifactItem& artifact) {
    _setBonusBar->ResetBonusSetId();
    Show({&artifact}, 0, ArtifactSetConfig::InactiveAbilityLevel, {});
}

void ArtifactInfoView::Show(ShownArtifact shown, int equippedCount, int bonusLevel, ShownArtifact compared) {
    _header->ShowArtifactHeader(*shown.artifact, shown.elementMultiplier > 1);
    _setBonusBar->ShowSetBonus(*shown.artifact->setConfig, equippedCount, bonusLevel);
    _characteristicsGroup->ShowCharacteristics(shown, *Services().backend.Player().Config().artifactsConstants,
                                               compared);
}

} // namespace vettle
