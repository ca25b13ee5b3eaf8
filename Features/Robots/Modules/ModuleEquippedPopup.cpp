#include "Features/Robots/Modules/ModuleEquippedPopup.h"

#include "Services/Robots/SquadService.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/Looks.h"

namespace vettle {

using State = ModuleEquippedPopupState;

static std::string GetTitle(State state, ModuleType type) {
    if (state == State::UnEquipSkeleton) return Translate("feature_builder_pop_up_title_unequip_skeleton");
    return Translate("txt_feature_robot_menu_title_modul_equipped_popup", Translate(GetModuleTypeLocalizedKey(type)));
}

void ModuleEquippedPopup::DoInitialize() {
    const auto& [module, robot, state] = payload;
    _title->text = GetTitle(state, module->Type());
    _robot->UpdateSkins(*robot);
    _robotName->text = robot->Data().name.String();
    _robotPower->text = std::to_string(robot->GetTotalPower());
    _squadHolder->SetActive(Services().squads.IsRobotInSquadById(robot->Id()));
    const List<Text> defenders = GetDefenceSquadRobots(Services().backend.Player());
    _defenceIcon->SetActive(std::ranges::find(defenders, robot->Id()) != defenders.end());

    _buttonsHolder->SetActive(state != State::ModuleInfo);
    ShowEither(*_unEquipButton, *_equipButton, state == State::UnEquipSkeleton);
    _dismantleModulesInfo->SetActive(state != State::ModuleInfo);
    _dismantleModulesInfo->text = state == State::ModuleEquipped
                                      ? Translate("txt_feature_robot_menu_description_modul_equipped_popup")
                                      : Translate("feature_builder_pop_up_unequip_skeleton_info", robot->Data().name);
    for (Button* const yes : {&*_equipButton, &*_unEquipButton})
        yes->OnClick([this] {
            GivePressFeedback(GameSound::ClickTab);
            CloseWithResultAsync(true);
        });
    CloseOn(*_closeButton);
    _cancelButton->OnClick([this] { _closeButton->Click(); });
}

Task<bool> AskForModuleAsync(ModuleEquippedPopupPayload payload) {
    const auto closed =
        co_await Services().popups.EnqueueLast<ModuleEquippedPopup>(std::move(payload)).AwaitClosed().Try();
    co_return closed && closed->IsCompleted() && closed->output;
}

} // namespace vettle
