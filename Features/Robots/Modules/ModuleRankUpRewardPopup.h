#pragma once

#include "Features/Robots/Modules/ModuleRankUpPopup.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "UI/Robots/RarityRays.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A star of a rank. Triggers make it dark, light it in its tier's colour, or reveal it.
class AnimatedRankStar : public View {
public:
    void SetSparkCount(int sparks) { _sparks->count = sparks; }
    void SetTrigger(const std::string& trigger) { _animator->SetTrigger(trigger); }

private:
    Part<Image> _glow{this, "glow"};
    Part<Image> _star{this, "star"};
    Part<ParticleEffect> _sparks{this, "sparks"};
    Part<Animator> _animator{this, "animator"};
};

// Celebrates a module's new rank.
class ModuleRankUpRewardPopup : public PopupViewBase<ModuleRankUpPopupPayload> {
private:
    void DoInitialize() override;
    Task<> DoShowFirstTimeAnimationAsync() override;
    void ShowRow(int rank, int revealed); // revealed: index of the new star; -1: none
    void PlayStarAnimation();
    void Play3DStarAnimation();

    Part<RarityRays> _rays{this, "rays"};
    Part<Label> _title{this, "title"};
    Part<Label> _moduleName{this, "moduleName"};
    Part<RobotPortrait> _module{this, "module"};
    Part<AnimatedRankStar> _largeStar{this, "largeStar"};
    PartList<AnimatedRankStar> _stars{this, "stars", RankStars::perTier};
    Part<ModuleRankUpStatsHandler> _statsHandler{this, "statsHandler"};
    Part<RankUpAbility> _abilitiesContainer{this, "abilitiesContainer"};
    Part<Button> _closeButton{this, "closeButton"};
    Part<Animator> _mainAnimator{this, "mainAnimator"};
};

} // namespace vettle
