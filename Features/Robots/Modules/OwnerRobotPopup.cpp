#include "Features/Robots/Modules/OwnerRobotPopup.h"

#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Services/Robots/ArtifactsResourceProvider.h"
#include "Services/Robots/SquadService.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void OwnerRobotPopup::DoInitialize() {
    const RobotContainer& robot = *payload.robot;
    _title->text = payload.title;
    _robot->UpdateSkins(robot);
    _robotName->text = robot.Data().name.String();
    _robotPower->text = FormattedAmount(robot.GetTotalPower());
    _squadHolder->SetActive(Services().squads.IsRobotInSquadById(robot.Id()));
    _defenceIcon->SetActive(GetDefenceSquadRobots(Services().backend.Player()).Contains(robot.Id()));

    const RobotElements elements = robot.CountRobotElements();
    for (int i = 0; i < _elements.Count(); ++i)
        _elements[i].UpdateCount(static_cast<ElementType>(i + 1), elements.counts.at(static_cast<std::size_t>(i) + 1));
    _setBonusBar->SetActive(false);
    if (payload.isAboutArtifact) _setBonusBar->Show(robot.Data(), Services().backend.Player());
    const float more = payload.isAboutArtifact ? _setBonusHeight : 0,
                less = payload.question.empty() ? _buttonsHeight : 0;
    SetSize(Size() + Vector2(0, more - less));

    _question->text = payload.question;
    _buttonsHolder->SetActive(!payload.question.empty());
    _equipButton->text = payload.confirmText;
    _equipButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        CloseWithResultAsync(true);
    });
    CloseOn(*_closeButton);
    _cancelButton->OnClick([this] { _closeButton->Click(); });
}

static Task<bool> AskAsync(OwnerRobotPayload payload) {
    if (!payload.robot)
        co_return HandleActionOutcome(ActionResult::RobotDoesntExist, true); // the robot no longer exists
    const auto closed = co_await Services().popups.EnqueueLast<OwnerRobotPopup>(std::move(payload)).AwaitClosed().Try();
    co_return closed && closed->IsCompleted() && closed->output;
}

Task<bool> ShowModuleOwnerAsync(std::shared_ptr<const ModuleContainer> module, std::shared_ptr<RobotContainer> owner,
                                ModuleEquippedPopupState state) {
    OwnerRobotPayload payload{owner, Translate("txt_feature_robot_menu_title_modul_equipped_popup",
                                               Translate(GetModuleTypeLocalizedKey(module->Type())))};
    const std::string takenApart =
        owner ? Translate("feature_builder_pop_up_unequip_skeleton_info", owner->Data().name) : "";
    switch (state) {
    case ModuleEquippedPopupState::ModuleInfo: break;
    case ModuleEquippedPopupState::EquipSkeleton:
        payload.question = takenApart;
        payload.confirmText = Translate("feature_builder_btn_equip");
        break;
    case ModuleEquippedPopupState::UnEquipSkeleton:
        payload.title = Translate("feature_builder_pop_up_title_unequip_skeleton");
        payload.question = takenApart;
        payload.confirmText = Translate("feature_builder_btn_take_apart");
        break;
    case ModuleEquippedPopupState::ModuleEquipped:
        payload.question = Translate("txt_feature_robot_menu_description_modul_equipped_popup");
        payload.confirmText = Translate("feature_builder_btn_equip");
        break;
    }
    return AskAsync(std::move(payload));
}

Task<bool> ShowArtifactOwnerAsync(ArtifactItem artifact, std::shared_ptr<RobotContainer> owner, bool asksToEquip) {
    const auto& looks = *Services().resourceContainer.GetResourceProvider<ArtifactsResourceProvider>();
    const ArtifactSlotStaticData* const slot = looks.GetSlot(artifact.slotConfig->staticDataAddressableKey);
    OwnerRobotPayload payload{std::move(owner), Translate("feature_artifact_menu_title_artifact_equipped_popup",
                                                          slot ? Translate(slot->nameLocalizationKey) : "")};
    payload.isAboutArtifact = true;
    if (asksToEquip) {
        payload.question = Translate("feature_artifact_menu_description_artifact_equipped_popup");
        payload.confirmText = Translate("feature_builder_btn_equip");
    }
    return AskAsync(std::move(payload));
}

} // namespace vettle
