#include "UI/Rewards/ItemInfoPopupView.h"

#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {

void ShowItemInfo(std::shared_ptr<const ItemInfoGroup> group, int index) {
    Services().audio.PlaySound(GameSound::ClickTab);
    Services().popups.EnqueueFirst<ItemInfoPopupView>({std::move(group), index});
}

void ItemInfoPopupView::DoInitialize() {
    CloseOn(*_closeButton);
    _previousButton->OnClick([this] { SwitchItem(-1); });
    _nextButton->OnClick([this] { SwitchItem(1); });
    _index = payload.index;
    ShowItem();
}

void ItemInfoPopupView::SwitchItem(int direction) {
    Services().audio.PlaySound(GameSound::ClickTab);
    _index += direction;
    ShowItem();
}

void ItemInfoPopupView::ShowItem() {
    _previousButton->SetActive(_index > 0);
    _nextButton->SetActive(_index + 1 < std::ssize(*payload.group));
    const ItemViewModel& item = *payload.group->at(static_cast<std::size_t>(_index));
    ItemInfo info = DescribeItem(item);
    _title->text = std::move(info.title);
    _description->text = std::move(info.description);
    _nameText->text = std::move(info.name);
    _infoText->text = std::move(info.info);
    _rarityText->text = Translate(GetRarityLocalizedKey(info.rarity));
    if (const auto* const look = FindFirst(StaticData().rarities->rarities, &RarityStaticData::rarity, info.rarity))
        _rarity->color = look->rarityBaseColor.ToColor();
    ShowArt(item);
    ShowDetails(item);
    _showing.Start([&] { return ShowCandidatesAsync(std::move(info.candidates)); });
}

void ItemInfoPopupView::ShowArt(const ItemViewModel& item) {
    for (Node* shown : _art->Children()) shown->Destroy();
    if (std::get_if<ModuleSetItem>(&item.item)) return;
    CreateItemCell({.item = item.item, .isNew = item.isNew}, *_art).SetInteractable(false);
}

// What robots gain by it, at its first level.
void ItemInfoPopupView::ShowDetails(const ItemViewModel& item) {
    const auto* const blueprint = dynamic_cast<const BlueprintReward*>(item.Reward());
    const auto* const reward = dynamic_cast<const ModuleReward*>(item.Reward());
    const auto* const own = std::get_if<ModuleItem>(&item.item);
    const ModuleTemplateId module = own                       ? own->templateId
                                    : reward                  ? reward->moduleTemplateId
                                    : blueprint && item.isNew ? blueprint->templateId
                                                              : ModuleTemplateId();
    _moduleCharacteristics->SetActive(!module.IsEmpty());
    if (!module.IsEmpty())
        _moduleCharacteristics->UpdateCharacteristics(Services().modules.GetModuleContainerByTemplateId(module));

    const auto* const artifact = dynamic_cast<const ArtifactReward*>(item.Reward());
    _artifactInfo->SetActive(artifact);
    if (!artifact) return;
    const SharedGameConfig& config = Services().backend.Player().Config();
    _artifactInfo->ShowDefaultArtifact({.slotConfig = &config.artifactSlotsConfig[artifact->slotId],
                                        .setConfig = &config.artifactSetsConfig[artifact->setId],
                                        .rarityConfig = &config.artifactRaritiesConfig[artifact->rarityId],
                                        .element = artifact->element});
}

// A tap on one of them opens another item info over this one, which is still the same when it comes back.
Task<> ItemInfoPopupView::ShowCandidatesAsync(std::vector<ItemInfoCandidate> candidates) {
    constexpr std::size_t mostInAFrame = 10;
    for (Node* shown : _candidates->Content().Children()) shown->Destroy();
    _candidates->SetActive(!candidates.empty());
    const auto group = std::make_shared<ItemInfoGroup>();
    for (const ItemInfoCandidate& candidate : candidates) group->push_back(candidate.item);
    for (std::size_t i = 0; i < candidates.size(); ++i) {
        if (i > 0 && i % mostInAFrame == 0) co_await NextFrame();
        auto& cell = Build<RewardItemView>(_candidates->Content(), "candidate");
        cell.Show(candidates[i].item);
        cell.SetChance(candidates[i].chance);
        if (cell.model) cell.SetItemInfoGroup(group, static_cast<int>(i));
    }
}

} // namespace vettle
