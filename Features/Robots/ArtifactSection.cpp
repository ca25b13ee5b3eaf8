#include "Features/Robots/ArtifactSection.h"

#include "Features/Robots/Artifacts/ArtifactUpgradeScreenPopup.h"
#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Features/Robots/Modules/OwnerRobotPopup.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Robots/ArtifactsResourceProvider.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/ShopData.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Items/UnlockLevelText.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

static RobotHandler::RobotPtr CurrentRobot() { return Services().robots.GetCurrentRobotContainer(); }

// Checks `isNeeded` for the current robot. Returns false while artifacts are locked.
static bool IsNeededNow(const std::function<bool(const PlayerModel&, const RobotSaveData&)>& isNeeded) {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const auto robot = CurrentRobot();
    return player && robot && player->Artifacts().isUnlocked && isNeeded(*player, robot->Data());
}

// The other robot that has the artifact, or null.
static RobotHandler::RobotPtr OwnerOf(const ArtifactCardEntry& entry) {
    return entry.state == ArtifactEquipItemState::EquippedOnOtherRobot
               ? Services().robots.GetRobotContainerByAttachedModuleTemplateId(entry.ownerSkeletonId)
               : nullptr;
}

// A slot

void RobotArtifactSlotView::Refresh(const PlayerModel& player, const RobotSaveData& robot,
                                    const ArtifactSlotConfig& slot) {
    _slotType = slot.slotType;
    _state = GetSlotState(player, robot, slot);
    const auto* const looks = Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
    const ArtifactSlotStaticData* const look = looks->GetSlot(slot.staticDataAddressableKey);
    _slotName = look ? Translate(look->nameLocalizationKey) : ToName(slot.slotType);
    const ArtifactItem* const artifact =
        _state == ArtifactSlotState::Occupied ? robot.TryGetEquippedArtifact(slot.slotType) : nullptr;
    _rarityBackground->color = artifact
                                   ? StaticData().colors->GetColorForRarity(artifact->rarityConfig->rarity).ToColor()
                                   : Stage::Current().look.GetColor("plate");
    const std::string type = look ? look->typeSprite.String() : "";
    const bool isLocked = _state == ArtifactSlotState::Locked && look && !look->lockedArtSprite.IsEmpty();
    _art->sprite = artifact ? ArtifactLook(*artifact).GetArt() : isLocked ? look->lockedArtSprite.String() : type;
    _typeIcon->sprite = artifact ? type : "";
    _art->group.alpha = artifact ? 1 : 0.35f;
    _element->UpdateElementSprite(artifact ? artifact->element : ElementType::None);
    _levelText->text = artifact ? std::to_string(artifact->DisplayLevel()) : "";
    _lock->SetActive(_state == ArtifactSlotState::Locked);
    _plus->SetActive(_state == ArtifactSlotState::Available);
    _redDot->ShowWhile([&slot] {
        return IsNeededNow(
            [&](auto& now, const auto& wearer) { return IsNotificationNeededForSlot(now, wearer, slot); });
    });
    _hint = Translate("feature_artifact_no_suitable_artifacts");
    if (_state == ArtifactSlotState::Locked)
        _hint = Translate("feature_artifact_description_hint_for_modules", slot.unlockRequirement->requiredModulesCount,
                          Translate(GetRarityNameKey(slot.unlockRequirement->requiredModuleMinRarity)), _slotName);
}

Vector2 RobotArtifactSlotView::Plug() const {
    const Vector3 place = anchoredPosition;
    return {place.x + (place.x > 0 ? -0.5f : 0.5f) * Size().x, place.y};
}

void RobotArtifactSlotView::ShowHint() {
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(*this,
                                                               {.name = Translate("txt_common_special_slot", _slotName),
                                                                .description = _hint,
                                                                .anchorPosition = TooltipAnchorPosition::MiddleLeft});
}

// The section

