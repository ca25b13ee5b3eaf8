#include "UI/Items/LevelWidgets.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Brush.h"
#include "Services/Map/MapService.h"
#include "Services/StaticData/MapData.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void DifficultySpriteChanger::OnCreated() {
    Listen<&DifficultySpriteChanger::ChangeElement>(Services().map.onDifficultyChanged);
    ChangeElement(Services().map.GetCurrentMapDifficulty());
}

void DifficultySpriteChanger::SetEasySprite(std::string picture) {
    _easySprite = std::move(picture);
    ChangeElement(Services().map.GetCurrentMapDifficulty());
}

void DifficultySpriteChanger::ChangeElement(LevelDifficulty difficulty) {
    const bool isOwn = difficulty == LevelDifficulty::Easy && !_easySprite.empty();
    sprite = isOwn ? _easySprite : Services().map.GetLevelFrames().GetLevelFrame(_levelState, difficulty).String();
}

// Draws a darker lower edge, as all buttons have.
void DifficultySpriteChanger::Draw(Brush& brush) {
    constexpr float kLip = 10;
    {
        const Brush::Turn lower(brush, Transform::Of({0, -kLip}, 0, {1, 1}));
        IconStyle lip = brush.GetLook().GetPicture(sprite);
        lip.color = (lip.color * 0.55f).WithAlpha(1);
        brush.DrawIcon(Rectangle(), lip);
    }
    Image::Draw(brush);
}

void LevelStarsComponent::Construct(MapService& map) {
    _map = &map;
    Listen(map.onDifficultyChanged, [this](LevelDifficulty) { ShowStars(); });
}

void LevelStarsComponent::Initialize(int levelIndex, bool isRevealedLater) {
    _levelIndex = levelIndex;
    if (isRevealedLater)
        for (Image* star : _stars) star->SetActive(false);
    else
        ShowStars();
}

void LevelStarsComponent::ShowStars() {
    const int earned = _map->GetCurrentMapLevelProgress(_map->GetCurrentMapDifficulty(), _levelIndex);
    for (int i = 0; i < _stars.Count(); ++i) _stars[i].SetActive(i < earned);
}

void LevelProgressMilestoneElement::Initialize(std::string sprite, std::string text, int milestoneValue) {
    _icon->sprite = std::move(sprite);
    _caption->text = std::move(text);
    _milestoneValue = milestoneValue;
    _starsText->text = Format("<sprite name=star> {0}", milestoneValue);
    _completedIcon->SetActive(false);
    _completedOverlay->group.alpha = 0;
}

void LevelProgressMilestoneElement::SetCompleted() {
    _completedIcon->SetActive(true);
    _starsText->SetActive(false);
}

Sequence LevelProgressMilestoneElement::AnimateCompletion() {
    SetCompleted();
    _completedIcon->group.alpha = 0;
    _completedIcon->scale = Vector3(2, 2, 1);
    Sequence completion;
    completion.Append(FadeTo(*_completedIcon, 1, Seconds(0.5))).Join(ScaleTo(*_completedIcon, 1, Seconds(0.5)));
    completion.Call([this] { _completedOverlay->group.alpha = 0.5f; });
    completion.Append(FadeTo(*_completedOverlay, 0, Seconds(0.3)));
    return completion;
}

} // namespace vettle
