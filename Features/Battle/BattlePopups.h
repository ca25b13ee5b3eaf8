#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/AbilityInfo.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

class Battle;
class Unit;
struct SkillEffect;

// Calls `react` on a victory, a defeat and a retreat.
void OnBattleEnd(Behaviour& screen, const std::function<void()>& react);

struct LeaveBattlePayload {
    std::shared_ptr<Battle> battle = {}; // null before the battle is created
    std::function<void()> onLeave = {};  // replaces the retreat from the battle
    const char* question = "leave_battle_question";
    std::string refund = {}; // replaces {0} in the question: names what the player keeps
};

class LeaveBattlePopUp : public PopupViewBase<LeaveBattlePayload> {
private:
    void DoInitialize() override;
    void OnRetreatBattleClick();
    void OnStayBattleClick();

    Part<Label> _question{this, "question"};
    Part<Label> _consequence{this, "consequence"};
    Part<Button> _retreatButton{this, "retreatButton"};
    Part<Button> _stayButton{this, "stayButton"};
};

struct BattleEffectsPopupPayload {
    std::shared_ptr<Unit> unit;
};

class BattleEffectsPopupEntry : public View {
public:
    void Initialize(const SkillEffect& effect);

private:
    Part<UIAbilityEffectEntryComponent> _effectEntry{this, "effectEntry"};
    Part<Label> _durationText{this, "durationText"};
};

// The effects on a fighter, with their durations.
class BattleEffectsPopupView : public PopupViewBase<BattleEffectsPopupPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<ScrollView> _effectsHolder{this, "effectsHolder"};
    Part<Label> _emptyText{this, "emptyText"};
    Part<Button> _closeButton{this, "closeButton"};
    Template<BattleEffectsPopupEntry> _effectEntryTemplate{this, "effectEntryTemplate"};
};

} // namespace vettle
