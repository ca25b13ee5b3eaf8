#include "UI/Robots/ArtifactCharacteristics.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

using State = ArtifactCharacteristicState;

int GetDisplayedValue(Fix64 value, float elementMultiplier) {
    const float product = value.ToFloat() * elementMultiplier;
    return RoundedHalfToEven<int>(static_cast<double>(product));
}

ArtifactCharacteristicData GetMainCharacteristic(const ArtifactItem& artifact) {
    return {.state = State::Unlocked,
            .type = artifact.slotConfig->mainCharacteristic->characteristicType,
            .value = artifact.GetMainCharacteristicValue()};
}

// Milestones add characteristics while there is room. Only the later ones improve them.
static int GetMaxUpgradeCount(const ArtifactRarityConfig& rarity, const ArtifactsConstants& constants) {
    int upgrades = -rarity.maxSecondaryCharacteristicsCount;
    for (int level = 1; level <= rarity.maxLevel; ++level) upgrades += constants.IsMilestoneLevel(level);
    return std::clamp(upgrades, 0, constants.secondaryCharacteristicMaxLevel);
}

ArtifactCharacteristicData GetAdditionalCharacteristic(const ArtifactItem& artifact,
                                                       const ArtifactsConstants& constants, int index) {
    if (index >= artifact.rarityConfig->maxSecondaryCharacteristicsCount) return {.state = State::Empty};
    ArtifactCharacteristicData data{.state = State::Locked,
                                    .unlockLevel = constants.GetSecondaryCharacteristicUnlockLevel(index) + 1,
                                    .maxUpgradeCount = GetMaxUpgradeCount(*artifact.rarityConfig, constants)};
    if (index >= artifact.secondaryCharacteristicsList.Size()) return data;
    const ArtifactSecondaryCharacteristic& own = *artifact.secondaryCharacteristicsList[index];
    data.state = State::Unlocked;
    data.type = own.characteristic->characteristicType;
    data.value = artifact.GetSecondaryCharacteristicValue(own);
    data.upgradeCount = own.level;
    return data;
}

void ArtifactSingleCharacteristicView::ShowCharacteristic(const ArtifactCharacteristicData& data, int value,
                                                          int difference) {
    _data = data;
    _unlockedHolder->SetActive(data.state == State::Unlocked);
    _lockedHolder->SetActive(data.state == State::Locked);
    _unlockReachedHolder->SetActive(false);
    _upgradedHolder->SetActive(data.upgradeCount > 0);
    group.alpha = data.state == State::Empty ? 0.35f : 1;
    _unlockLevelText->text = _unlockReachedLevelText->text = Translate("common_lvl_value", data.unlockLevel);
    if (!data.type) return;
    _icon->sprite = StaticData().characteristics->GetItem(*data.type).icon.String();
    _valueText->text = std::to_string(value);
    _valueText->color = StaticData().colors->GetStatsDifferenceColor(difference).ToColor();
    _upgradeCountText->text = std::to_string(data.upgradeCount);
}

void ArtifactSingleCharacteristicView::ShowUnlockReached(bool isReached) {
    const bool isLocked = _data.state == State::Locked;
    _lockedHolder->SetActive(isLocked && !isReached);
    _unlockReachedHolder->SetActive(isLocked && isReached);
}

void ArtifactCharacteristicsGroupView::OnCreated() {
    for (auto* const bar : FindAllBelow<ArtifactSingleCharacteristicView>())
        bar->OnClick([this, bar] { OnBarClicked(*bar); });
}

// The other artifact may have the same characteristic at another position.
static int GetComparedValue(const ShownArtifact& compared, const ArtifactsConstants& constants,
                            std::optional<SingleCharacteristicType> type) {
    for (int i = 0; i < kAdditionalArtifactCharacteristics; ++i) {
        const auto data = GetAdditionalCharacteristic(*compared.artifact, constants, i);
        if (data.state == State::Unlocked && data.type == type)
            return GetDisplayedValue(data.value, compared.elementMultiplier);
    }
    return 0;
}

void ArtifactCharacteristicsGroupView::ShowCharacteristics(ShownArtifact shown, const ArtifactsConstants& constants,
                                                           ShownArtifact compared) {
    _main = GetMainCharacteristic(*shown.artifact);
    if (_mainBar) {
        const int value = GetDisplayedValue(_main.value, shown.elementMultiplier);
        const int other = compared.artifact ? GetDisplayedValue(compared.artifact->GetMainCharacteristicValue(),
                                                                compared.elementMultiplier)
                                            : value;
        _mainBar->ShowCharacteristic(_main, value, value - other);
    }
    for (int i = 0; i < _additionalBars.Count(); ++i) {
        const auto data = GetAdditionalCharacteristic(*shown.artifact, constants, i);
        const int value = GetDisplayedValue(data.value, shown.elementMultiplier);
        const int other = compared.artifact ? GetComparedValue(compared, constants, data.type) : value;
        _additionalBars[i].ShowCharacteristic(data, value, value - other);
    }
}

void ArtifactCharacteristicsGroupView::ShowUnlockPreview(int displayLevel) {
    for (ArtifactSingleCharacteristicView* const bar : _additionalBars)
        bar->ShowUnlockReached(displayLevel >= bar->Data().unlockLevel);
}

void ArtifactCharacteristicsGroupView::ShowMainCharacteristicHint(Node& anchor) const { ShowInfo(anchor, _main); }

void ArtifactCharacteristicsGroupView::OnBarClicked(ArtifactSingleCharacteristicView& bar) {
    const ArtifactCharacteristicData& data = bar.Data();
    if (data.state == State::Empty) return;
    if (data.state == State::Unlocked)
        ShowInfo(bar, data);
    else
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            bar, {.name = Translate("feature_artifact_title_hint_locked"),
                  .description = Translate("feature_artifact_description_hint_locked", data.unlockLevel)});
    onHintShown.Raise();
}

void ArtifactCharacteristicsGroupView::ShowInfo(Node& anchor, const ArtifactCharacteristicData& data) {
    const CharacteristicsIconName item = StaticData().characteristics->GetItem(*data.type);
    CharacteristicHintPayload payload;
    payload.name = Translate(item.fullName);
    payload.description = Translate(item.GetExtendedDescription());
    payload.maxUpgradeCount = data.maxUpgradeCount;
    Services().tooltips.ShowTooltipForRect<ArtifactCharacteristicHint>(anchor, std::move(payload));
}

void ArtifactCharacteristicHint::Initialize() {
    _upgradesText->SetActive(payload.maxUpgradeCount > 0);
    _upgradesText->text = Translate("feature_artifact_txt_hint_upgrades", payload.maxUpgradeCount);
}

} // namespace vettle
