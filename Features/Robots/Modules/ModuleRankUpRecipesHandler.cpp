#include "Features/Robots/Modules/ModuleRankUpRecipesHandler.h"

#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/ShowEither.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {

static const ModulesResourceProvider& Looks() {
    return *Services().resourceContainer.GetResourceProvider<ModulesResourceProvider>();
}

static SpriteId GetTypeSprite(ModuleType type) {
    const ModuleTypeIcon* const icon = Looks().moduleTypeIcons->GetSpriteByType(type);
    return icon ? icon->unpaintedSprite : SpriteId();
}

// Describes the blueprints that would meet the condition.
static std::string DescribeMissingBlueprints(const RecipeCondition& condition, const ModuleSharedData& module) {
    std::string kind =
        Translate(GetModuleTypeLocalizedKey(module.type)) + ", " + Translate(GetRarityLocalizedKey(condition.rarity));
    const auto* const element = StaticData().elements->Find(module.element); // a skeleton has none
    if (element && condition.type == RecipeConditionType::RarityTypeElement)
        kind += ", " + Translate(element->elementShort);
    return Translate("feature_rank_up_txt_no_blueprints", condition.amount, kind);
}

void RecipeUIItem::ShowModule(const ModuleContainer* module, Rarity rarity, ElementType element) {
    _picture->rarity = rarity;
    _picture->ground = Looks().ranks->GetBlueprintRarityBG(rarity).String();
    _moduleImage->SetActive(module != nullptr);
    _moduleImage->breathes = false;
    if (module) _moduleImage->UpdateSkins(*module);
    _elementIcon->UpdateElementSprite(element);
}

void RecipeUIItem::Show(const RankUpRecipe& recipe, int slot, const ModuleContainer& module) {
    const RecipeCondition& condition = recipe.ConditionOf(slot);
    const bool isOwn = recipe.IsOwn(slot), isFilled = recipe.IsFilled(slot);
    const auto filling =
        Services().modules.GetModuleContainerByTemplateId(ModuleTemplateId(recipe.GetAssignedBlueprintId(slot)));
    const bool wantsElement = condition.type == RecipeConditionType::RarityTypeElement;
    ShowModule(filling.get(), isOwn ? module.SharedData().rarity : condition.rarity,
               filling        ? filling->SharedData().element
               : wantsElement ? module.SharedData().element
                              : ElementType::None);
    _moduleTypeIcon->SetActive(!filling);
    _moduleTypeIcon->sprite = GetTypeSprite(module.Type()).String();
    _moduleTypeIcon->color = StaticData().colors->GetColorForRarity(condition.rarity).ToColor();
    const int given = isOwn      ? Services().modules.GetBlueprintsCount(module.TemplateId())
                      : isFilled ? condition.amount
                                 : 0;
    _amountText->text =
        Format(isFilled ? _enoughTextFormat.Get() : _notEnoughTextFormat.Get(), given, condition.amount);
    _clearButton->SetActive(!isOwn && isFilled);
    _enoughBorder->SetActive(!isOwn && !isFilled && !recipe.GetOffer(slot).empty());
    _picture->group.alpha = _moduleImage->group.alpha = isFilled ? 1.0f : 0.4f;
    interactable = !isFilled;
}

void RankUpBlueprintsContainer::OnCreated() {
    _closeButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickBack);
        Close();
    });
    SetActive(false);
}

void RankUpBlueprintsContainer::Show(const std::vector<BlueprintSaveData>& blueprints) {
    for (const BlueprintSaveData& blueprint : blueprints) {
        auto& card = Build<RewardItemView>(_cards->Content(), "card");
        card.Show(BlueprintReward(ModuleTemplateId(blueprint.templateId), blueprint.count));
        card.isShowTooltip = false;
        card.SetLiningState(true);
        card.OnClick([this, id = blueprint.templateId] {
            Close();
            onBlueprintSelected.Raise(id);
        });
    }
    SetActive(true);
    scale = Vector3(0.8f, 0.8f, 1);
    Play(ScaleTo(*this, 1, Seconds(0.2)).With(Ease::OutBack));
}

void RankUpBlueprintsContainer::Close() {
    for (Node* const card : _cards->Content().Children()) card->Destroy();
    SetActive(false);
    onClosed.Raise();
}

