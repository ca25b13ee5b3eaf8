#include "UI/Rewards/RewardScreens.h"

#include "Platform/Engine/Core/Waits.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/Rewards/HeldCurrencies.h"
#include "UI/Rewards/NewModuleRewardWindow.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

// Shows a window and waits for its event `end`. Ends at once if the window cannot be loaded.
template <class Window> Task<> ShowUntilAsync(Event<UIId> UIService::* end, std::any parameter,
                                              std::function<void()> onOpened, CancelToken token) {
    WindowPayload payload{.parameter = std::move(parameter), .onOpened = std::move(onOpened), .token = token};
    const auto window = co_await Services().ui.OpenWindowWithLoadingScreenAsync<Window>(std::move(payload));
    if (!window) co_return;
    Completion<> closed;
    const Subscription subscription = (Services().ui.*end).Listen([&, id = window->Id()](UIId gone) {
        // another window of this kind may lie above this one
        if (gone == id && (!window || window->GetState() == UIStateType::UIStateClosing)) closed.Complete();
    });
    co_await closed.Result().With(token);
}
template <class Window>
Task<> ShowUntilItClosesAsync(std::any parameter, std::function<void()> onOpened, CancelToken token) {
    return ShowUntilAsync<Window>(&UIService::onWindowClose, std::move(parameter), std::move(onOpened), token);
}
template <class Window>
Task<> ShowUntilItIsGoneAsync(std::any parameter, std::function<void()> onOpened, CancelToken token) {
    return ShowUntilAsync<Window>(&UIService::onWindowClosed, std::move(parameter), std::move(onOpened), token);
}

Task<> ShowGrantedAsync(GrantedRewards granted, RewardScreensSettings settings) {
    const List<Poly<PlayerReward>>& rewards = granted.rewards;
    HeldCurrencies held = settings.held.IsEmpty() ? HeldCurrencies(granted) : std::move(settings.held);
    const CancelSource cancel({settings.token, Services().ui.WindowsLifetimeToken()});
    const CancelToken token = cancel.Token();
    Turns::Turn turn = Services().ui.rewardScreens.Take();
    co_await Services().ui.rewardScreens.Wait(turn).With(token);
    const auto quiet = Services().notices.Hold();
    List<Poly<PlayerReward>> modules = Empty;
    List<Poly<PlayerReward>> others = Empty;
    for (const Poly<PlayerReward>& reward : rewards) (reward.As<ModuleReward>() ? modules : others).Add(reward);
    if (settings.isGrouped) others = AggregateAll(others);
    std::vector<Poly<PlayerReward>> sorted(modules.begin(), modules.end());
    std::ranges::stable_sort(sorted, std::greater(), [](const auto& module) { return GetRarity(*module); });

    ScrollRewardsWindowParameters list{.isPurchaseRewards = settings.isPurchase, .onFinished = settings.onFinished};
    list.keepsBlueprints = settings.keepsBlueprints;
    list.chest = settings.chest;
    list.newsId = granted.newsId;
    if (settings.heading) list.heading = settings.heading;
    list.expAmount = GetExperienceRewardsAmount(others);
    std::function<void()> onOpened = std::move(settings.onOpened);
    for (const Poly<PlayerReward>& module : sorted) {
        list.rewards.Add(module);
        co_await ShowUntilItClosesAsync<NewModuleRewardWindow>(module, std::exchange(onOpened, {}), token);
    }
    for (const Poly<PlayerReward>& reward : GetSortedByRarity(others)) {
        list.rewards.Add(reward);
        if (settings.isOneByOne)
            co_await ShowUntilItClosesAsync<NewItemRewardWindow>(reward, std::exchange(onOpened, {}), token);
    }
    list.held = std::make_shared<HeldCurrencies>(std::move(held));
    if (settings.chest) turn.reset(); // what the player buys from there appears above the list
    if (settings.isPurchase || settings.isSolidFullScreen || settings.isOneByOne || !sorted.empty())
        co_await ShowUntilItIsGoneAsync<ScrollRewardsSolidWindow>(std::move(list), std::move(onOpened), token);
    else
        co_await ShowUntilItIsGoneAsync<ScrollRewardsTransparentWindow>(std::move(list), std::move(onOpened), token);
}

} // namespace

Task<> ShowRewardScreensAsync(List<Poly<PlayerReward>> rewards, RewardScreensSettings settings) {
    return ShowGrantedAsync({std::move(rewards)}, std::move(settings));
}

Task<> ShowRewardScreensAsync(GrantedRewards granted, RewardScreensSettings settings) {
    granted.rewards = WithoutExpiredRewards(std::move(granted.rewards));
    if (HasRewardScreen(granted.rewards))
        co_await ShowGrantedAsync(std::move(granted), std::move(settings));
    else
        co_await NextFrame(); // the caller always continues in a later frame
}

Task<> ClaimUnlockRewardAsync(ByWaiter, Poly<PlayerActionRoot> claim) {
    const auto isConnected = [] { return Services().backend.ConnectionHealth() != ConnectionHealthType::NotConnected; };
    if (!isConnected()) {
        co_await Until(isConnected);
        co_await NextFrame(); // the game may restart when the connection returns
    }
    if (Services().backend.ExecuteAction(claim) != ActionResult::Success) co_return;
    const auto& present = Services().backend.Player().Config().globalOptions->featureUnlockTutorialReward;
    if (present)
        co_await ShowRewardScreensAsync({CurrencyReward(present->currency, present->amount)},
                                        {.heading = "reward_text_first_visit"});
}

} // namespace vettle
