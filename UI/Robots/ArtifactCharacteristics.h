// What an artifact gives: one main characteristic, and up to four more that it gains as it grows.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Modules/SingleCharacteristicType.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

struct ArtifactsConstants;

VETTLE_ENUM(ArtifactCharacteristicState, Locked, Unlocked, Empty); // Empty: its rarity has no room for it

// The whole number that is shown. The bonus counts before it is rounded, halves to the even side.
int GetDisplayedValue(Fix64 value, float elementMultiplier);

struct ArtifactCharacteristicData {
    ArtifactCharacteristicState state{};
    std::optional<SingleCharacteristicType> type = {};
    Fix64 value = {};
    int unlockLevel = 0; // as it is shown, like all levels here
    int upgradeCount = 0;
    int maxUpgradeCount = 0;

    bool operator==(const ArtifactCharacteristicData&) const = default;
};

constexpr int kAdditionalArtifactCharacteristics = 4;
ArtifactCharacteristicData GetMainCharacteristic(const ArtifactItem& artifact);
ArtifactCharacteristicData GetAdditionalCharacteristic(const ArtifactItem& artifact,
                                                       const ArtifactsConstants& constants, int index);

// An artifact with what the robot's element does for it.
struct ShownArtifact {
    const ArtifactItem* artifact = nullptr;
    float elementMultiplier = 1;
};

class ArtifactSingleCharacteristicView : public Button {
public:
    void ShowCharacteristic(const ArtifactCharacteristicData& data, int value, int difference);
    void ShowUnlockReached(bool isReached); // by what the player is about to do
    const ArtifactCharacteristicData& Data() const { return _data; }

private:
    ArtifactCharacteristicData _data;
    Part<View> _unlockedHolder{this, "unlockedHolder"};
    Part<Image> _icon{this, "icon", Required, "unlockedHolder"};
    Part<Label> _valueText{this, "valueText", Required, "unlockedHolder"};
    Part<View> _upgradedHolder{this, "upgradedHolder", Required, "unlockedHolder"};
    Part<Label> _upgradeCountText{this, "upgradeCountText", Required, "upgradedHolder"};
    Part<View> _lockedHolder{this, "lockedHolder"};
    Part<Label> _unlockLevelText{this, "unlockLevelText", Required, "lockedHolder"};
    Part<View> _unlockReachedHolder{this, "unlockReachedHolder"};
    Part<Label> _unlockReachedLevelText{this, "unlockReachedLevelText", Required, "unlockReachedHolder"};
};

class ArtifactCharacteristicsGroupView : public View {
public:
    // Gains and losses against the other one are coloured.
    void ShowCharacteristics(ShownArtifact shown, const ArtifactsConstants& constants, ShownArtifact compared = {});
    void ShowUnlockPreview(int displayLevel); // which locked ones that level would bring
    void ShowMainCharacteristicHint(Node& anchor) const;

    Event<> onHintShown;

private:
    void OnCreated() override;
    void OnBarClicked(ArtifactSingleCharacteristicView& bar);
    static void ShowInfo(Node& anchor, const ArtifactCharacteristicData& data);

    ArtifactCharacteristicData _main;
    Part<ArtifactSingleCharacteristicView> _mainBar{this, "mainBar", Optional};
    PartList<ArtifactSingleCharacteristicView> _additionalBars{this, "additionalBars",
                                                               kAdditionalArtifactCharacteristics};
};

struct CharacteristicHintPayload : TooltipPayload {
    int maxUpgradeCount = 0; // 0: it can't be upgraded
};

class ArtifactCharacteristicHint : public UITooltip<CharacteristicHintPayload> {
    void Initialize() override;

    Part<Label> _upgradesText{this, "upgradesText"};
};

} // namespace vettle
