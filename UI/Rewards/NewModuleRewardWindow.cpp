#include "UI/Rewards/NewModuleRewardWindow.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Robots/UIModuleCardItem.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void NewRewardWindowBase::OnStateOpening() {
    const auto& reward = *Parameter<Poly<PlayerReward>>();
    const RewardLook look = LookOf(*reward);
    const auto module =
        look.module.IsEmpty() ? nullptr : Services().modules.GetModuleContainerByTemplateId(look.module);
    _modulePrintIcon->SetActive(module != nullptr);
    _itemPrintIcon->SetActive(!module);
    _itemPrintIcon->sprite = look.sprite;
    if (module) {
        _modulePrintIcon->UpdateSkins(*module);
        _modulePrintIcon->material = StaticData().materials->robotBlack.Make();
    }
    ShowReward(reward, *_card).SetInteractable(!Services().tutorial.IsTutorialActive());
    _rarity = look.rarity;
    UseColor(RarityColorOf(_rarity));

    _nextButton->OnClick([this] { OnButtonClose(); });
    _skipArea->OnClick([this] { Skip(); });
    scope.Add(Running(CallLater(Seconds(skipButtonLifetime), [this] { _skipArea->SetActive(false); })));
    _printer->On("HandleRaritySoundReady", [this](int) { HandleRaritySoundReady(); });
    _printer->Play("Print");
}

void NewRewardWindowBase::Skip() {
    if (Services().tutorial.IsTutorialActive() || Services().tooltips.IsToolTipHiddenDuringCurrentTouch()) return;
    OnButtonClose();
}

// The next reward screen covers this one. If both faded at the same time, the workshop would shine through them.
bool NewRewardWindowBase::FadesOut() const { return !Services().ui.rewardScreens.IsAnyTaken(); }

void NewRewardWindowBase::UseColor(Color color) {
    _rays->color = _glow->color = _sparks->color = _moreSparks->color = color;
}

// Called by the printer's animation. Lessons wait for the event that this triggers.
void NewRewardWindowBase::HandleRaritySoundReady() {
    _modulePrintIcon->material = nullptr; // shows the module in its own colours
    PlayTargetRaritySound(_rarity);
    Play(MotionOf(*this, "Reveal" + ToName(_rarity)));
    Services().tutorial.TriggerEvent(TutorialEvent::ModuleAnimationCompleted);
}

RewardItemViewBase& NewModuleRewardWindow::ShowReward(const Poly<PlayerReward>& reward, Node& place) {
    Services().audio.PlaySound(GameSound::GachaModule);
    RewardItemViewBase& card = CreateItemCell({.item = reward, .isNew = true}, place);
    ShowModuleGain(dynamic_cast<ModuleCardItemView&>(card).GetModule());
    _nameText->text = card.GetLocalizedName();
    _infoText->text = card.GetLocalizedDescription();
    return card;
}

void NewModuleRewardWindow::ShowModuleGain(const UIItemModuleCharacteristics::Module& module) {
    const BestWearer gainer = FindBestWearer(module);
    _moduleCharacteristics->showsPowerOnRobot = gainer.robot != nullptr;
    _moduleCharacteristics->wearer = gainer.robot;
    _moduleCharacteristics->gain = gainer.gain;
    _moduleCharacteristics->UpdateCharacteristics(module);
}

// Colours the light in the printer's window, the window's rim and the name.
void NewModuleRewardWindow::UseColor(Color color) {
    NewRewardWindowBase::UseColor(color);
    const auto light = std::make_shared<Material>();
    light->Set("_Color", color);
    for (const char* const layer : {"halo", "chamber"}) _machine->SetMaterial(light, layer);
    _frame->SetMaterial(light, "rim");
    _nameText->color = color;
}

RewardItemViewBase& NewItemRewardWindow::ShowReward(const Poly<PlayerReward>& reward, Node& place) {
    RewardItemViewBase& cell = CreateItemCell({.item = reward}, place);
    cell.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom;
    const Rarity rarity = LookOf(*reward).rarity;
    _labelRarityView->text = Translate(GetRarityLocalizedKey(rarity));
    _labelRarityView->UpdateColor(rarity);
    _nameText->text = cell.GetLocalizedName();
    _infoText->text = cell.GetLocalizedDescription();
    Pointer().click.Add([this](const PointerEvent&) { Skip(); }); // beside the card, also after the first seconds
    return cell;
}

} // namespace vettle
