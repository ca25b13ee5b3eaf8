#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

struct ArtifactSetConfig;
struct PlayerModel;
struct RobotSaveData;

// One set of which the robot wears something. A press tells what each level brings.
class UIItemRobotSetBonusIcon : public Button {
public:
    void Show(const ArtifactSetConfig& set, int equippedCount, int activeLevel);
    int ActiveLevel() const { return _activeLevel; }
    void HideLevel() { _bonusText->SetActive(false); } // somebody else tells it
    std::string GetBonusDescription() const;           // of its active level
    void OpenHint();

private:
    void OnCreated() override;

    const ArtifactSetConfig* _set = nullptr; // the backend keeps each configuration that there was
    int _equippedCount = 0;
    int _activeLevel = 0;
    Part<Image> _iconImage{this, "iconImage"};
    Part<Image> _normalCircle{this, "normalCircle"};     // it is awake
    Part<Image> _upgradedCircle{this, "upgradedCircle"}; // at its last level
    Part<Label> _countText{this, "countText"};
    Part<Label> _bonusText{this, "bonusText"};
};

// The sets of the robot's artifacts, in the order of their table. Not seen without any.
class UIItemRobotSetBonusBar : public View {
public:
    void Show(const RobotSaveData& robot, PlayerModel& player);
    UIItemRobotSetBonusIcon* TryGetActivatedIcon() const; // the first; null if no set has woken
    void HideNotActivatedIcons();

private:
    PartList<UIItemRobotSetBonusIcon> _icons{this, "icons", 4};
};

// The same with what the first set that has woken does, and how many artifacts there are.
class UIItemExtendedRobotSetBonusBar : public View {
public:
    void Show(const RobotSaveData& robot, PlayerModel& player);

private:
    Part<UIItemRobotSetBonusBar> _baseBar{this, "baseBar"};
    Part<Label> _noArtifactsHolder{this, "noArtifactsHolder"};
    Part<Image> _activeLevelBadge{this, "activeLevelBadge"};
    Part<Label> _activeLevelText{this, "activeLevelText", Required, "activeLevelBadge"};
    Part<Label> _installedArtifactsText{this, "installedArtifactsText"};
    Part<Label> _bonusDescriptionText{this, "bonusDescriptionText"};
};

} // namespace vettle