void ModuleRankUpRecipesHandler::OnCreated() {
    IgnoreRapidTaps(*_rankButton);
    _rankButton->OnClick([this] { OnRankUpClicked(); });
    _rankButtonDisabled->OnClick([this] { OnUnreadyClicked(); });
    _blueprintsContainer->onBlueprintSelected.Add([this](const Text& id) {
        GivePressFeedback(GameSound::ClickItem);
        _recipe->Fill(_activeSlot, id);
        Refresh();
    });
    _blueprintsContainer->onClosed.Add([this] {
        for (RecipeUIItem* const slot : _slots) slot->SetAsked(false);
    });
    Listen(Services().appState.onSessionStarted, [this] { // the player may have fewer blueprints in the new session
        if (!_recipe) return;
        _blueprintsContainer->Close();
        _recipe->RemoveMissingBlueprints();
        Refresh();
    });
    _noBlueprintsError->SetActive(false);
}

void ModuleRankUpRecipesHandler::Initialize(std::shared_ptr<const ModuleContainer> module) {
    _module = std::move(module);
    _recipe.emplace(_module);
    for (int slot = 0; slot < _recipe->SlotCount(); ++slot) {
        RecipeUIItem& item = _slotTemplate.Instantiate(*_recipes);
        item.name = std::to_string(slot);
        item.SetAsked(false);
        item.OnClick([this, slot] { OnRecipeClicked(slot); });
        item.OnClear([this, slot] {
            GivePressFeedback(GameSound::ClickBack);
            _recipe->Clear(slot);
            Refresh();
        });
        _slots.push_back(&item);
    }
    Refresh();
}

void ModuleRankUpRecipesHandler::Refresh() {
    for (int slot = 0; slot < std::ssize(_slots); ++slot) _slots[slot]->Show(*_recipe, slot, *_module);
    ShowEither(*_rankButton, *_rankButtonDisabled, _recipe->IsFilled());
}

void ModuleRankUpRecipesHandler::OnRecipeClicked(int slot) {
    GivePressFeedback(GameSound::ClickTab);
    _activeSlot = slot;
    const std::vector<BlueprintSaveData> offer = _recipe->GetOffer(slot);
    _blueprintsContainer->Close();
    if (!offer.empty()) {
        _blueprintsContainer->Show(offer);
        return _slots[slot]->SetAsked(true);
    }
    ShowMessage(IsMadeIntoDust(slot)   ? Translate("feature_rank_up_txt_made_into_dust")
                : _recipe->IsOwn(slot) ? Translate("feature_rank_up_txt_where_blueprints")
                                       : DescribeMissingBlueprints(_recipe->ConditionOf(slot), _module->SharedData()));
}

bool ModuleRankUpRecipesHandler::IsMadeIntoDust(int slot) const {
    const PlayerModel& player = Services().backend.Player();
    const Rarity rarity = _recipe->IsOwn(slot) ? _module->SharedData().rarity : _recipe->ConditionOf(slot).rarity;
    return player.ProcessingPlant().IsAutoConvertEnabled(_module->Type(), rarity) &&
           BlueprintScrapDustFormula::CanAutoConvert(player.Config(), rarity);
}

// Lets the player choose the missing blueprints of other modules. The slot with the fewest choices comes first, because
// other slots could take its blueprints. If the module's own blueprints are missing, or if there are none to choose, a
// message says where to get them.
void ModuleRankUpRecipesHandler::OnUnreadyClicked() {
    bool isMadeIntoDust = false;
    std::map<std::size_t, int> slotsByChoices;
    for (int slot = 0; slot < _recipe->SlotCount(); ++slot) {
        if (_recipe->IsFilled(slot)) continue;
        isMadeIntoDust |= IsMadeIntoDust(slot);
        if (_recipe->IsOwn(slot)) break;
        if (const std::size_t choices = _recipe->GetOffer(slot).size()) slotsByChoices.emplace(choices, slot);
    }
    if (!slotsByChoices.empty()) return OnRecipeClicked(slotsByChoices.begin()->second);
    GivePressFeedback(GameSound::ClickInactiveButton);
    ShowMessage(
        Translate(isMadeIntoDust ? "feature_rank_up_txt_made_into_dust" : "feature_rank_up_txt_where_blueprints"));
}

void ModuleRankUpRecipesHandler::ShowMessage(const std::string& text) {
    _noBlueprintsError->text = text;
    _noBlueprintsError->SetActive(true);
    _noBlueprintsError->group.alpha = 1;
    _messageFading.Start(FadeTo(*_noBlueprintsError, 0, Seconds(7)).With(Ease::InCubic));
}

void ModuleRankUpRecipesHandler::OnRankUpClicked() {
    const ActionOutcome outcome = Services().modules.TryRankUpModule(_module->TemplateId(), _recipe->GetBlueprints());
    if (HandleActionOutcome(outcome)) GivePressFeedback(GameSound::RankUp);
    onRankUpAttempted.Raise(outcome == ActionResult::Success);
}

} // namespace vettle
