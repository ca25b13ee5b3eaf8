#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

struct ArtifactSetConfig;
struct PlayerModel;
struct RobotSaveData;

// A set of which the robot wears at least one artifact. A press explains the levels of its bonus.
class UIItemRobotSetBonusIcon : public Button {
public:
    void Show(const ArtifactSetConfig& set, int equippedCount, int activeLevel);
    int ActiveLevel() const { return _activeLevel; }
    void HideLevel() { _bonusText->SetActive(false); } // for views that show the level elsewhere
    std::string GetBonusDescription() const;           // describes the active level
    void OpenHint();

private:
    void OnCreated() override;

    const ArtifactSetConfig* _set = nullptr; // stays valid, because the backend keeps all configurations
    int _equippedCount = 0;
    int _activeLevel = 0;
    Part<Image> _iconImage{this, "iconImage"};
    Part<Image> _normalCircle{this, "normalCircle"};     // visible while the bonus is active
    Part<Image> _upgradedCircle{this, "upgradedCircle"}; // visible at the last level of the bonus
    Part<Label> _countText{this, "countText"};
    Part<Label> _bonusText{this, "bonusText"};
};

// The sets of the robot's artifacts, in the order of the configuration. Hidden if there are none.
class UIItemRobotSetBonusBar : public View {
public:
    void Show(const RobotSaveData& robot, const PlayerModel& player);
    UIItemRobotSetBonusIcon* TryGetActivatedIcon() const; // the first set with an active bonus; null if there is none
    void HideNotActivatedIcons();

private:
    PartList<UIItemRobotSetBonusIcon> _icons{this, "icons", 4};
};

// The same bar with the effect of the first active bonus and the number of artifacts.
class UIItemExtendedRobotSetBonusBar : public View {
public:
    void Show(const RobotSaveData& robot, const PlayerModel& player);

private:
    Part<UIItemRobotSetBonusBar> _baseBar{this, "baseBar"};
    Part<Label> _noArtifactsHolder{this, "noArtifactsHolder"};
    Part<Image> _activeLevelBadge{this, "activeLevelBadge"};
    Part<Label> _activeLevelText{this, "activeLevelText", Required, "activeLevelBadge"};
    Part<Label> _installedArtifactsText{this, "installedArtifactsText"};
    Part<Label> _bonusDescriptionText{this, "bonusDescriptionText"};
};

} // namespace vettle
