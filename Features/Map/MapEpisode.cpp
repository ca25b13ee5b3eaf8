#include "Features/Map/MapEpisode.h"

#include "Features/Map/SagaLevelInfoPopup.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Battles/AutoplayService.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

static Box BoxAround(Vector2 middle, Vector2 size) { return {middle - size * 0.5f, middle + size * 0.5f}; }

void MapEpisode::Construct(AssetReference<MapSectorNarrativesStaticData> narrative) {
    _narrative = std::move(narrative);
    Listen<&MapEpisode::ApplyDifficulty>(Services().map.onDifficultyChanged);
    ApplyDifficulty(Services().map.GetCurrentMapDifficulty());
    for (int i = 0; i < _levelPoints.Count(); ++i) {
        MapRoad* const road = i > 0 && i <= _roads.Count() ? &_roads[i - 1] : nullptr;
        if (road) road->Connect(_levelPoints[i - 1].LocalPosition(), _levelPoints[i].LocalPosition());
        _levelPoints[i].Initialize(i + 1, road, _lockedLevel);
        Listen<&MapEpisode::OnPVEPointClick>(_levelPoints[i].onClick);
    }
    PlaceRobot();
}

// Places the robot near the next level, where it hides as little of the levels as possible.
void MapEpisode::PlaceRobot() {
    // Levels count from 1, so this is the index of the next one.
    const int next = Services().map.GetCurrentMaxUnlockedLevel();
    const bool isThere = next >= 0 && next < _levelPoints.Count();
    _robot->SetActive(isThere);
    if (!isThere) return;
    const Vector2 level = _levelPoints[next].LocalPosition();
    const float size = _levelPoints[next].scale->x * 0.8f;
    // The area that the robot hides, and its distance from the level.
    std::pair best{std::numeric_limits<float>::max(), 0.0f};
    for (float x = -320; x <= 320; x += 20)
        for (float y = -160; y <= 220; y += 20) {
            const Vector2 place = level + Vector2{x, y};
            const Box figure = BoxAround(place, Vector2{124, 246} * size);
            if (std::abs(place.x) > 880 || figure.min.y < -400) continue; // outside the screen, or behind the HUD
            const std::pair now{GetHiddenArea(figure, next), Vector2{x, y}.Length()};
            if (now >= best) continue;
            best = now;
            _robot->SetLocalPosition(place);
        }
    _robot->scale = Vector3(size, size, 1);
}

// The area of the levels, with their numbers and stars, that the figure covers.
float MapEpisode::GetHiddenArea(const Box& figure, int nextLevel) const {
    float area = 0;
    for (int i = 0; i < _levelPoints.Count(); ++i) {
        const float size = _levelPoints[i].scale->x;
        const Vector2 middle = _levelPoints[i].LocalPosition();
        const Box level = i == nextLevel ? BoxAround(middle, Vector2{160, 160} * size)
                                         : BoxAround(middle + Vector2{0, -12} * size, Vector2{112, 148} * size);
        const Vector2 covered = Common(figure, level).Size();
        area += covered.x * covered.y;
    }
    return area;
}

void MapEpisode::ApplyDifficulty(LevelDifficulty difficulty) {
    const bool isDay = difficulty == LevelDifficulty::Easy;
    _dayBackground->SetActive(isDay);
    _nightBackground->SetActive(!isDay);
    const Look& look = Stage::Current().look;
    for (MapRoad* road : _roads)
        road->SetGround(isDay ? _roadBed : look.GetColor("roadBedNight"),
                        isDay ? _roadAhead : look.GetColor("roadAheadNight"));
    PlaceRobot();
}

void MapEpisode::OnPVEPointClick(int levelIndex) {
    GivePressFeedback(GameSound::ClickTab);
    OpenSagaLevelInfoPopup(levelIndex);
}

void MapEpisode::OpenSagaLevelInfoPopup(int levelIndex) {
    const Handle<MapEpisode> self(*this);
    Services().popups.EnqueueLast<SagaLevelInfoPopup>({
        .levelIndex = levelIndex,
        .onChallenge =
            [self, levelIndex] {
                if (self) self->PlayDialogueAndLaunchBattle(levelIndex);
            },
        .onGoToLevel =
            [self](int other) {
                if (self) self->OpenSagaLevelInfoPopup(other);
            },
    });
}

Task<> MapEpisode::PlayDialogueAndLaunchBattle(int levelIndex) {
    Services().map.SetCurrentLevelIndex(levelIndex);
    const auto backKey = Services().input.BlockBackKey();
    co_await TryPlayDialogueAsync(levelIndex);
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
}

// The dialogue counts as seen before it plays, so it never plays twice.
Task<> MapEpisode::TryPlayDialogueAsync(int levelIndex) {
    if (Services().autoplay.IsAutoplayTutorialConditionMet(Services().map.GetCurrentLevelMode()))
        co_return; // the lesson about autoplay comes first
    constexpr MapDialogueType kBefore = MapDialogueType::PreBattle;
    const MapSectorType sector = Services().map.GetCurrentMapType();
    const LevelDifficulty difficulty = Services().map.GetCurrentMapDifficulty();
    INarrativeService& narrative = Services().narrative;
    const NarrativeStaticData* const dialogue =
        _narrative ? _narrative->TryGetDialogue(difficulty, kBefore, levelIndex) : nullptr;
    if (!dialogue || narrative.IsLevelNarrativeCompleted(sector, difficulty, levelIndex, kBefore)) co_return;
    narrative.CompleteLevelNarrative(sector, difficulty, levelIndex, kBefore);
    co_await narrative.PlayDialogueAsync(*dialogue);
}

} // namespace vettle