void ArtifactSection::OnCreated() {
    RobotWindowSection::OnCreated();
    for (RobotArtifactSlotView* const slot : _slots) slot->OnClick([this, slot] { OnSlotPressed(*slot); });
    _changeArtifactButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        if (_selectedSlot) OpenMenu(*_selectedSlot);
    });
    _usedWarningButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        const ArtifactCardEntry& entry = _entries[_selectedCard];
        if (auto owner = OwnerOf(entry)) ShowArtifactOwnerAsync(entry.artifact, std::move(owner), false);
    });
    for (Button* const button : {&*_equipButton, &*_unequipButton}) IgnoreAccidentalTaps(*button);
    _equipButton->OnClick([this] { OnEquipPressed(); });
    _unequipButton->OnClick([this] { OnUnequipPressed(); });
    Listen(_levelUp->clicked, [this] {
        if (!_upgrading.IsRunning()) _upgrading = Running(LevelUpAsync());
    });
    _equipAnimation->Initialize(GameSound::ArtifactEquipped);
    _unequipAnimation->Initialize(GameSound::ArtifactUnequipped);
    _menu->SetActive(false);
}

void ArtifactSection::OnInitialized(const RobotWindowParameter&) {
    _cables->SetParent(*Stage().robot.Parent());
    _cables->SetSiblingIndex(Stage().platform.SiblingIndex());
    _tabButton->Dot().ShowWhile([] { return IsNeededNow(IsNotificationNeededForArtifacts); });
    _levelUp->Dot().ShowWhile([this] {
        return _selectedSlot && IsNeededNow([slot = *_selectedSlot](auto& player, const auto& robot) {
                   return IsLevelUpAvailable(player, robot, slot);
               });
    });
    Listen(Services().robots.onRobotUpdated, [this](const auto&) { Refresh(); });
    Listen(Services().robots.onDefaultRobotChanged, [this](const auto&...) {
        HideChange(); // the animation belongs to the previous robot
        _selectedSlot.reset();
        CloseMenu();
        Refresh();
    });
    Listen<ArtifactInventoryChangedMessage, &ArtifactSection::OnArtifactsChanged>(Services().hub);
    KeepUpToDate<&ArtifactSection::Refresh, ArtifactLevelProgressChangedMessage, ArtifactsFeatureUnlockedMessage>(
        *this);
    Refresh();
}

// Artifacts stay locked until the player reaches their level on the trophy road.
void ArtifactSection::OnTabPressed() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    if (player->Artifacts().isUnlocked) return onTabPressed.Raise();
    GivePressFeedback(GameSound::ClickTab);
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
        *_tabButton, {.name = Translate("robot_window_tab_artifacts"),
                      .description = GetUnlockText<ArtifactsFeatureUnlockReward>("robot_window_text_artifacts_locked"),
                      .anchorPosition = TooltipAnchorPosition::MiddleLeft});
}

void ArtifactSection::HideChange() {
    _equipAnimation->Hide();
    _unequipAnimation->Hide();
}

void ArtifactSection::OnSelectionChanged(bool isActivated) {
    HideChange();
    _selectedSlot.reset();
    CloseMenu();
    _artifactVisual->SetShown(isActivated);
    if (!isActivated) return _cables->Hide();
    Stage().handler.ShowParts({.robotInfo = true});
    Stage().handler.AllowSwitching(true);
    Stage().handler.UpdateCurrencyBar(false);
    if (const auto robot = CurrentRobot()) {
        Stage().robot.ClearHighlight();
        Stage().robot.UpdateSkins(*robot);
    }
    Refresh();
}

void ArtifactSection::Refresh() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const auto robot = CurrentRobot();
    if (!player) return;
    _lock->SetActive(!player->Artifacts().isUnlocked);
    int index = 0;
    for (const ArtifactSlotConfig& slot : player->Config().artifactSlotsConfig)
        if (robot && index < _slots.Count()) _slots[index++].Refresh(*player, robot->Data(), slot);
    for (RobotArtifactSlotView* const slot : _slots) slot->SetActive(robot != nullptr);
    _wornSets->SetActive(false);
    if (robot) _wornSets->Show(robot->Data(), *player);
    if (robot && IsSelected()) ShowCables(*robot, *player);
    if (_selectedSlot && !(robot && robot->Data().TryGetEquippedArtifact(*_selectedSlot))) _selectedSlot.reset();
    if (!IsMenuOpen()) ShowSelectedSlot();
}

