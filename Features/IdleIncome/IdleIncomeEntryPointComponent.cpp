#include "Features/IdleIncome/IdleIncomeEntryPointComponent.h"

#include "Features/Hub/FeatureUnlockProgress.h"
#include "Features/IdleIncome/IdleIncomeWindow.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Items/UnlockLevelText.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/UIService.h"

namespace vettle {

// The percentages at which the jar changes its look. Content/Sceneries/Jar has a file for each look.
static constexpr std::array kLookThresholds{10, 40, 70, 100};

void IdleIncomeEntryPointComponent::OnCreated() {
    using Self = IdleIncomeEntryPointComponent;
    _button->OnClick([this] { Press(); });
    Listen<IdleIncomeFeatureUnlockMessage, &Self::RefreshGift>(Services().hub);
    Listen<IdleIncomeMaximumPassiveRewardMessage, &Self::RefreshGift>(Services().hub);
    KeepUpToDate<&Self::RefreshEntry>(*this);
    Listen<&Self::RefreshGift>(_nextDay->finished);
    RefreshEntry();
}

void IdleIncomeEntryPointComponent::RefreshEntry() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (player) SetActive(player->Config().idleIncomeConfig->isFeatureActive);
    RefreshGift();
}

void IdleIncomeEntryPointComponent::RefreshGift() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const IdleIncomeConfig* const config = player ? &*player->Config().idleIncomeConfig : nullptr;
    const bool isUnlocked = player && player->IdleIncome().isUnlocked;
    _giftHolder->SetActive(isUnlocked &&
                           player->IdleIncome().IsAvailableFreeMaximumPassiveIdleIncome(*config, player->Now()));
    if (isUnlocked) _nextDay->SetEndTime({}, GetNextIdleIncomeDay(*player));
}

// The number of the jar's look: 0 is almost empty, the last one is full.
int IdleIncomeEntryPointComponent::CalculateState(const PlayerModel& player) const {
    const ModelDuration limit = player.Config().idleIncomeConfig->limitDuration;
    const ModelDuration left = std::max(ModelDuration(), player.IdleIncome().GetLimitEndTime(limit) - player.Now());
    const std::int64_t percent = 100 - (limit.milliseconds > 0 ? left.milliseconds * 100 / limit.milliseconds : 0);
    return static_cast<int>(std::ranges::upper_bound(kLookThresholds, percent) - kLookThresholds.begin());
}

void IdleIncomeEntryPointComponent::OnUpdate() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    if (!player->IdleIncome().isUnlocked) {
        _text->text = "";
        return ShowJarLook("Locked");
    }
    ShowJarLook(std::to_string(CalculateState(*player)));
    const EpochTime end = player->IdleIncome().GetLimitEndTime(player->Config().idleIncomeConfig->limitDuration);
    _text->text = player->Now() >= end
                      ? Translate("feature_Idle_income_full")
                      : GetFormattedTimeDuration(Services().localization, (end - player->Now()).ToChrono());
}

void IdleIncomeEntryPointComponent::ShowJarLook(const std::string& face) {
    if (std::exchange(_shown, face) != face) _face->Show("Jar/" + face);
}

void IdleIncomeEntryPointComponent::Press() {
    Services().audio.PlaySound(GameSound::ClickEntryPointButton);
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    if (!player->IdleIncome().isUnlocked) {
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_face, {.name = Translate("feature_Idle_income_title"),
                     .description =
                         GetUnlockText<IdleIncomeFeatureUnlockReward>("feature_idle_income_locked_state_description")});
        return;
    }
    const IdleIncomeWindowParameters parameters{IsFeatureVisitPending<IdleIncomeFeatureUnlockReward>()};
    Services().ui.OpenWindowWithLoadingScreenAsync<IdleIncomeWindow>({.parameter = parameters});
}

} // namespace vettle
