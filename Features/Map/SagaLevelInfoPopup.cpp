#include "Features/Map/SagaLevelInfoPopup.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Map/MapService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {
namespace {

// The price that the start of the battle takes. None if the level is free.
std::optional<MetaResourcePrice> GetChallengePrice() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return std::nullopt;
    const Owned<MetaResourcePrice>& price = player->Config().globalOptions->sagaChallengePrice;
    return price && price->resource && price->amount >= 1 ? std::optional(*price) : std::nullopt;
}

bool IsEnoughCurrency() {
    const std::optional<MetaResourcePrice> price = GetChallengePrice();
    return !price || price->IsEnough(Services().backend.Player());
}

// Free functions, because they run after the pop-up has closed.
Task<> ShowNotEnoughChallengeCurrencyAsync(Task<> closing, MetaResourcePrice price) {
    co_await closing.Try();
    co_await AskForMissingAsync(std::move(price), "LevelInfoPopup");
}
Task<> ShowLevelLoadingErrorAsync(Task<> closing) {
    co_await closing.Try();
    ShowSynchronizationErrorPopup();
}

} // namespace

void SagaLevelInfoPopup::DoInitialize() {
    group.alpha = 0;
    Listen<CurrencyUpdatedMessage, &SagaLevelInfoPopup::RefreshPrice>(Services().hub);
    ShowLevel(payload.levelIndex > Services().map.GetCurrentMaxUnlockedLevel() + 1);
    RefreshPrice();
    SetupCurrencyBar();
    _challengeButton->OnClick([this] { OnChallengeClick(); });
    _toCurrentLevelButton->OnClick([this] { OnToCurrentLevelClick(); });
    CloseOn(*_closeButton);
    _rewardsSpawnTask = SpawnWinRewardsAsync();
    const MapService& map = Services().map;
    Services().analytics.HandleScreenShow("level_info_popup", "local_map", payload.levelIndex,
                                          Format("{0}_{1}", map.GetCurrentMapType(), map.GetCurrentMapDifficulty()));
}

void SagaLevelInfoPopup::ShowLevel(bool isLocked) {
    const MapService& map = Services().map;
    const MapSectorStaticData* const sector = map.GetSectorStaticInfo(map.GetCurrentMapType());
    _view->Show(Format("Level/{0}", map.GetCurrentMapType()));
    _levelNameText->text = Format(Translate("txt_map_prebattle_level_header"), payload.levelIndex);
    _sectorNameText->text = sector ? Translate(sector->localizationNameKey) : std::string();
    _lockIcon->SetActive(isLocked);
    _challengeButton->SetActive(!isLocked);
    // Without an unlocked level there is no current level either.
    _toCurrentLevelButton->SetActive(isLocked && map.GetCurrentMaxUnlockedLevel() >= 0);
    const int stars = map.GetCurrentMapLevelProgress(map.GetCurrentMapDifficulty(), payload.levelIndex);
    for (int i = 0; i < _activeStars.Count(); ++i) _activeStars[i].SetActive(i < stars);
    _starsRule->SetActive(stars < _activeStars.Count());
}

static NpcUnitSize GetLargestSize(const LevelWaveStaticData& wave) {
    const auto& npcs = Services().backend.Player().Config().npcs;
    NpcUnitSize largest{};
    for (const UnitLevelData& enemy : wave.entities)
        if (const NPCCharacteristics* const npc = npcs.Find(NPCTemplateId(enemy.unit.Key())))
            largest = std::max(largest, npc->size);
    return largest;
}

// Shows the first wave with the largest enemy: a leader is larger than other enemies, and the boss is the largest.
void SagaLevelInfoPopup::ShowEnemies(const LevelContainer& level) {
    _powerText->text = FormattedAmount(level.power);
    const auto wave = std::ranges::max_element(level.waves, {}, GetLargestSize);
    const List<UnitLevelData> enemies = wave != level.waves.end() ? wave->entities : List<UnitLevelData>(Empty);
    const int first = enemies.Size() == 1 ? 1 : 0; // a single enemy stands in the middle
    for (int i = 0; i < _enemies.Count(); ++i) {
        const int enemy = i - first;
        _enemies[i].SetActive(enemy >= 0 && enemy < enemies.Size());
        if (_enemies[i].IsActive()) DressAsEnemy(_enemies[i], enemies[enemy]);
    }
}

void SagaLevelInfoPopup::RefreshPrice() {
    const std::optional<MetaResourcePrice> price = GetChallengePrice();
    _priceNormalText->text = _priceNotEnoughText->text = price ? std::to_string(price->amount) : "";
    _priceNormalText->SetActive(IsEnoughCurrency());
    _priceNotEnoughText->SetActive(!IsEnoughCurrency());
}

void SagaLevelInfoPopup::SetupCurrencyBar() {
    Listen(_currencyComponent->onCurrencyBuyClicked, [this](CurrenciesType) { CloseAsync(); });
    _currencyComponent->SetAllActive(false);
    if (const auto price = GetChallengePrice()) _currencyComponent->ShowOnly(price->resource);
}

Task<> SagaLevelInfoPopup::SpawnWinRewardsAsync() {
    const MapService& map = Services().map;
    const AssetReference<LevelStaticData> level = co_await Services().map.levels.LoadLevelAsync(payload.levelIndex);
    if (!level) {
        ShowLevelLoadingErrorAsync(CloseAsync());
        co_return;
    }
    ShowEnemies(ToLevelContainer(level.Asset(), map.GetCurrentMapDifficulty()));
    const auto& data = level->rewards.GetDifficultyRewards(map.GetCurrentMapDifficulty());
    const List<Poly<PlayerReward>> rewards = map.CalculatePveLevelRewards(data.rewards, payload.levelIndex);
    CreateRewardCells(GetSortedByRarity(AggregateAll(GetResolvedRewardsToView(rewards, Services().backend.Player()))),
                      *_rewardsHolder, {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
}

// The pop-up becomes visible once its rewards are there.
Task<> SagaLevelInfoPopup::DoShowFirstTimeAnimationAsync() {
    try {
        co_await _rewardsSpawnTask;
    } catch (const std::exception& error) {
        LogError(Format("[SagaMap] Failed to build Level Info rewards: {0}", error.what()));
    }
    group.alpha = 1;
    co_await PopupView::DoShowFirstTimeAnimationAsync();
}

void SagaLevelInfoPopup::OnChallengeClick() {
    GivePressFeedback(GameSound::ClickTab);
    if (!IsEnoughCurrency()) {
        ShowNotEnoughChallengeCurrencyAsync(CloseAsync(), *GetChallengePrice());
        return;
    }
    if (payload.onChallenge) payload.onChallenge();
    CloseAsync();
}

void SagaLevelInfoPopup::OnToCurrentLevelClick() {
    GivePressFeedback(GameSound::ClickTab);
    if (payload.onGoToLevel) payload.onGoToLevel(Services().map.GetCurrentMaxUnlockedLevel() + 1);
    CloseAsync();
}

} // namespace vettle
