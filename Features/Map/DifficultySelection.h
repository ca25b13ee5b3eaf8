#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Services/Events/EventType.h"
#include "Services/StaticData/MapData.h"

namespace vettle {

// One difficulty in the list, with the sector's completion or the stars that unlock it.
class DifficultyOptionView : public View {
public:
    LevelDifficulty DifficultyValue() const { return _difficultyValue; }
    void Refresh(bool isSelected);
    Event<LevelDifficulty> onClick;

private:
    void OnCreated() override;

    Setting<LevelDifficulty> _difficultyValue{this, "difficultyValue"};
    Setting<Color> _selectedStateColor{this, "selectedStateColor"};
    Setting<Color> _defaultColor{this, "defaultColor"};
    Part<Image> _chosen{this, "chosen"}; // a frame around the current difficulty
    Part<Button> _button{this, "button"};
    Part<Scenery> _view{this, "view"}; // the sector's day, night or storm
    Part<Label> _caption{this, "caption"};
    Part<Label> _completionPercentText{this, "completionPercentText"};
    Part<Image> _unusedDifficultyIndicator{this, "unusedDifficultyIndicator"};
    Part<View> _blocker{this, "blocker"}; // a lock over it
    Part<Label> _blockerCaption{this, "blockerCaption", Required, "blocker"};
};

// Shows the current difficulty and lets the player choose another one.
class DifficultySelectionComponent : public View {
public:
    Event<std::string> lockedDifficultyClicked; // with a hint how to unlock it

private:
    void OnCreated() override;
    void UpdateCurrentMapType(const EventType::OnMainMapUpdateType& update);
    void UpdateViews();
    void OnOptionSelected(LevelDifficulty difficulty);
    std::string GetLockedDifficultyHintText(LevelDifficulty difficulty) const;
    void SetListOpen(bool isOpen);
    void ShowNewDifficulty();
    Task<> PlayUnlockAsync(LevelDifficulty difficulty, CancelToken token);

    Part<Button> _selector{this, "selector"};
    Part<Label> _difficultyCaption{this, "difficultyCaption", Required, "selector"};
    Part<Image> _arrowUp{this, "arrowUp", Required, "selector"};
    Part<Image> _arrowDown{this, "arrowDown", Required, "selector"};
    Part<Image> _unusedDifficultyIndicator{this, "unusedDifficultyIndicator"};
    Part<View> _difficultiesContainer{this, "difficultiesContainer"};
    PartList<DifficultyOptionView> _difficultyOptions{this, "difficultyOptions", 3, "difficultiesContainer"};
    Part<View> _unlockContainer{this, "unlockContainer"}; // announces a new difficulty
    Part<Label> _unlockName{this, "unlockName", Required, "unlockContainer"};

    LatestTween _lockOpens;
    MapSectorType _mapType{}; // the sector that is shown; None: the global map
};

std::string GetDifficultyCaption(LevelDifficulty difficulty); // in the player's language

} // namespace vettle
