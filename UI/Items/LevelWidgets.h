// Small views that show the player's progress in the campaign.
#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/StaticData/MapData.h"

namespace vettle {

class MapService;

// The frame of a level in one state. Its shape depends on the selected difficulty.
class DifficultySpriteChanger : public Image {
public:
    void ChangeElement(LevelDifficulty difficulty);
    // the sector's own picture for the easy difficulty; if empty, the general one is used
    void SetEasySprite(std::string picture);
    void Draw(Brush& brush) override;

private:
    void OnCreated() override;

    Setting<LevelState> _levelState{this, "levelState"};
    std::string _easySprite;
};

// The stars that the player has earned in a level, at the selected difficulty.
class LevelStarsComponent : public View {
public:
    void Construct(MapService& map);
    // Pass true if the caller reveals the stars one by one: they are hidden until then.
    void Initialize(int levelIndex, bool isRevealedLater = false);
    Image& Star(int index) const { return _stars[index]; }

private:
    void ShowStars();

    MapService* _map = nullptr;
    int _levelIndex = 0;
    PartList<Image> _stars{this, "stars", 3};
};

class LevelProgressMilestoneElement : public View {
public:
    void Initialize(std::string sprite, std::string text, int milestoneValue);
    int MilestoneValue() const { return _milestoneValue; }

    void SetCompleted();
    Sequence AnimateCompletion(); // the caller has to play it

private:
    int _milestoneValue = 0;
    Part<Image> _icon{this, "icon"};
    Part<Label> _caption{this, "caption"};
    Part<Image> _completedIcon{this, "completedIcon"};
    Part<Image> _completedOverlay{this, "completedOverlay"};
    Part<Label> _starsText{this, "starsText"}; // the number of stars needed
};

} // namespace vettle
