#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/AbilityInfo.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

class Battle;
class Unit;
struct SkillEffect;

void OnBattleEnd(Behaviour& screen, const std::function<void()>& react); // with which its subject is gone

struct LeaveBattlePayload {
    std::shared_ptr<Battle> battle = {}; // null before there is one
    std::function<void()> onLeave = {};  // in place of giving the battle up
    const char* question = "leave_battle_question";
    std::string refund = {}; // {0} there: what the player keeps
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

// What works on a fighter, and for how long.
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
