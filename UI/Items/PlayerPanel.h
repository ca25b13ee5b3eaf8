// Who plays, at which level, and how far it is to the next.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class SharedGameConfig;
struct TrophyRoadData;

class UIPlayerProfileComponent : public View { // with the level that he has reached
private:
    void OnCreated() override;
    void Refresh();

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
    Part<UIPlayerProfileComponent> _reached{this, "reached"}; // on his frame: at the end of the bar stands the next one
    Part<Label> _namePlayer{this, "namePlayer"};
    Part<Image> _progressbarImage{this, "progressbarImage"};
    Part<Label> _progressbarValueText{this, "progressbarValueText"};
    Part<Label> _levelText{this, "levelText"};
    Part<View> _readyToClaimHolder{this, "readyToClaimHolder"};
    Part<Button> _trophyRoadClaimRewardsButton{this, "trophyRoadClaimRewardsButton", Required, "readyToClaimHolder"};
};

} // namespace vettle
