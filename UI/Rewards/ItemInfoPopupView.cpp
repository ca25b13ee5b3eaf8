#include "UI/Rewards/ItemInfoPopupView.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/DataColors.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Robots/RobotModuleSetBuilder.h"
#include "UI/Robots/UIModuleCardItem.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

void ShowItemInfo(std::shared_ptr<const ItemInfoGroup> group, int index) {
    Services().audio.PlaySound(GameSound::ClickTab);
    Services().popups.EnqueueFirst<ItemInfoPopupView>({std::move(group), index});
}

// Whether the item info shows more than a picture and a name.
static bool HasDetails(const ItemViewModel& item) {
    const PlayerReward* const reward = item.Reward();
    if (!reward) return !std::get_if<CountedItem>(&item.item);
    const RewardGroup group = GroupOf(*reward);
    return group != RewardGroup::Currency && group != RewardGroup::SparePartBox &&
           (group != RewardGroup::Blueprint || item.isNew);
}

void ItemInfoPopupView::DoInitialize() {
    CloseOn(*_closeButton);
    _previousButton->OnClick([this] { SwitchItem(-1); });
    _nextButton->OnClick([this] { SwitchItem(1); });
    _powerButton->OnClick([this] { ShowPowerHint(); });
    _elementHintButton->OnClick([this] { ShowElementHint(); });
    _index = payload.index;
    _artScale = _art->scale;
    _textWidth = _nameText->layoutSize->x;
    // All items use the width of the widest one, so that the buttons at the sides stay in place.
    if (std::ranges::none_of(*payload.group, [](const auto& item) { return HasDetails(*item); }))
        SetSize({_plainWidth, Size().y});
    ShowItem();
}

void ItemInfoPopupView::SwitchItem(int direction) {
    Services().audio.PlaySound(GameSound::ClickTab);
    _index += direction;
    ShowItem();
    ScrollToTop(*_candidates);
    // Makes the change visible if the next item looks the same.
    _art->scale = _artScale * 0.85f;
    _turning.Start(ScaleTo(*_art, _artScale.x, Seconds(0.25)).With(Ease::OutBack));
}

void ItemInfoPopupView::ShowItem() {
    _previousButton->SetActive(_index > 0);
    _nextButton->SetActive(_index + 1 < std::ssize(*payload.group));
    const ItemViewModel& item = *payload.group->at(static_cast<std::size_t>(_index));
    ItemInfo info = DescribeItem(item);
    _title->text = std::move(info.title);
    _description->text = std::move(info.description);
    _nameText->SetActive(!info.name.empty()); // an empty text would keep its line
    _nameText->text = std::move(info.name);
    _infoText->SetActive(!info.info.empty());
    _infoText->text = std::move(info.info);
    _rarityText->text = Translate(GetRarityLocalizedKey(info.rarity));
    _rarity->color = RarityColorOf(info.rarity);
    ShowArt(item);
    ShowDetails(item);
    FitTexts(item);
    ShowElement(item);
    _robot = nullptr;
    _showing.Start([&] { return ShowCandidatesAsync(std::move(info.candidates)); });
    if (const auto* const set = std::get_if<ModuleSetItem>(&item.item)) ShowSet(*set);
    _powerButton->SetActive(_robot != nullptr);
}

// The module at its first level, even if the player has upgraded it. Null if the item is not a module.
static std::shared_ptr<const ModuleContainer> ModuleShownFor(const ItemViewModel& item) {
    const auto* const blueprint = dynamic_cast<const BlueprintReward*>(item.Reward());
    const auto* const reward = dynamic_cast<const ModuleReward*>(item.Reward());
    const auto* const own = std::get_if<ModuleItem>(&item.item);
    const ModuleTemplateId module = own                       ? own->templateId
                                    : reward                  ? reward->moduleTemplateId
                                    : blueprint && item.isNew ? blueprint->templateId
                                                              : ModuleTemplateId();
    return module.IsEmpty() ? nullptr : Services().modules.MakeNewModule(module);
}

void ItemInfoPopupView::ShowArt(const ItemViewModel& item) {
    for (Node* shown : _art->Children()) shown->Destroy();
    if (std::get_if<ModuleSetItem>(&item.item)) return;
    const auto module = ModuleShownFor(item);
    if (!module) return CreateItemCell({.item = item.item, .isNew = item.isNew}, *_art).SetInteractable(false);
    auto& card = Build<ModuleCardItemView>(*_art, "module");
    card.model =
        std::make_shared<ItemViewModel>(ItemViewModel{.item = ModuleItem{module->TemplateId()}, .isNew = item.isNew});
    card.Show(module);
    if (!item.Reward()) card.SetPowerByBasePower();
    card.SetInteractable(false);
}

