#include "UI/Rewards/EndlessChest.h"

#include "Services/Assets/AssetLoaderService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {

std::optional<EndlessChestViewData> EndlessChestViewData::Of(const IEndlessChestHost& host) {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const EndlessChestConfig* const config = player ? EndlessChestLogic::FindConfig(*player, host) : nullptr;
    if (!config) return std::nullopt;
    return EndlessChestViewData{.config = config,
                                .isUnlocked = host.IsEndlessChestUnlocked(*player),
                                .unlockStageNumber = host.GetEndlessChestUnlockStageNumber(*player),
                                .earnedChestCount = host.endlessChestEarnedCount,
                                .progressTowardsNextChest = host.endlessChestProgress};
}

float EndlessChestViewData::NormalizedProgress() const {
    if (config->progressPerChest < 1) return 0;
    const float share = static_cast<float>(progressTowardsNextChest) / static_cast<float>(config->progressPerChest);
    return std::clamp(share, 0.0f, 1.0f);
}

void EndlessChestCardView::OnCreated() {
    _cardButton->OnClick([this] { onCardClicked.Raise(); });
    _infoButton->OnClick([this] { OpenPoolPopup(); });
}

void EndlessChestCardView::SetLook(std::string staticDataKey) {
    _look = Services().assetLoader.LoadNow<EndlessChestStaticData>(staticDataKey);
    if (_look) _chestImage->sprite = _look->chestSprite.String();
}

void EndlessChestCardView::SetProgressIcon(const SpriteId& icon) { _progressIcon->sprite = icon.String(); }

void EndlessChestCardView::Refresh(std::optional<EndlessChestViewData> chest) {
    _shown = std::move(chest);
    SetActive(_shown.has_value());
    if (!_shown) return;
    const bool isReady = _shown->IsReadyToClaim();
    const bool isLocked = !isReady && !_shown->isUnlocked;
    _lockedRoot->SetActive(isLocked);
    _progressRoot->SetActive(!isLocked);
    if (_claimStateRoot) _claimStateRoot->SetActive(isReady);
    if (isLocked) {
        if (_look) _unlockRequirementText->text = Translate(_look->unlockRequirementKey, _shown->unlockStageNumber);
        return;
    }
    const std::string count = Format("x{0}", _shown->earnedChestCount);
    _progressFill->fillAmount = _shown->NormalizedProgress();
    _progressText->text = isReady && !_claimStateRoot
                              ? count
                              : Format("{0} / {1}", FormattedAmount(_shown->progressTowardsNextChest),
                                       FormattedAmount(_shown->config->progressPerChest));
    if (_claimCountText) _claimCountText->text = count;
}

void EndlessChestCardView::OpenPoolPopup() const {
    if (!_shown) return;
    Services().audio.PlaySound(GameSound::ClickInfoButton);
    EndlessChestPopupPayload pool;
    pool.isUnlocked = _shown->isUnlocked;
    pool.unlockStageNumber = _shown->unlockStageNumber;
    if (_look) pool.chestSprite = _look->chestSprite;
    for (const Owned<EndlessChestRewardItem>& item : _shown->config->items)
        if (item) pool.rewards.push_back({item->reward, item->weight});
    Services().popups.EnqueueFirst<EndlessChestPopupView>(std::move(pool));
}

void EndlessChestPopupView::DoInitialize() {
    CloseOn(*_closeButton);
    _chestImage->sprite = payload.chestSprite.String();
    _unlockDescriptionText->SetActive(!payload.isUnlocked);
    _unlockDescriptionText->text = Translate("feature_boss_fight_last_item_description", payload.unlockStageNumber);
    _items->Show(payload.rewards);
}

} // namespace vettle
