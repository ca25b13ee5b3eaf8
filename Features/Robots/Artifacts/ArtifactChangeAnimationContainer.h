#pragma once

#include "Features/Robots/Artifacts/ArtifactChangeTracker.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/StaticData/SoundData.h"
#include "UI/Tooltips/GameTooltips.h"

namespace vettle {

// Shows above a robot how an artifact has changed its power and its set bonus. Stays until the next call of `Hide` or
// `Play`.
class ArtifactChangeAnimationContainer : public View {
public:
    void Initialize(GameSound sound) { _sound = sound; }
    void Play(int powerDifference, const std::optional<ArtifactSetBonusChange>& change = {});
    void Hide();

private:
    Task<> CountAsync(int before, int after, int required);

    GameSound _sound{};
    Running _counting;
    LatestTween _popping;
    Part<Label> _powerText{this, "powerText"};
    Part<View> _setBonus{this, "setBonus"};
    Part<Image> _setBonusIcon{this, "setBonusIcon", Required, "setBonus"};
    Part<Label> _setNameText{this, "setNameText", Required, "setBonus"};
    Part<Label> _setBonusStatusText{this, "setBonusStatusText", Required, "setBonus"};
    Part<MarkRow> _cells{this, "cells", Required, "setBonus"};
    Part<Animator> _animator{this, "animator"};
};

} // namespace vettle