void ArtifactSection::ShowCables(const RobotContainer& robot, const PlayerModel& player) {
    const ArtifactSetConfig* activeSet = nullptr;
    for (const ArtifactSetConfig& set : player.Config().artifactSetsConfig)
        if (!activeSet && set.GetBonusMechanicLevel(robot.Data()) > 0) activeSet = &set;
    std::vector<ArtifactCable> cables;
    for (const RobotArtifactSlotView* const slot : _slots) {
        const ArtifactItem* const artifact = robot.Data().TryGetEquippedArtifact(slot->SlotType());
        const ArtifactSetStaticData* const look = artifact ? ArtifactLook(*artifact).set : nullptr;
        if (look)
            cables.push_back({.plug = slot->Plug(),
                              .color = look->bonusBackgroundColor.ToColor(),
                              .isLit = activeSet && artifact->SetId() == activeSet->setId});
    }
    const auto& looks = *Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
    _cables->Show(std::move(cables), activeSet ? looks.GetSet(activeSet->staticDataAddressableKey) : nullptr);
}

void ArtifactSection::SetRoomReserved(bool isReserved) {
    const std::string motion = isReserved ? "PlacesMakeRoom" : "PlacesTakeRoom";
    _movingSlots.Start(MotionOf(*_slots[0].Parent(), motion));
    _movingCables.Start(MotionOf(*_cables, motion));
    _wornSets->group.alpha = isReserved ? 0 : 1;
    Stage().handler.SetRoomReserved(isReserved);
}

void ArtifactSection::OnSlotPressed(RobotArtifactSlotView& slot) {
    GivePressFeedback(GameSound::ClickTab);
    if (IsMenuOpen() && slot.State() == ArtifactSlotState::Occupied) return OpenMenu(slot.SlotType());
    if (slot.State() == ArtifactSlotState::Available) return OpenMenu(slot.SlotType());
    if (slot.State() != ArtifactSlotState::Occupied) return slot.ShowHint();
    HideChange(); // the animation belongs to another slot
    _selectedSlot = slot.SlotType();
    ShowSelectedSlot();
}

void ArtifactSection::ShowSelectedSlot() {
    for (RobotArtifactSlotView* const slot : _slots) slot->SetSelected(_selectedSlot == slot->SlotType());
    const auto robot = CurrentRobot();
    const ArtifactItem* const artifact =
        robot && _selectedSlot ? robot->Data().TryGetEquippedArtifact(*_selectedSlot) : nullptr;
    _info->SetActive(artifact != nullptr);
    _changeArtifactButton->SetActive(artifact != nullptr);
    _hint->SetActive(!artifact);
    _levelUp->SetActive(artifact != nullptr);
    if (!artifact) return _artifactVisual->Hide();
    _artifactVisual->Show(*artifact);
    _info->ShowArtifact(*artifact, *robot);
    _levelUp->SetMaxLevelState(artifact->IsMaxLevel());
    _levelUp->Dot().Refresh();
}

// The menu

void ArtifactSection::OpenMenu(ArtifactSlotType slot) {
    const auto robot = CurrentRobot();
    if (!robot) return;
    HideChange();
    _tracker.RememberState(*robot);
    Stage().handler.AllowSwitching(false);
    _menuSlot = slot;
    if (!IsMenuOpen()) {
        SetRoomReserved(true);
        FadeIn(*_menu, Seconds(0.25));
    }
    _menu->SetActive(true);
    _changeArtifactButton->SetActive(false);
    _levelUp->SetActive(false);
    _hint->SetActive(false);
    for (RobotArtifactSlotView* const each : _slots) {
        each->SetSelected(each->SlotType() == slot);
        if (each->SlotType() == slot) _title->text = Translate("feature_builder_btn_title_modul", each->Name());
    }
    _setBonusBar->Show(robot->Data(), Services().backend.Player());
    ShowOwner(nullptr);
    for (ArtifactEquipItemView* const card : std::exchange(_cards, {})) card->DestroyAtOnce();
    _entries = CollectArtifactCards(Services().backend.Player(), *robot, slot);
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        auto& card = Build<ArtifactEquipItemView>(_cardList->Content(), "card");
        card.Show(_entries[i]);
        card.OnClick([this, i] {
            GivePressFeedback(GameSound::ClickItem);
            Select(i);
        });
        _cards.push_back(&card);
    }
    for (View* const part : std::initializer_list<View*>{&*_info, &*_equipButton, &*_unequipButton})
        part->SetActive(false);
    _artifactVisual->Hide();
    const auto first = std::ranges::find_if(_cards, [](const auto* card) { return card->interactable.Get(); });
    _selectedCard = static_cast<std::size_t>(first - _cards.begin());
    if (first != _cards.end()) Select(_selectedCard);
    PlaceRobot(Seconds(0.25));
}

