// The player's name, level and progress to the next level.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class SharedGameConfig;
struct TrophyRoadData;

class UIPlayerProfileComponent : public View { // shows the level that the player has reached
private:
    void OnCreated() override;
    void Refresh();

    Part<Label> _namePlayer{this, "namePlayer"};
    Part<Label> _levelText{this, "levelText"};
};

// The player's panel in the hub. When the player can claim a trophy road reward, the panel says so instead of showing
// the progress.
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
    Part<Label> _namePlayer{this, "namePlayer", Required, "profileButton"};
    // the reached level, on the picture's frame; the end of the bar shows the next one
    Part<UIPlayerProfileComponent> _reached{this, "reached", Required, "profileButton"};
    Part<Image> _progressbarImage{this, "progressbarImage", Required, "trophyRoadButton"};
    Part<Label> _progressbarValueText{this, "progressbarValueText", Required, "trophyRoadButton"};
    Part<Label> _levelText{this, "levelText", Required, "trophyRoadButton"};
    Part<View> _readyToClaimHolder{this, "readyToClaimHolder"};
    Part<Button> _trophyRoadClaimRewardsButton{this, "trophyRoadClaimRewardsButton", Required, "readyToClaimHolder"};
};

} // namespace vettle
