// The characteristics of an artifact: a main one, and up to four more that it gets at higher levels.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Robots/SingleCharacteristicType.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

struct ArtifactsConstants;

// Empty: the artifact's rarity does not have this characteristic
VETTLE_ENUM(ArtifactCharacteristicState, Locked, Unlocked, Empty);

// The value as a whole number. The multiplier is applied before rounding; halves are rounded to the even number.
int GetDisplayedValue(Fix64 value, float elementMultiplier);

struct ArtifactCharacteristicData {
    ArtifactCharacteristicState state{};
    std::optional<SingleCharacteristicType> type = {};
    Fix64 value = {};
    int unlockLevel = 0; // counted from 1, as all displayed levels
    int upgradeCount = 0;
    int maxUpgradeCount = 0;

    bool operator==(const ArtifactCharacteristicData&) const = default;
};

constexpr int kAdditionalArtifactCharacteristics = 4;
ArtifactCharacteristicData GetMainCharacteristic(const ArtifactItem& artifact);
ArtifactCharacteristicData GetAdditionalCharacteristic(const ArtifactItem& artifact,
                                                       const ArtifactsConstants& constants, int index);

// An artifact, and the factor for its values on the robot that wears it.
struct ShownArtifact {
    const ArtifactItem* artifact = nullptr;
    float elementMultiplier = 1;
};

class ArtifactSingleCharacteristicView : public Button {
public:
    void ShowCharacteristic(const ArtifactCharacteristicData& data, int value, int difference);
    void ShowUnlockReached(bool isReached); // true: the level that the player is about to reach unlocks it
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
    // Gains and losses against `compared` are coloured.
    void ShowCharacteristics(ShownArtifact shown, const ArtifactsConstants& constants, ShownArtifact compared = {});
    void ShowUnlockPreview(int displayLevel); // marks the characteristics that this level would unlock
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
    int maxUpgradeCount = 0; // 0: no upgrades
};

class ArtifactCharacteristicHint : public UITooltip<CharacteristicHintPayload> {
    void Initialize() override;

    Part<Label> _upgradesText{this, "upgradesText"};
};

} // namespace vettle
