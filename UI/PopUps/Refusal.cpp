#include "UI/PopUps/Refusal.h"

#include "SharedCode/Player/ActionResult.h"
#include "UI/Controls/Translate.h"

namespace vettle {

namespace {

struct RefusalWord {
    ActionOutcome outcome;
    const char* text;
};

constexpr std::array kRefusalWords{
    RefusalWord{ActionResult::ModuleNotInInventory, "refusal_gone"},
    RefusalWord{ActionResult::ModuleDoesntExist, "refusal_gone"},
    RefusalWord{ActionResult::RobotDoesntExist, "refusal_gone"},
    RefusalWord{ActionResult::ArtifactNotOwned, "refusal_gone"},
    RefusalWord{ActionResult::ArtifactSlotEmpty, "refusal_gone"},
    RefusalWord{ActionResult::BlueprintNotAvailable, "refusal_gone"},
    RefusalWord{ActionResult::ModuleIsInUse, "refusal_in_use"},
    RefusalWord{ActionResult::ModuleAlreadyUsed, "refusal_in_use"},
    RefusalWord{ActionResult::NotEnoughResources, "refusal_too_expensive"},
    RefusalWord{ActionResult::InvalidEnergy, "feature_builder_notice_energy_exceeds"},
    RefusalWord{ActionResult::ArtifactSlotLocked, "refusal_slot_locked"},
    RefusalWord{PlatformResult::RewardAlreadyClaimed, "refusal_claimed"},
    RefusalWord{ActionResult::MonthlySubscriptionRewardAlreadyClaimed, "refusal_claimed"},
    RefusalWord{ActionResult::GrowthFundMilestoneAlreadyClaimed, "refusal_claimed"},
    RefusalWord{ActionResult::DailyStreakClaimUnAvailable, "refusal_claimed"},
    RefusalWord{PlatformResult::NoSuchEvent, "feature_error_popup_event_not_available"},
    RefusalWord{ActionResult::InvalidEventState, "refusal_gone"},
};

} // namespace

PopupHandle<ErrorPopUp> ShowRefusal(ActionOutcome outcome) {
    const auto word = std::ranges::find(kRefusalWords, outcome, &RefusalWord::outcome);
    const bool isKnown = word != kRefusalWords.end();
    return ShowErrorPopup({}, Translate(isKnown ? word->text : "txt_blocking_popup_during_errors"));
}

} // namespace vettle
