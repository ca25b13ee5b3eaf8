#pragma once

#include "Features/Robots/ArtifactCards.h"
#include "Features/Robots/Artifacts/ArtifactCables.h"
#include "Features/Robots/Artifacts/ArtifactChangeAnimationContainer.h"
#include "Features/Robots/Artifacts/ArtifactChangeTracker.h"
#include "Features/Robots/Artifacts/ArtifactLevelUpView.h"
#include "Features/Robots/Artifacts/ArtifactUpgradePopup.h"
#include "Features/Robots/Artifacts/RobotArtifactVisual.h"
#include "Features/Robots/RobotWindowSection.h"
#include "UI/Robots/ArtifactInfoView.h"
#include "UI/Robots/ArtifactNotifications.h"
#include "UI/Robots/UIItemRobotSetBonusBar.h"

namespace vettle {

class RobotArtifactSlotView : public Button {
public:
    void Refresh(const PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot);
    void SetSelected(bool isSelected) { _selectedFrame->SetActive(isSelected); }
    ArtifactSlotType SlotType() const { return _slotType; }
    Vector2 Plug() const; // middle of the side that faces the robot, where the cable starts
    ArtifactSlotState State() const { return _state; }
    const std::string& Name() const { return _slotName; }
    void ShowHint(); // explains why the slot can't take an artifact

private:
    ArtifactSlotType _slotType{};
    ArtifactSlotState _state{};
    std::string _slotName, _hint;
    Part<Image> _selectedFrame{this, "selectedFrame"};
    Part<Image> _rarityBackground{this, "rarityBackground"};
    Part<Image> _art{this, "art"};
    Part<UIItemElementTypeSprite> _element{this, "element"};
    Part<Image> _typeIcon{this, "typeIcon"};
    Part<Label> _levelText{this, "levelText"};
    Part<Image> _lock{this, "lock"};
    Part<Image> _plus{this, "plus"};
    Part<RedDot> _redDot{this, "redDot"};
};

// Shows the robot's artifacts. For each slot the player can choose another artifact from the inventory or from another
// robot.
class ArtifactSection : public RobotWindowSection {
public:
    bool TryInterceptBackButtonClick() override;

private:
    void OnCreated() override;
    void OnInitialized(const RobotWindowParameter& parameter) override;
    void OnSelectionChanged(bool isActivated) override;
    void OnTabPressed() override;
    const Node& RobotPlace() const override { return IsMenuOpen() ? *_menuPlace : *_robotPlace; }

    bool IsMenuOpen() const { return _menu->IsActive(); }
    void Refresh();
    void HideChange(); // stops the animation about the last change
    void OnSlotPressed(RobotArtifactSlotView& slot);
    void ShowSelectedSlot();
    void ShowCables(const RobotContainer& robot, const PlayerModel& player);
    void SetRoomReserved(bool isReserved);

    void OpenMenu(ArtifactSlotType slot);
    void CloseMenu();
    void Select(std::size_t card);
    void ShowOwner(const RobotContainer* owner);
    void OnEquipPressed();
    Task<> EquipAsync(ArtifactCardEntry entry);
    void OnUnequipPressed();
    void OnArtifactsChanged();
    Task<> CloseAfterChangeAsync();
    Task<> LevelUpAsync();

    std::optional<ArtifactSlotType> _selectedSlot;
    ArtifactSlotType _menuSlot{};
    std::vector<ArtifactCardEntry> _entries;
    std::vector<ArtifactEquipItemView*> _cards;
    std::size_t _selectedCard = 0;
    ArtifactChangeTracker _tracker;
    Latest _closing;
    LatestTween _movingSlots, _movingCables;
    Running _upgrading;
    // The player's answers about precious artifacts. They hold until the window closes.
    const std::shared_ptr<std::vector<PreciousArtifactUse>> _agreed =
        std::make_shared<std::vector<PreciousArtifactUse>>();

    Part<Image> _lock{this, "lock", Required, "tabButton"}; // shown until the player has unlocked artifacts
    Part<View> _menuPlace{this, "menuPlace"};
    Part<ArtifactCables> _cables{this, "cables"}; // behind the robot
    Part<Label> _title{this, "title", Required, "content"};
    Part<Label> _hint{this, "hint", Required, "content"};
    PartList<RobotArtifactSlotView> _slots{this, "slots", 6, "content"};
    Part<UIItemRobotSetBonusBar> _wornSets{this, "wornSets", Required, "content"}; // on the platform
    Part<RobotArtifactVisual> _artifactVisual{this, "artifactVisual", Required, "content"};
    Part<ArtifactInfoView> _info{this, "info", Required, "content"};
    Part<ArtifactLevelUpView> _levelUp{this, "levelUp", Required, "content"};
    Part<Button> _changeArtifactButton{this, "changeArtifactButton", Required, "content"};
    Part<View> _menu{this, "menu", Required, "content"};
    Part<ScrollView> _cardList{this, "cardList", Required, "menu"};
    Part<UIItemRobotSetBonusBar> _setBonusBar{this, "setBonusBar", Required, "menu"};
    // names the other robot that has the artifact
    Part<Button> _usedWarningButton{this, "usedWarningButton", Required, "menu"};
    Part<Image> _usedWarningShield{this, "usedWarningShield", Required, "usedWarningButton"};
    Part<Label> _usedWarningText{this, "usedWarningText", Required, "usedWarningButton"};
    Part<Button> _equipButton{this, "equipButton", Required, "menu"};
    Part<Button> _unequipButton{this, "unequipButton", Required, "menu"};
    Part<ArtifactChangeAnimationContainer> _equipAnimation{this, "equipAnimation"};
    Part<ArtifactChangeAnimationContainer> _unequipAnimation{this, "unequipAnimation"};
};

} // namespace vettle
