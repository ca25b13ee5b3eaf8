#include "Features/Robots/Modules/ModuleRankUpRewardPopup.h"

#include "Services/Robots/RobotService.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"

namespace vettle {

static std::string GetTierTrigger(const char* trigger, int tier) { return trigger + std::to_string(tier + 1); }

void ModuleRankUpRewardPopup::DoInitialize() {
    const ModuleContainer& module = *payload.module;
    ShowNameOf(module, *_moduleName);
    _module->UpdateSkins(module);
    const Rarity rarity = module.SharedData().rarity;
    const Node& place = _stars[RankStars(module.GetRank()).last];
    _rays->anchoredPosition = _largeStar->anchoredPosition = *place.anchoredPosition;
    _rays->Show(rarity);
    _largeStar->SetSparkCount(20 + 15 * static_cast<int>(rarity)); // more sparks for a higher rarity
    if (const auto robot = Services().robots.GetCurrentRobotContainer())
        _statsHandler->DisplayRankUpStats(*robot, module);
    _abilitiesContainer->Show(module, false);
    _mainAnimator->On("PlayStarAnimation", [this](int) { PlayStarAnimation(); });
    _mainAnimator->On("Play3DStarAnimation", [this](int) { Play3DStarAnimation(); });
    _mainAnimator->On("CountStats", [this](int) { _statsHandler->CountUp(Seconds(0.6)); });
    IgnoreAccidentalTaps(*_closeButton); // so that a player who is still tapping does not miss the pop-up
    CloseOn(*_closeButton);
}

// Shows the stars of the previous rank first. The animator then reveals the new one.
Task<> ModuleRankUpRewardPopup::DoShowFirstTimeAnimationAsync() {
    const ModuleContainer& module = *payload.module;
    ShowRow(std::max(module.GetRank() - 1, 0), -1);
    _mainAnimator->Play(module.SharedData().initialAbility ? "RankUpRewardPopup_ability" : "RankUpRewardPopup");
    co_return;
}

void ModuleRankUpRewardPopup::ShowRow(int rank, int revealed) {
    const RankStars shown(rank);
    for (int i = 0; i < _stars.Count(); ++i)
        _stars[i].SetTrigger(i == revealed     ? GetTierTrigger("RevealRank", shown.tier)
                             : i <= shown.last ? GetTierTrigger("Rank", shown.tier)
                                               : "Empty");
}

void ModuleRankUpRewardPopup::PlayStarAnimation() {
    const int rank = payload.module->GetRank();
    ShowRow(rank, RankStars(rank).last);
}

void ModuleRankUpRewardPopup::Play3DStarAnimation() {
    const RankStars shown(payload.module->GetRank());
    // the first star of a tier is revealed
    _largeStar->SetTrigger(GetTierTrigger(shown.last == 0 ? "RevealRank" : "Rank", shown.tier));
}

} // namespace vettle
