#pragma once

#include "Features/Robots/Modules/RankUpRecipe.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/ItemTile.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A slot of the recipe.
class RecipeUIItem : public Button {
public:
    void Show(const RankUpRecipe& recipe, int slot, const ModuleContainer& module);
    void OnClear(std::function<void()> listener) { _clearButton->OnClick(std::move(listener)); }
    // the player is selecting blueprints for this slot
    void SetAsked(bool isAsked) { _askedBorder->SetActive(isAsked); }

private:
    void ShowModule(const ModuleContainer* module, Rarity rarity, ElementType element);

    Part<Image> _enoughBorder{this, "enoughBorder"};
    Part<Image> _askedBorder{this, "askedBorder"};
    Part<ItemTile> _picture{this, "picture"};
    Part<RobotPortrait> _moduleImage{this, "moduleImage"};
    Part<Image> _moduleTypeIcon{this, "moduleTypeIcon"};
    Part<UIItemElementTypeSprite> _elementIcon{this, "elementIcon"};
    Part<Label> _amountText{this, "amountText"};
    Part<Button> _clearButton{this, "clearButton"};
    Setting<std::string> _enoughTextFormat{this, "enoughTextFormat", "{0}/{1}"};
    Setting<std::string> _notEnoughTextFormat{this, "notEnoughTextFormat", "<color=#ef6461>{0}</color>/{1}"};
};

// The blueprints that fit a slot.
class RankUpBlueprintsContainer : public View {
public:
    Event<Text> onBlueprintSelected; // template id of the module
    Event<> onClosed;

    void Show(const std::vector<BlueprintSaveData>& blueprints);
    void Close();

private:
    void OnCreated() override;

    Part<ScrollView> _cards{this, "cards"};
    Part<Button> _closeButton{this, "closeButton"};
};

// The player selects blueprints for the next rank here, and then starts the rank-up.
class ModuleRankUpRecipesHandler : public View {
public:
    Event<bool> onRankUpAttempted; // true if it has succeeded

    void Initialize(std::shared_ptr<const ModuleContainer> module);

private:
    void OnCreated() override;
    void Refresh();
    void OnRecipeClicked(int slot);
    void OnUnreadyClicked();
    // True if the player lets the processing plant turn all new blueprints for this slot into scrap dust.
    bool IsMadeIntoDust(int slot) const;
    void ShowMessage(const std::string& text); // fades by itself
    void OnRankUpClicked();

    std::shared_ptr<const ModuleContainer> _module;
    std::optional<RankUpRecipe> _recipe;
    std::vector<RecipeUIItem*> _slots;
    int _activeSlot = 0;
    LatestTween _messageFading;

    Part<View> _recipes{this, "recipes"};
    Template<RecipeUIItem> _slotTemplate{this, "recipe"};
    Part<Label> _noBlueprintsError{this, "noBlueprintsError"};
    Part<Button> _rankButton{this, "rankButton"};
    Part<Button> _rankButtonDisabled{this, "rankButtonDisabled"};
    Part<RankUpBlueprintsContainer> _blueprintsContainer{this, "blueprintsContainer"};
};

} // namespace vettle
