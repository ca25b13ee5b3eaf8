// Who plays, at which level, and how far it is to the next.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class SharedGameConfig;
struct TrophyRoadData;

class UIPlayerProfileComponent : public View { // as it was when the window opened
private:
    void OnCreated() override;

    Part<Label> _namePlayer{this, "namePlayer"};
    Part<Label> _levelText{this, "levelText"};
};

// The player's panel in the hub. When a reward of the trophy road waits, it says so in place of the progress.
class UIPlayerProgressionComponent : public View {
public:
    std::string DisplayName() const { return _namePlayer->text; }
    void SetDisplayName(std::string name) { _namePlayer->text = std::move(name); }

private:
    void OnCreated() override;
    void OpenTrophyRoad() const;
    void Refresh();
    void RefreshTrophyRoadEntryPoint();
    void RefreshProgressState(const TrophyRoadData& road, const SharedGameConfig& config);

    Setting<std::string> _analyticsScreenName{this, "analyticsScreenName"};
    Part<Button> _trophyRoadButton{this, "trophyRoadButton"};
    Part<Button> _profileButton{this, "profileButton"};
    Part<Label> _namePlayer{this, "namePlayer"};
    Part<Image> _progressbarImage{this, "progressbarImage"};
    Part<Label> _progressbarValueText{this, "progressbarValueText"};
    Part<Label> _levelText{this, "levelText"};
    Part<View> _readyToClaimHolder{this, "readyToClaimHolder"};
    Part<Button> _trophyRoadClaimRewardsButton{this, "trophyRoadClaimRewardsButton", Required, "readyToClaimHolder"};
};

} // namespace vettle
