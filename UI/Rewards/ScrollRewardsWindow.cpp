#include "UI/Rewards/ScrollRewardsWindow.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/DataColors.h"
#include "UI/Items/ShowEither.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"

namespace vettle {

constexpr int kNoScrollingItemsLimit = 5;
constexpr Duration kMinViewTime = Seconds(0.4); // the player needs at least this time to see the rewards

void ScrollRewardsWindowBase::OnStateOpening() {
    PlayOpenSounds();
    ShowAsync();
    if (Parameters().chest) return;
    _manyRewards->Pointer().click.Add([this](const PointerEvent&) { // between the cells
        if (!Screen::Current().events->LastPress().isDrag) OnButtonClose();
    });
}

Task<> ScrollRewardsWindowBase::ShowAsync() {
    SetTapToContinueEnabled(false);
    _experienceBar->SetActive(false);
    CreateCells();
    co_await ShowExperienceAsync();
}

void ScrollRewardsWindowBase::CreateCells() {
    const List<Poly<PlayerReward>>& rewards = Parameters().rewards;
    ColorRaysByRarity(rewards);
    const bool isFew = rewards.Size() <= kNoScrollingItemsLimit;
    ShowEither(*_fewRewards, *_manyRewards, isFew);
    Node& place = isFew ? static_cast<Node&>(*_fewRewards) : _manyRewards->Content();
    _cells = CreateRewardCells(rewards, place,
                               {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom,
                                .isShowTooltip = !Parameters().chest || !Services().tutorial.IsTutorialActive()});
    if (isFew)
        Enlarge();
    else
        FitList();

    constexpr Duration kAll = Seconds(0.6);
    constexpr Duration kLast = Seconds(0.35);
    const Duration step = std::min<Duration>(Seconds(0.06), (kAll - kLast) / static_cast<int>(_cells.size() + 1));
    Sequence arrival;
    for (std::size_t i = 0; i < _cells.size(); ++i) {
        _cells[i]->MarkReceived();
        if (Parameters().chest) {
            IgnoreAccidentalTaps(*_cells[i]); // ignores taps of a player who has not seen the rewards yet
            _cells[i]->KeepColorsWhenDisabled();
        }
        arrival.Insert(step * static_cast<int>(i), _cells[i]->Arrive());
    }
    _arrival.Start(arrival, {.boundTo = TargetOf(*this)});
    const std::vector<ConvertedBlueprint> converted =
        ConvertBlueprints(_cells, Parameters().newsId, Parameters().keepsBlueprints);
    if (isFew) ExplainPurposes(converted);
    ShowConversionAsync(converted);
    if (!Parameters().chest) EnableTooltipsLaterAsync();
}

// At first, a tap on a cell also continues. After 1.5 s it explains the reward.
Task<> ScrollRewardsWindowBase::EnableTooltipsLaterAsync() {
    for (RewardItemViewBase* const cell : _cells) cell->catchesTouches = false;
    co_await Delay(Seconds(1.5));
    for (RewardItemViewBase* const cell : _cells) cell->catchesTouches = true;
}

void ScrollRewardsWindowBase::ColorRaysByRarity(const List<Poly<PlayerReward>>& rewards) {
    Rarity best{};
    for (const Poly<PlayerReward>& reward : rewards) best = std::max(best, LookOf(*reward).rarity);
    _rays->color = RarityColorOf(best);
}

// Explains the purpose of blueprints whose module the player already owns.
void ScrollRewardsWindowBase::ExplainPurposes(const std::vector<ConvertedBlueprint>& converted) {
    for (RewardItemViewBase* const cell : _cells) {
        const bool isDust = std::ranges::any_of(converted, [&](const auto& each) { return each.cell.Get() == cell; });
        const bool isBlueprint = cell->model && dynamic_cast<const BlueprintReward*>(cell->model->Reward());
        if (isBlueprint && !isDust && !cell->model->isNew) _purpose.Instantiate(*cell);
    }
}

// Enlarges a few cells, which would look lost in the window.
void ScrollRewardsWindowBase::Enlarge() {
    constexpr std::array kScales{1.0f, 1.6f, 1.5f, 1.4f, 1.3f, 1.2f};
    const float larger = _cells.size() < kScales.size() ? kScales[_cells.size()] : 1;
    _fewRewards->scale = Vector3(larger, larger, 1);
}

// Makes the list lower if its rows need less room than the window has.
void ScrollRewardsWindowBase::FitList() {
    const Vector2 size = _manyRewards->Size();
    _manyRewards->SetSize({size.x, std::min(size.y, _manyRewards->Content().PreferredSize(size.x).y)});
}

Task<> ScrollRewardsWindowBase::ShowExperienceAsync() {
    if (Parameters().expAmount < 1) {
        SetTapToContinueEnabled(true);
        co_return;
    }
    try {
        _experienceBar->SetActive(true);
        _experienceBar->Construct(Parameters().expAmount);
        SetTapToContinueEnabled(!_experienceBar->IsLevelUp());
        co_await _experienceBar->StartAnimationAsync();
        if (!_experienceBar->IsLevelUp()) co_return;
        co_await ShowLevelUpAsync(*this, _experienceBar->PlayerLevelBefore(), _experienceBar->PlayerLevelAfter());
        GoToTrophyRoad("SCROLL_REWARDS", [this] { Finish(); });
    } catch (const Cancelled&) {
        throw;
    } catch (const std::exception&) {
        LogException(std::current_exception(), "showing the experience");
        SetTapToContinueEnabled(true); // otherwise the player could not leave the window
    }
}

void ScrollRewardsWindowBase::SetTapToContinueEnabled(bool isEnabled) {
    _isTapToContinueEnabled = isEnabled;
    _tapToContinue->SetActive(isEnabled && !Parameters().chest);
}

void ScrollRewardsWindowBase::OnButtonClose() {
    if (!Services().input.GetInputState()) return;
    if (_arrival.IsPlaying()) {
        _skippedAt = RealNow();
        return _arrival.Complete();
    }
    if (RealNow() - _skippedAt < kMinViewTime) return; // the tap was meant to skip the animation
    if (!_isTapToContinueEnabled) return _experienceBar->CompleteAnimation();
    Services().audio.PlaySound(GameSound::ClickBack);
    Close();
    Finish(); // last, because the currencies fly to a bar that this window may have hidden
}

void ScrollRewardsWindowBase::Finish() {
    if (std::exchange(_isFinished, true)) return;
    if (Parameters().held) CollectAsync(std::move(*Parameters().held), FlightsFrom(_cells));
    if (Parameters().onFinished) Parameters().onFinished();
}

void ScrollRewardsTransparentWindow::OnStateOpening() {
    ScrollRewardsWindowBase::OnStateOpening();
    _heading->text = Translate(Parameters().heading);
}

void ScrollRewardsTransparentWindow::PlayOpenSounds() { Services().audio.PlaySound(GameSound::CommonReward); }
void ScrollRewardsSolidWindow::PlayOpenSounds() { Services().audio.PlaySound(GameSound::AwesomeReward); }

void ScrollRewardsSolidWindow::OnStateOpening() {
    ScrollRewardsWindowBase::OnStateOpening();
    _currencyComponent->SetAllActive(false);
    _buttonsHolder->SetActive(Parameters().chest.has_value());
    if (Parameters().chest) ShowChest(*Parameters().chest);
    const bool isPurchase = Parameters().isPurchaseRewards;
    _titleText->text = Translate(isPurchase ? "common_text_good_choice" : "common_btn_text_awesome");
    _subtitleText->text = Translate(isPurchase ? "common_text_purchase_completed" : Parameters().heading);
}

void ScrollRewardsSolidWindow::ShowChest(const ChestDrop& drop) {
    const std::optional<MetaResourcePrice> price = PriceOf(drop);
    _craftButton->SetActive(price.has_value());
    _craftText->SetActive(price.has_value());
    _confirmButton->OnClick([this] { OnButtonClose(); });
    if (!price) return; // the event has just ended
    const int parts = CountParts(drop);
    _craftText->text =
        parts == 1 ? Translate("shop_btn_process_fabricate_x1") : Translate("shop_btn_process_fabricate_x10", parts);
    _craftButton->Show(*price);
    _craftButton->OnClick([this, drop] { CraftAsync(drop); });
    _currencyComponent->ShowOnly(price->resource);
}

Task<> ScrollRewardsSolidWindow::CraftAsync(ChestDrop drop) {
    Services().audio.PlaySound(GameSound::ClickBuyLootBox);
    if (std::exchange(_isCrafting, true)) co_return;
    _isCrafting = co_await AskForKeysAsync(drop);
    if (!_isCrafting) co_return;
    RequestAnotherDrop(drop); // the draw begins when this window has gone
    Finish();
    Close();
}

} // namespace vettle
