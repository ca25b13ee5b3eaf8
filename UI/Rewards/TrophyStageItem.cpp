#include "UI/Rewards/TrophyStageItem.h"

#include "Services/Assets/AssetLoaderService.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/RoadData.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/DataColors.h"
#include "UI/Rewards/ModuleSets.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

std::shared_ptr<const TrophyRoadScrollItemData> GetLandmark(const TrophyRoadLevelConfig& level) {
    if (IsAbsentOrEmpty(level.assetKey)) return nullptr;
    return Services().assetLoader.LoadNow<TrophyRoadScrollItemData>(level.assetKey->value.String()).Share();
}

void TrophyStageItem::Show(const TrophyRoadLevelConfig& level) {
    _numberText->text = std::to_string(level.level);
    if (const auto data = GetLandmark(level)) ShowLandmark(*data);
    if (rewards)
        cells = CreateRewardCells(GetResolvedRewardsToView(level.rewards, Services().backend.Player()), *rewards);
}

void TrophyStageItem::DisableTooltips() {
    for (RewardItemViewBase* const cell : cells) cell->isShowTooltip = false;
}

float TrophyStageItem::TextWidth() const {
    float widest = 0;
    for (Label* const label : {_titleText.Find(), _descriptionText.Find()})
        if (label) widest = std::max(widest, std::min(label->PreferredWidth(), label->Size().x));
    return widest;
}

void TrophyStageItem::ShowLandmark(const TrophyRoadScrollItemData& data) {
    if (landmark) landmark->Show("Landmarks/" + data.background.String());
    if (_titleText) _titleText->text = Translate(data.titleKey);
    if (_descriptionText) _descriptionText->text = Translate(data.descriptionKey);
    if (_moduleCards.Count() == 0 || data.classId == 0) return;
    ShowClassPreview({_moduleCards.begin(), _moduleCards.end()}, data.classId);
    for (int i = 0; i < _cardGlows.Count(); ++i)
        _cardGlows[i].color = ModuleCardColorOf(_moduleCards[i].GetItemRarity());
    cells.assign(_moduleCards.begin(), _moduleCards.end());
}

} // namespace vettle
