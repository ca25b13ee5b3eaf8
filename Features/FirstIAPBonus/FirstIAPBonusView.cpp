#include "Features/FirstIAPBonus/FirstIAPBonusView.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void FirstIAPBonusStepItem::Construct(int index, const List<Poly<PlayerReward>>& rewards) {
    _index = index;
    _delimiter->SetActive(index > 0);
    const auto shown = GetResolvedRewardsToView(rewards, Services().backend.Player());
    _cells = CreateRewardCells(shown, *_rewards, {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
    const auto press = [this] {
        if (_state == FirstIAPBonusStepState::ReadyToClaim) claimClicked.Raise();
    };
    _claimButton->OnClick(press);
    for (RewardItemViewBase* cell : _cells) cell->OnClick(press);
}

void FirstIAPBonusStepItem::Refresh(FirstIAPBonusStepState state, std::optional<ModelDuration> untilClaim) {
    const bool isReady = state == FirstIAPBonusStepState::ReadyToClaim;
    const bool isClaimed = state == FirstIAPBonusStepState::Claimed;
    _claimButton->text = isReady      ? Translate("common_btn_claim")
                         : isClaimed  ? std::string()
                         : untilClaim ? GetFormattedTimeDuration(Services().localization,
                                                                 std::max(*untilClaim, ModelDuration()).ToChrono())
                                      : Translate("feature_vuvo_pack_desc_daily", _index + 1);
    if (std::exchange(_state, state) == state) return;
    _claimButton->sprite = isClaimed ? "check-bold good" : "";
    _claimButton->SetBox(isReady ? "primary" : "paper");
    if (isReady) Pulse(*_claimButton, 1.08f, Seconds(0.2));
    for (RewardItemViewBase* cell : _cells) {
        cell->SetClaimedState(isReady     ? RewardClaimState::ReadyToClaim
                              : isClaimed ? RewardClaimState::Claimed
                                          : RewardClaimState::Idle);
        cell->UpdateIsNewLabel();
    }
}

void FirstIAPBonusView::OnCreated() {
    _redirectionButton->OnClick([this] { redirectionClicked.Raise(); });
}

bool FirstIAPBonusView::Show(std::function<void()> claim) {
    const ConfigPtr<FirstIAPBonusConfig> config = Services().backend.Player().FirstIAPBonus().activeConfig;
    if (!config) {
        LogError("[FirstIAPBonus] Invalid config: there is no bonus to be shown");
        return false;
    }
    ModulesSetWidgetData robot;
    robot.rarity = config->rarityVisual;
    robot.modules = config->robotVisual;
    _robotView->Show(&robot, config->animation.String());
    for (const Owned<FirstIAPBonusStep>& step : config->steps) {
        auto& item = Build<FirstIAPBonusStepItem>(_rewardsView->Content(), "step");
        item.Construct(static_cast<int>(_steps.size()), step->rewards);
        if (claim) item.claimClicked.Add([claim] { claim(); });
        _steps.push_back(&item);
    }
    OnUpdate();
    const auto current = static_cast<std::size_t>(Services().backend.Player().FirstIAPBonus().currentStepIndex);
    if (current < _steps.size()) ScrollToTarget(*_rewardsView, *_steps[current], {});
    return true;
}

// The first step opens with a purchase, and each further step with time.
void FirstIAPBonusView::OnUpdate() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player || _steps.empty() || !player->FirstIAPBonus().activeConfig) return;
    const FirstIAPBonusData& bonus = player->FirstIAPBonus();
    const std::optional<EpochTime> next = bonus.GetNextClaimAvailableTime();
    for (int i = 0; i < std::ssize(_steps); ++i) {
        std::optional<ModelDuration> untilClaim;
        if (next && i == bonus.currentStepIndex) untilClaim = *next - player->Now();
        _steps[static_cast<std::size_t>(i)]->Refresh(bonus.GetStepState(i, player->Now()), untilClaim);
    }
    const std::pair stage(bonus.IsActive(), bonus.IsAllStepsClaimed());
    if (_stage == stage) return;
    _stage = stage;
    RefreshTexts();
    _redirectionButton->SetActive(!stage.first && !stage.second);
}

void FirstIAPBonusView::RefreshTexts() const {
    const auto [isActive, isCompleted] = *_stage;
    const FirstIAPBonusConfig& config = *Services().backend.Player().FirstIAPBonus().activeConfig;
    const std::chrono::milliseconds interval = config.stepClaimInterval.ToChrono();
    const auto hours = std::chrono::duration_cast<std::chrono::hours>(interval).count();
    const auto days = std::chrono::duration_cast<std::chrono::days>(interval * config.steps.Size()).count();
    _titleText->text = Translate(isCompleted ? "feature_first_iap_completed_title"
                                 : isActive  ? "feature_first_iap_claim_title"
                                             : "feature_first_iap_title");
    _descriptionText->text = Translate(isCompleted ? "feature_first_iap_completed"
                                       : isActive  ? "feature_first_iap_claim_info_timer"
                                                   : "feature_first_iap_info_get_full_set",
                                       hours, days);
}

} // namespace vettle
