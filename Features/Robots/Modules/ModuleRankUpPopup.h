#pragma once

#include "Features/Robots/Modules/ModuleRankUpRecipesHandler.h"
#include "Features/Robots/Modules/ModuleRankUpStatsHandler.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/AbilityItems.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIRankHandler.h"

namespace vettle {

struct ModuleRankUpPopupPayload {
    std::shared_ptr<const ModuleContainer> module;
};

// The module's ability at its current rank, or with the changes of the next rank. Hidden if the module has none.
class RankUpAbility : public View {
public:
    void Show(const ModuleContainer& module, bool showsNextRank);

private:
    Part<UIAbilityItem> _ability{this, "ability"};
    Part<Label> _abilityName{this, "abilityName"};
    Part<Label> _abilityLevel{this, "abilityLevel"};
};

// Shows the gains and the price of a module's next rank.
class ModuleRankUpPopup : public PopupViewBase<ModuleRankUpPopupPayload> {
private:
    void DoInitialize() override;

    Part<RobotPortrait> _module{this, "module"};
    Part<Label> _moduleName{this, "moduleName"};
    Part<UIRankHandler> _currentRank{this, "currentRank"};
    Part<UIRankHandler> _nextRank{this, "nextRank"};
    Part<Image> _starHighlight{this, "starHighlight"};
    Part<ModuleRankUpStatsHandler> _statsHandler{this, "statsHandler"};
    Part<RankUpAbility> _abilitiesContainer{this, "abilitiesContainer"};
    Part<ModuleRankUpRecipesHandler> _recipiesHandler{this, "recipiesHandler"};
    Part<Button> _closeButton{this, "closeButton"};
};

void ShowNameOf(const ModuleContainer& module, Label& name); // in the colour of its rarity

} // namespace vettle