// Shows the values of a module or an artifact. For a reward, they are the gain for the player's robot. For a module of
// a robot on display, they are the module's own values.
void ItemInfoPopupView::ShowDetails(const ItemViewModel& item) {
    const auto module = ModuleShownFor(item);
    _moduleCharacteristics->SetActive(module != nullptr);
    _moduleCharacteristics->wearer = module && item.Reward() ? FindBestWearer(module).robot : nullptr;
    _moduleCharacteristics->showsPowerOnRobot = _moduleCharacteristics->wearer != nullptr;
    if (module) _moduleCharacteristics->UpdateCharacteristics(module, ModuleGains::None);

    const auto* const artifact = dynamic_cast<const ArtifactReward*>(item.Reward());
    _artifactInfo->SetActive(artifact);
    if (!artifact) return;
    const SharedGameConfig& config = Services().backend.Player().Config();
    _artifactInfo->ShowDefaultArtifact({.slotConfig = &config.artifactSlotsConfig[artifact->slotId],
                                        .setConfig = &config.artifactSetsConfig[artifact->setId],
                                        .rarityConfig = &config.artifactRaritiesConfig[artifact->rarityId],
                                        .element = artifact->element});
}

// Without a panel beside them, the texts also use its room.
void ItemInfoPopupView::FitTexts(const ItemViewModel& item) {
    const bool isAlone = HasDetails(item) && !_moduleCharacteristics->IsActiveSelf() && !_artifactInfo->IsActiveSelf();
    const float width = isAlone ? _candidates->layoutSize->x : _textWidth;
    for (Label* const text : {&*_nameText, &*_infoText}) text->layoutSize = Vector2{width, 0};
}

// Shows the element of a blueprint whose module the player owns. For new modules, the panel shows the element.
void ItemInfoPopupView::ShowElement(const ItemViewModel& item) {
    const auto* const blueprint = item.isNew ? nullptr : dynamic_cast<const BlueprintReward*>(item.Reward());
    const ModuleSharedData* const module =
        blueprint ? Services().backend.Player().Config().modulesConfig.Find(blueprint->templateId) : nullptr;
    const ElementType type = module ? module->element : ElementType::None;
    _elementHintButton->SetActive(type != ElementType::None);
    _element->UpdateElementSprite(type);
    _elementNames = StaticData().elements->Find(type);
}

void ItemInfoPopupView::ShowElementHint() {
    if (!_elementNames) return;
    GivePressFeedback(GameSound::ClickTab);
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
        *_elementHintButton, {.name = Translate(_elementNames->elementTitle),
                              .description = Translate("feature_module_hint_matching_elements"),
                              .anchorPosition = TooltipAnchorPosition::MiddleTop});
}

// Shows the robot that the modules form, and a card for each module.
void ItemInfoPopupView::ShowSet(const ModuleSetItem& set) {
    std::vector<RewardItemViewBase*> cards;
    _candidates->SetActive(true);
    for (const ModuleTemplateId& id : set.modules) {
        auto& card = Build<ModuleCardItemView>(_candidates->Content(), "module");
        card.model = std::make_shared<ItemViewModel>(ItemViewModel{.item = ModuleItem{id}, .isNew = IsNewModule(id)});
        card.Show(Services().modules.MakeNewModule(id));
        card.SetPowerByBasePower();
        cards.push_back(&card);
    }
    CreateItemInfoGroup(cards);
    _robot = RobotModuleSetBuilder(Services().modules).BuildFromWidget({.modules = set.modules});
    if (!_robot) return;
    auto& portrait = Build<RobotPortrait>(*_art, "robot");
    portrait.UpdateSkins(*_robot);
    portrait.SetIdleAnimation(set.animation);
    portrait.fits = true;
    portrait.hasShadow = false; // the robot stands on no ground here
    portrait.layoutSize = _art->Size() * 0.9f;
    _powerText->text = FormattedAmount(_robot->GetTotalPower());
}

void ItemInfoPopupView::ShowPowerHint() {
    const TooltipPayload text{.name = Translate("feature_builder_hint_robot_power"),
                              .description = Translate("feature_item_info_popup_robot_build_hint_description"),
                              .anchorPosition = TooltipAnchorPosition::MiddleTop};
    Services().tooltips.ShowTooltipForRect<UIPowerSynergyTooltip>(*_powerButton,
                                                                  RobotPowerSynergyTooltipPayload(text, *_robot));
}

// A tap on a candidate opens another item info above this one. This one stays unchanged.
Task<> ItemInfoPopupView::ShowCandidatesAsync(std::vector<ItemInfoCandidate> candidates) {
    constexpr std::size_t kMaxPerFrame = 10;
    for (Node* shown : _candidates->Content().Children()) shown->Destroy();
    _candidates->SetActive(!candidates.empty());
    const auto group = std::make_shared<ItemInfoGroup>();
    for (const ItemInfoCandidate& candidate : candidates) group->push_back(candidate.item);
    for (std::size_t i = 0; i < candidates.size(); ++i) {
        if (i > 0 && i % kMaxPerFrame == 0) co_await NextFrame();
        auto& cell = Build<RewardItemView>(_candidates->Content(), "candidate");
        cell.Show(candidates[i].item);
        cell.SetChance(candidates[i].chance);
        if (cell.model) cell.SetItemInfoGroup(group, static_cast<int>(i));
    }
}

} // namespace vettle
