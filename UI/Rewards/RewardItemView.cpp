#include "UI/Rewards/RewardItemView.h"

#include "Services/Robots/ModuleService.h"
#include "Services/Texts/Amounts.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void RewardItemView::Show(std::shared_ptr<ItemViewModel> item) {
    if (const PlayerReward* const reward = item->Reward())
        look = LookOf(*reward);
    else if (const auto* const counted = std::get_if<CountedItem>(&item->item))
        look = LookOf(*counted->look, counted->amount);
    model = look.isMissing ? nullptr : std::move(item);
    isShowTooltip = !look.isMissing;
    ShowLook();
}

void RewardItemView::Show(Poly<PlayerReward> reward) {
    Show(std::make_shared<ItemViewModel>(ItemViewModel{std::move(reward)}));
}

void RewardItemView::ShowLook() {
    const auto module =
        look.module.IsEmpty() ? nullptr : Services().modules.GetModuleContainerByTemplateId(look.module);
    _picture->sprite = module ? "" : look.sprite;
    _picture->rarity = look.rarity;
    _picture->ground = look.ground;
    _module->SetActive(module != nullptr);
    _module->breathes = false;
    if (module) _module->UpdateSkins(*module);
    _element->SetActive(!look.elementSprite.empty());
    _element->sprite = look.elementSprite;
    _setIcon->SetActive(!look.setSprite.empty());
    _setIcon->sprite = look.setSprite;
    SetLevel(look.level);
    if (!look.worth.empty()) {
        _level->SetActive(true);
        _level->text = look.worth;
    }
    ShowNewMark();
    _spinner->SetActive(look.isMissing);
    _amount->SetActive(look.amount.has_value());
    SetSelectedAmount(0);
    SetClaimedState(model ? model->claimState : RewardClaimState::Idle);
}

void RewardItemView::SetAmount(int amount) {
    look.amount = amount;
    SetSelectedAmount(0);
}

void RewardItemView::SetLevel(int level) {
    look.level = level;
    _level->SetActive(level > 0);
    if (level > 0) _level->text = Translate("common_lvl_value", level);
}

void RewardItemView::SetChance(float chance) {
    _amount->SetActive(true);
    _amount->text = FormattedChance(chance * 100);
}

void RewardItemView::SetSelectedAmount(int selected) {
    const std::string times = look.isCounted ? "" : "×";
    const std::string all = FormattedAmount(look.amount.value_or(1));
    _amount->text = selected > 0 ? FormattedAmount(selected) + "/" + all : times + all;
}

void RewardItemView::EnlargeAmount() {
    constexpr float kHeight = 64, kSize = 56;
    _amount->SetSize({_amount->Size().x, kHeight});
    _amount->anchoredPosition = Vector3(0, 0, 0);
    _amount->size = kSize;
}

Node& RewardItemView::GetItemRectForHint() { return *_picture; }

} // namespace vettle
