#include "UI/PopUps/Refusal.h"

#include "SharedCode/Player/ActionResult.h"
#include "UI/Controls/Translate.h"

namespace vettle {

namespace {

struct RefusalMessage {
    ActionOutcome outcome;
    const char* text;
};

constexpr std::array kRefusalMessages{
    RefusalMessage{ActionResult::ModuleNotInInventory, "refusal_gone"},
    RefusalMessage{ActionResult::ModuleDoesntExist, "refusal_gone"},
    RefusalMessage{ActionResult::RobotDoesntExist, "refusal_gone"},
    RefusalMessage{ActionResult::ArtifactNotOwned, "refusal_gone"},
    RefusalMessage{ActionResult::ArtifactSlotEmpty, "refusal_gone"},
    RefusalMessage{ActionResult::BlueprintNotAvailable, "refusal_gone"},
    RefusalMessage{ActionResult::ModuleIsInUse, "refusal_in_use"},
    RefusalMessage{ActionResult::ModuleAlreadyUsed, "refusal_in_use"},
    RefusalMessage{ActionResult::NotEnoughResources, "refusal_too_expensive"},
    RefusalMessage{ActionResult::InvalidEnergy, "feature_builder_notice_energy_exceeds"},
    RefusalMessage{ActionResult::ArtifactSlotLocked, "refusal_slot_locked"},
    RefusalMessage{PlatformResult::RewardAlreadyClaimed, "refusal_claimed"},
    RefusalMessage{ActionResult::MonthlySubscriptionRewardAlreadyClaimed, "refusal_claimed"},
    RefusalMessage{ActionResult::GrowthFundMilestoneAlreadyClaimed, "refusal_claimed"},
    RefusalMessage{ActionResult::DailyStreakClaimUnAvailable, "refusal_claimed"},
    RefusalMessage{PlatformResult::NoSuchEvent, "feature_error_popup_event_not_available"},
    RefusalMessage{ActionResult::InvalidEventState, "refusal_gone"},
};

} // namespace

PopupHandle<ErrorPopUp> ShowRefusal(ActionOutcome outcome) {
    const auto known = std::ranges::find(kRefusalMessages, outcome, &RefusalMessage::outcome);
    const bool isKnown = known != kRefusalMessages.end();
    return ShowErrorPopup({}, Translate(isKnown ? known->text : "txt_blocking_popup_during_errors"));
}

} // namespace vettle
