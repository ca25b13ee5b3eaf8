#pragma once

#include "Features/Robots/Artifacts/ArtifactUpgradeResultData.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// A number that counts up for as long as its sound plays.
class ArtifactNumber : public Label {
public:
    Task<> CountAsync(int from, int to); // without sound if both numbers are equal
    void ShowAtOnce(int value);

private:
    LatestTween _counting;
};

// One of the additional characteristics that an upgrade has changed.
class ArtifactStatItem : public View {
public:
    void Prepare(const ArtifactUpgradeAdditionalStat& stat); // hides the item and sets the value before the upgrade

    Task<> AppearNewAsync();
    Task<> AppearAndUpgradeAsync(); // counts up once for each level
    Task<> AppearFinalAsync();

private:
    void ShowIncrease(int increase);

    ArtifactUpgradeAdditionalStat _stat;
    Part<Image> _icon{this, "icon"};
    Part<Label> _nameText{this, "nameText"};
    Part<ArtifactNumber> _amountText{this, "amountText"};
    Part<Label> _incrementText{this, "incrementText"};
    Part<View> _newBadge{this, "newBadge"};
    Part<View> _upgradeBadge{this, "upgradeBadge"};
    Part<Label> _upgradeCountText{this, "upgradeCountText", Required, "upgradeBadge"};
    Part<Animator> _animator{this, "animator"};
};

} // namespace vettle
