#include "Features/Robots/RewardsPanelComponent.h"

#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"

namespace vettle {

void RewardsPanelComponent::OnCreated() {
    for (Button* const button : {&*_closeBackgroundButton, &*_okButton, &*_closeButton})
        button->OnClick([this] { ClosePanel(); });
    SetActive(false);
}

void RewardsPanelComponent::OpenPanel() {
    SetActive(true);
    ShowLevel();
    _filling.Start([this] { return ShowRewardsAsync(); });
}

void RewardsPanelComponent::ClosePanel() {
    GivePressFeedback(GameSound::ClickBack);
    SetActive(false);
}

void RewardsPanelComponent::ShowLevel() {
    const MapService& map = Services().map;
    const MapSectorType sector = map.GetCurrentMapType();
    if (const MapSectorStaticData* const look = map.GetSectorStaticInfo(sector))
        _levelNameText->text = Translate(look->localizationNameKey);
    _levelStageText->text = Format(" {0} {1} - {2}", Translate("feature_account_progression_list_desc"),
                                   static_cast<int>(sector), map.GetCurrentLevelIndex());
    for (int i = 0; i < _difficulties.Count(); ++i)
        _difficulties[i].sprite = i <= static_cast<int>(map.GetCurrentMapDifficulty()) ? "skull bad" : "skull #d9bd8c";
}

Task<> RewardsPanelComponent::ShowRewardsAsync() {
    const std::optional<LevelContainer> level = co_await Services().map.levels.GetLevelContainerAsync();
    for (Node* const cell : _rewardsContainer->Children()) cell->DestroyAtOnce();
    if (!level) co_return;
    CreateRewardCells(Services().map.CalculatePveLevelRewards(*level), *_rewardsContainer);
}

} // namespace vettle