void ArtifactSection::CloseMenu() {
    if (!IsMenuOpen()) return;
    _menu->SetActive(false);
    SetRoomReserved(false);
    _title->text = Translate("robot_window_tab_artifacts");
    Stage().handler.ShowPowerChange(0); // the menu no longer previews an artifact
    Stage().handler.AllowSwitching(true);
    ShowSelectedSlot();
    PlaceRobot(Seconds(0.25));
}

void ArtifactSection::Select(std::size_t index) {
    _selectedCard = index;
    for (std::size_t i = 0; i < _cards.size(); ++i) _cards[i]->SetSelected(i == index);
    const ArtifactCardEntry& entry = _entries[index];
    const auto robot = CurrentRobot();
    const bool isWorn = entry.state == ArtifactEquipItemState::EquippedOnCurrentRobot;
    _equipButton->SetActive(!isWorn);
    _unequipButton->SetActive(isWorn);
    _info->SetActive(true);
    _artifactVisual->Show(entry.artifact);
    _info->ShowArtifact(entry.artifact, *robot, isWorn ? nullptr : robot->Data().TryGetEquippedArtifact(_menuSlot));
    Stage().handler.ShowPowerChange(entry.powerDifference);
    ShowOwner(OwnerOf(entry).get());
}

void ArtifactSection::ShowOwner(const RobotContainer* owner) {
    _usedWarningButton->SetActive(owner);
    if (!owner) return;
    _usedWarningText->text = Translate("feature_builder_error_title_used_in", owner->Data().name);
    _usedWarningShield->SetActive(GetDefenceSquadRobots(Services().backend.Player()).Contains(owner->Id()));
}

void ArtifactSection::OnEquipPressed() {
    GivePressFeedback(GameSound::ClickTab);
    if (_selectedCard < _entries.size()) EquipAsync(_entries[_selectedCard]);
}

Task<> ArtifactSection::EquipAsync(ArtifactCardEntry entry) {
    const auto owner = OwnerOf(entry);
    if (owner && !co_await ShowArtifactOwnerAsync(entry.artifact, owner, true)) co_return;
    HandleActionOutcome(Services().robots.TryAttachArtifact(entry.artifact, entry.ownerSkeletonId));
}

void ArtifactSection::OnUnequipPressed() {
    GivePressFeedback(GameSound::ClickTab);
    HandleActionOutcome(Services().robots.TryDetachArtifact(_menuSlot));
}

// The message arrives before the robots are updated. `CloseAfterChangeAsync` therefore waits for the next frame.
void ArtifactSection::OnArtifactsChanged() {
    if (!IsMenuOpen()) return Refresh();
    _closing.Start([this] { return CloseAfterChangeAsync(); });
}

Task<> ArtifactSection::CloseAfterChangeAsync() {
    co_await NextFrame();
    const auto robot = CurrentRobot();
    if (!robot || !IsMenuOpen()) co_return;
    const bool isEquipped = robot->Data().TryGetEquippedArtifact(_menuSlot);
    _selectedSlot = isEquipped ? std::optional(_menuSlot) : std::nullopt;
    CloseMenu();
    Refresh();
    (isEquipped ? _equipAnimation : _unequipAnimation)
        ->Play(_tracker.GetPowerDifference(*robot), _tracker.TryGetShownSetBonusChange(*robot));
}

Task<> ArtifactSection::LevelUpAsync() {
    const auto robot = CurrentRobot();
    if (!robot || !_selectedSlot) co_return;
    GivePressFeedback(GameSound::ClickTab);
    const auto upgraded =
        co_await Services()
            .popups.EnqueueFirst<ArtifactUpgradePopup>({robot->Data().skeletonModuleId, *_selectedSlot, _agreed})
            .AwaitClosed();
    if (upgraded.IsCompleted())
        co_await Services().popups.EnqueueFirst<ArtifactUpgradeScreenPopup>({upgraded.output}).AwaitClosed();
}

bool ArtifactSection::TryInterceptBackButtonClick() {
    if (!IsMenuOpen()) return false;
    GivePressFeedback(GameSound::ClickBack);
    CloseMenu();
    return true;
}

} // namespace vettle
