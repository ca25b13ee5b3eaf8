#pragma once

#include "Features/Robots/Modules/ModuleRankUpRecipesHandler.h"
#include "Features/Robots/Modules/ModuleRankUpStatsHandler.h"
#include "UI/Items/AbilityInfo.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIRankHandler.h"

namespace vettle {

struct ModuleRankUpPopupPayload {
    std::shared_ptr<const ModuleContainer> module;
};

// What the next rank of a module brings and takes.
class ModuleRankUpPopup : public PopupViewBase<ModuleRankUpPopupPayload> {
private:
    void DoInitialize() override;

    Part<RobotPortrait> _module{this, "module"};
    Part<Label> _moduleName{this, "moduleName"};
    Part<UIRankHandler> _currentRank{this, "currentRank"};
    Part<UIRankHandler> _nextRank{this, "nextRank"};
    Part<Image> _starHighlight{this, "starHighlight"};
    Part<ModuleRankUpStatsHandler> _statsHandler{this, "statsHandler"};
    Part<View> _abilitiesContainer{this, "abilitiesContainer"};
    Part<UIAbilityInfoComponent> _ability{this, "ability", Required, "abilitiesContainer"};
    Part<ModuleRankUpRecipesHandler> _recipiesHandler{this, "recipiesHandler"};
    Part<Button> _closeButton{this, "closeButton"};
};

// The module's ability as it is at its rank, if it has one.
void ShowAbilityOf(const ModuleContainer& module, Node& container, UIAbilityInfoComponent& view, bool showsNextRank);

} // namespace vettle
