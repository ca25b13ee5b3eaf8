#include "Features/Map/DifficultySelection.h"

#include "Platform/Engine/UI/Timelines.h"
#include "Platform/Values/Format.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"

namespace vettle {

std::string GetDifficultyCaption(LevelDifficulty difficulty) {
    const auto& captions = Services().map.GetMapInfo().difficultyCaptions;
    const auto* const caption = FindFirst(captions, &LevelDifficultyCaption::difficulty, difficulty);
    return caption ? Translate(caption->nameLocalizationKey) : std::string();
}

void DifficultyOptionView::OnCreated() {
    _caption->text = GetDifficultyCaption(_difficultyValue);
    _button->OnClick([this] { onClick.Raise(_difficultyValue); });
}

void DifficultyOptionView::Refresh(bool isSelected) {
    const MapService& map = Services().map;
    const bool isUnlocked = map.IsDifficultyUnlocked(_difficultyValue);
    _caption->color = isSelected ? _selectedStateColor : _defaultColor;
    _chosen->SetActive(isSelected);
    _unusedDifficultyIndicator->SetActive(isUnlocked && !map.WasDifficultyUsedInCurrentSector(_difficultyValue));
    const auto [progress, total] = map.GetMapTotalProgress(_difficultyValue, map.GetCurrentMapType());
    const float share = total > 0 ? static_cast<float>(progress) / static_cast<float>(total) : 0;
    _completionPercentText->text = Translate("common_percentage", RoundedHalfToEven<int>(share * 100));
    _blocker->SetActive(!isUnlocked);
    _blockerCaption->text =
        std::to_string(map.GetProgressToUnlock(map.GetStartingMapType(), _difficultyValue).value_or(0));
}

void DifficultySelectionComponent::OnCreated() {
    using Self = DifficultySelectionComponent;
    Listen<&Self::UpdateCurrentMapType>(Services().events.On<EventType::OnMainMapUpdateType>());
    Listen(Services().map.onDifficultyChanged, [this](LevelDifficulty) { UpdateViews(); });
    for (DifficultyOptionView* option : _difficultyOptions) Listen<&Self::OnOptionSelected>(option->onClick);
    _selector->OnClick([this] {
        GivePressFeedback(GameSound::ClickDefault);
        SetListOpen(!_difficultiesContainer->IsActiveSelf());
        ShowNewDifficulty();
    });
    Services().input.CloseOnBackKey(*_difficultiesContainer, [this] { SetListOpen(false); });
    _unlockContainer->SetActive(false);
    SetListOpen(false);
    UpdateViews();

    MapAnimationsContainer& animations = Services().map.animations;
    if (const auto* const unlock = animations.Find(MapAnimation::DifficultyUnlock))
        animations.controller.Add(
            MapAnimation::DifficultyUnlock, *this,
            [this, difficulty = unlock->difficulty](CancelToken token) { return PlayUnlockAsync(difficulty, token); });
}

void DifficultySelectionComponent::UpdateCurrentMapType(const EventType::OnMainMapUpdateType& update) {
    _mapType = update.state;
    _lockOpens.Complete(); // its end would hide the lock of the next sector
    SetListOpen(false);
    UpdateViews();
}

void DifficultySelectionComponent::UpdateViews() {
    const LevelDifficulty current = Services().map.GetCurrentMapDifficulty();
    _difficultyCaption->text = GetDifficultyCaption(current);
    for (DifficultyOptionView* option : _difficultyOptions) option->Refresh(option->DifficultyValue() == current);
    const MapService& map = Services().map;
    _unusedDifficultyIndicator->SetActive(std::ranges::any_of(_difficultyOptions, [&](const auto* option) {
        return map.IsDifficultyUnlocked(option->DifficultyValue()) &&
               !map.WasDifficultyUsedInCurrentSector(option->DifficultyValue());
    }));
}

void DifficultySelectionComponent::OnOptionSelected(LevelDifficulty difficulty) {
    if (!Services().map.IsDifficultyUnlocked(difficulty)) {
        GivePressFeedback(GameSound::ClickInactiveButton);
        return lockedDifficultyClicked.Raise(GetLockedDifficultyHintText(difficulty));
    }
    GivePressFeedback(GameSound::ClickItem);
    Services().map.UpdateUsedDifficulty(difficulty);
    Services().map.SetMapDifficulty(_mapType, difficulty);
    SetListOpen(false);
    UpdateViews(); // the change may have been refused
}

std::string DifficultySelectionComponent::GetLockedDifficultyHintText(LevelDifficulty difficulty) const {
    const auto easier = static_cast<LevelDifficulty>(static_cast<int>(difficulty) - 1);
    const int stars = Services().map.GetProgressToUnlock(_mapType, difficulty).value_or(0);
    return Format(Translate("feature_map_hint_difficulty_locked"), stars, GetDifficultyCaption(easier));
}

void DifficultySelectionComponent::SetListOpen(bool isOpen) {
    _difficultiesContainer->SetActive(isOpen);
    _arrowUp->SetActive(!isOpen);
    _arrowDown->SetActive(isOpen);
    Services().events.Raise(EventType::OnGlobalDifficultyStateChanged{isOpen});
}

// Plays once, when the player first opens the list after a new difficulty was unlocked. In another sector, it may still
// be locked.
void DifficultySelectionComponent::ShowNewDifficulty() {
    const LevelDifficulty opened = Services().map.GetNewUnlockedDifficulty();
    if (opened == LevelDifficulty::Easy || !Services().map.IsDifficultyUnlocked(opened)) return;
    for (DifficultyOptionView* option : _difficultyOptions)
        if (option->DifficultyValue() == opened) _lockOpens.Start(MotionOf(*option, "DifficultyAvailable"));
    Services().map.ResetNewUnlockedDifficulty();
}

Task<> DifficultySelectionComponent::PlayUnlockAsync(LevelDifficulty difficulty, CancelToken token) {
    _unlockName->text =
        Format(Translate("feature_map_list_text_difficulty_unlocked"), GetDifficultyCaption(difficulty));
    Services().audio.PlaySound(AudioContainer{{}, "LockOpens"});
    return Play(MotionOf(*this, "DifficultyUnlocked")).Ended(std::move(token), WhenCancelled::Complete);
}

} // namespace vettle
