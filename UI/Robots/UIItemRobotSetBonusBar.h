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
    int EquippedCount() const { return _equippedCount; }
    void OpenHint();

private:
    void OnCreated() override;

    const ArtifactSetConfig* _set = nullptr; // the backend keeps each configuration that there was
    int _equippedCount = 0;
    Part<Image> _iconImage{this, "iconImage"};
    Part<Label> _countText{this, "countText"};
    Part<Label> _bonusText{this, "bonusText"};
};

// The sets of the robot's artifacts, in the order of their table. Not seen without any.
class UIItemRobotSetBonusBar : public View {
public:
    void Show(const RobotSaveData& robot, PlayerModel& player);

private:
    PartList<UIItemRobotSetBonusIcon> _icons{this, "icons", 4};
};

} // namespace vettle
