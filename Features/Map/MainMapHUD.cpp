#include "Features/Map/MainMapHUD.h"

#include "Services/Events/EventService.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/HubRedirectWorkaround.h"

namespace vettle {

// Each group of sectors has its own music for the day and for the night.
static void PlaySectorMusic(MapSectorType sector) {
    const MapSectorsGroupType group = Services().map.GetSectorGroup(sector);
    const MapSectorsGroupStaticData* const data =
        FindFirst(Services().map.GetMapStaticData().groups, &MapSectorsGroupStaticData::groupType, group);
    if (!data) return;
    const bool isNight = Services().map.GetCurrentMapDifficulty() != LevelDifficulty::Easy;
    Services().audio.PlayMusicAsync(isNight ? data->nightMusic : data->music);
    Services().audio.PlayAmbienceAsync(data->ambience);
}

// A player who came through the hub returns there; the button then shows an arrow.
static void ShowReturnArrow(Node* button) {
    Image* const image = button ? button->Find<Image>() : nullptr;
    if (image && Services().hubRedirect.IsHubActive()) image->sprite = "arrow-left";
}

static void GoToWorkshop() { Services().states.Enter<LoadLevelState>(SceneName::Workshop); }

void MainMapHUD::OnStateOpening() {
    Services().audio.PlayMenuMusic();
    const bool isGlobal = Services().map.GetCurrentMapType() == MapSectorType::None;
    SetLocalControlsShown(!isGlobal);

    for (Node* button : {static_cast<Node*>(&*_homeButton), FindNode("closeButton")}) ShowReturnArrow(button);
    _globalMapButton->OnClick([] {
        GivePressFeedback(GameSound::ClickTab);
        Services().events.Raise(EventType::OnMainMapUpdateType{});
    });
    _backToLocalMapButton->OnClick([] {
        GivePressFeedback(GameSound::ClickTab);
        Services().events.Raise(EventType::OnBackToLocalMap{});
    });
    _homeButton->OnClick([] {
        GivePressFeedback(GameSound::ClickBack);
        GoToWorkshop();
    });
    Listen<&MainMapHUD::OnMapChanged>(Services().events.On<EventType::OnMainMapUpdateType>());
    Listen(Services().map.onDifficultyChanged,
           [](LevelDifficulty) { PlaySectorMusic(Services().map.GetCurrentMapType()); });
    Listen(Services().events.On<EventType::OnLocalMapReady>(), [this](const auto&) { PlayMapAnimationsAsync(); });
    Listen(_difficultySelector->lockedDifficultyClicked,
           [this](const std::string& hint) { _lockedDifficultyHint->ShowMessage(hint); });
}

void MainMapHUD::OnStateClosing() {
    _lockedDifficultyHint->Cancel();
    Services().map.animations.ClearAll();
}

void MainMapHUD::OnButtonClose() {
    ButtonClick();
    Services().map.animations.ClearAll();
    GoToWorkshop();
}

void MainMapHUD::OnMapChanged(const EventType::OnMainMapUpdateType& update) {
    const bool isGlobal = update.state == MapSectorType::None;
    if (isGlobal) {
        _lockedDifficultyHint->Cancel();
        Services().map.animations.ClearAll();
    }
    SetLocalControlsShown(!isGlobal);
    _titleText->text = update.title.value_or("");
    isGlobal ? Services().audio.PlayMenuMusic() : PlaySectorMusic(update.state);
}

void MainMapHUD::SetLocalControlsShown(bool areShown) {
    const std::initializer_list<Node*> local{&*_globalMapButton, &*_difficultySelector, &*_starsCounter, &*_progressBar,
                                             &*_mapInfo};
    for (Node* control : local) control->SetActive(areShown);
    for (Node* control : {&*_homeButton, &*_backToLocalMapButton}) control->SetActive(!areShown);
    if (Node* const close = FindNode("closeButton")) close->SetActive(areShown);
    if (areShown) HighlightGlobalMapButton();
}

// If the next sector is open but not started yet, highlights the button of the global map.
void MainMapHUD::HighlightGlobalMapButton() {
    const MapService& map = Services().map;
    const auto next = map.TryGetNextSector(map.GetCurrentMapType());
    const bool isElsewhere = next && map.IsPreviousEpisodeCompleted(*next) && !map.GetSectorProgress(*next);
    _globalMapButton->SetBox(isElsewhere ? "primary" : "quiet");
    _globalMapButton->Find<Image>()->sprite = isElsewhere ? "map brassInk" : "map brass";
}

// Waits until the player can see the map.
Task<> MainMapHUD::PlayMapAnimationsAsync() {
    co_await Until([this] { return GetState() == UIStateType::UIStateOpened && !Foreground::Now().isCurtainVisible; });
    Services().map.animations.controller.ExecuteAnimations();
    Services().map.animations.ClearSequence();
}

} // namespace vettle
