#include "Features/Robots/Artifacts/ArtifactUpgradePopup.h"

#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/ShowEither.h"
#include "UI/PopUps/ModalChoicePopup.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/ArtifactNotifications.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

static const SharedGameConfig& Config() { return Services().backend.Player().Config(); }

void ArtifactUpgradeStatsView::OnCreated() {
    _mainStatButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        _characteristicsGroup->ShowMainCharacteristicHint(*_mainStatButton);
    });
    _characteristicsGroup->onHintShown.Add([] { Services().audio.PlaySound(GameSound::ClickTab); });
}

void ArtifactUpgradeStatsView::ShowCharacteristics(ShownArtifact shown, const ArtifactsConstants& constants) {
    const auto type = shown.artifact->slotConfig->mainCharacteristic->characteristicType;
    _mainStatIcon->sprite = StaticData().characteristics->GetItem(type).icon.String();
    _characteristicsGroup->ShowCharacteristics(shown, constants);
}

// Each milestone adds a characteristic while there is room. After that, it improves an existing one.
void ArtifactUpgradeStatsView::ShowPreview(ShownArtifact shown, const ArtifactUpgradePreview& preview) {
    const ArtifactItem& artifact = *shown.artifact;
    const ArtifactItem next = WithLevel(artifact, std::max(preview.level, artifact.level));
    const int value = GetDisplayedValue(artifact.GetMainCharacteristicValue(), shown.elementMultiplier);
    const int nextValue = GetDisplayedValue(next.GetMainCharacteristicValue(), shown.elementMultiplier);
    _mainStatValueText->text = std::to_string(value);
    _mainStatArrow->SetActive(nextValue > value);
    _mainStatPreviewText->SetActive(nextValue > value);
    _mainStatPreviewText->text = std::to_string(nextValue);
    _characteristicsGroup->ShowUnlockPreview(preview.level + 1);
    const int room =
        artifact.rarityConfig->maxSecondaryCharacteristicsCount - artifact.secondaryCharacteristicsList.Size();
    const int upgrades = preview.milestoneLevelsReached - std::min(preview.milestoneLevelsReached, room);
    _contextText->SetActive(upgrades > 0);
    _contextText->text = Translate("feature_artifact_txt_description_upgrade", upgrades);
}

std::shared_ptr<RobotContainer> ArtifactUpgradePopup::FindRobot() const {
    return Services().robots.GetRobotContainerByAttachedModuleTemplateId(payload.skeletonId);
}

const ArtifactItem* ArtifactUpgradePopup::FindArtifact() const {
    const auto robot = FindRobot();
    const ArtifactItem* const artifact = robot ? robot->Data().TryGetEquippedArtifact(payload.slotType) : nullptr;
    if (!artifact)
        LogError(Format("No artifact equipped in slot {0} of robot {1}", payload.slotType, payload.skeletonId));
    return artifact;
}

ShownArtifact ArtifactUpgradePopup::Shown(const ArtifactItem& artifact) const {
    const auto robot = FindRobot();
    return {&artifact, robot ? GetElementMultiplier(artifact, *robot) : 1};
}

ArtifactUpgradePreview ArtifactUpgradePopup::Preview(const ArtifactItem& artifact) const {
    return PreviewSparePartsAdded(artifact, _sources.SelectedSpareParts(), Config());
}

void ArtifactUpgradePopup::DoInitialize() {
    CloseOn(*_closeButton);
    _currencyComponent->onCurrencyBuyClicked.Add([this](CurrenciesType) { CloseAsync(); });
    _infoButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_infoButton, {.description = Translate("feature_artifact_txt_hint_spare_parts"),
                           .anchorPosition = TooltipAnchorPosition::MiddleTop});
    });
    _levelLimitHolder->SetActive(false);
    ShowButtons({});
    const ArtifactItem* const artifact = FindArtifact();
    if (!artifact) return;
    _opened = *artifact;

    _sourcesView->onSourceClicked.Add([this](int index) { OnSourceClicked(index); });
    _quickFillButton->OnClick([this] { OnQuickFillClicked(); });
    IgnoreAccidentalTaps(*_levelUpButton);
    _levelUpButton->OnClick([this] { OnLevelUpClicked(); });
    _levelUpDisabledButton->OnClick([] { Services().audio.PlaySound(GameSound::ClickInactiveButton); });
    Listen(Services().appState.onSessionStarted, [this] { OnSessionStarted(); });
    Listen(Services().currencies.onCurrencyUpdated, [this](const CurrencyContainer&) {
        if (const ArtifactItem* const now = FindArtifact()) ShowButtons(Preview(*now));
    });
    CollectSources();
    Refresh();
    _progressView->CompleteSelectionFill();
}

void ArtifactUpgradePopup::DoDispose() { Services().tooltips.HideTooltip(); }

void ArtifactUpgradePopup::CollectSources() {
    _adjustedSource = -1;
    _sources = ArtifactUpgradeSources(Services().backend.Player());
    _sourcesView->ShowSources(_sources);
}

ArtifactUpgradePreview ArtifactUpgradePopup::Refresh() {
    const ArtifactItem& artifact = *FindArtifact();
    const ShownArtifact shown = Shown(artifact);
    const ArtifactUpgradePreview preview = Preview(artifact);
    _headerView->ShowArtifactHeader(artifact, shown.elementMultiplier > 1);
    _statsView->ShowCharacteristics(shown, *Config().artifactsConstants);
    _statsView->ShowPreview(shown, preview);
    _progressView->Show(artifact, preview, Config());
    const int leftover = _sources.SelectedSpareParts() - preview.absorbedSpareParts;
    _leftoverText->text = leftover > 0 ? Translate("feature_artifact_txt_leftover", FormattedAmount(leftover)) : "";
    _sourcesView->Refresh(_sources, _adjustedSource);
    ShowButtons(preview);
    return preview;
}

void ArtifactUpgradePopup::ShowButtons(const ArtifactUpgradePreview& preview) {
    const bool hasSelection = _sources.SelectedSpareParts() > 0;
    ShowEither(*_levelUpButton, *_levelUpDisabledButton, hasSelection);
    _levelUpPriceText->SetActive(preview.vettleCost > 0);
    _levelUpPriceText->text = Translate("feature_artifact_txt_level_up_price", FormattedAmount(preview.vettleCost));
    const bool isEnough = Services().currencies.IsEnough(CurrenciesType::Vettle, preview.vettleCost);
    _levelUpPriceText->color = Stage::Current().look.GetColor(isEnough ? "brassInk" : "badDark");
    _quickFillButton->SetActive(!_sources.all.empty());
    _quickFillButton->interactable = !_sources.IsAllSelected();
}

void ArtifactUpgradePopup::ShowLevelLimit() {
    _levelLimitHolder->SetActive(true);
    _levelLimitHolder->group.alpha = 1;
    _levelLimitFading.Start(FadeTo(*_levelLimitHolder, 0, Seconds(2)).With(Ease::InQuad));
}

// A tap on a selected source deselects it. Otherwise one item is selected, and the player can then change the amount.
void ArtifactUpgradePopup::OnSourceClicked(int index) {
    const ArtifactItem* const artifact = FindArtifact();
    if (!artifact) return;
    Services().audio.PlaySound(GameSound::ClickItem);
    ArtifactUpgradeSource& source = _sources.all[static_cast<std::size_t>(index)];
    if (source.selected > 0) {
        source.SetSelected(0);
        Refresh();
        return;
    }
    const int max = _sources.GetMaxSelectable(source, artifact->GetSparePartsToMaxLevel(Config()));
    if (max < 1) return ShowLevelLimit();
    _adjustedSource = index;
    source.SetSelected(1);
    if (Refresh().isMaxLevel) ShowLevelLimit();
    _sourcesView->ShowAmountTooltip(
        index, max, [this, index](int amount) { OnAmountChanged(index, amount); },
        [this, index] {
            if (_adjustedSource != index || !Exists()) return;
            _adjustedSource = -1;
            if (FindArtifact()) Refresh();
        });
}

void ArtifactUpgradePopup::OnAmountChanged(int index, int amount) {
    if (_adjustedSource != index || !FindArtifact()) return;
    ArtifactUpgradeSource& source = _sources.all[static_cast<std::size_t>(index)];
    const int before = source.selected;
    source.SetSelected(amount);
    if (Refresh().isMaxLevel && source.selected > before) ShowLevelLimit();
}

// Each press selects enough for the next level.
void ArtifactUpgradePopup::OnQuickFillClicked() {
    const ArtifactItem* const artifact = FindArtifact();
    if (!artifact) return;
    GivePressFeedback(GameSound::ClickTab);
    const ArtifactUpgradePreview preview = Preview(*artifact);
    if (preview.isMaxLevel) return ShowLevelLimit();
    _sources.QuickFill(artifact->GetSparePartsToLevel(preview.level + 1, Config()) - _sources.SelectedSpareParts());
    if (Refresh().isMaxLevel) ShowLevelLimit();
}

static Task<> AskForVettleAsync(Task<> closing, int amount) {
    co_await closing;
    co_await AskForMissingAsync(CurrenciesType::Vettle, amount, "ArtifactUpgradePopup");
}

void ArtifactUpgradePopup::OnLevelUpClicked() {
    const ArtifactItem* const artifact = FindArtifact();
    if (!artifact) return;
    GivePressFeedback(GameSound::ClickTab);
    const int cost = Preview(*artifact).vettleCost;
    if (!Services().currencies.IsEnough(CurrenciesType::Vettle, cost)) {
        AskForVettleAsync(CloseAsync(), cost);
        return;
    }
    UpgradeAsync();
}

namespace {

struct PreciousArtifacts { // artifacts of the same name
    std::string name;
    int level = 0;           // of the strongest
    PreciousArtifactUse use; // of the rarest
    int count = 0;
};

// True if a robot of the squad has a free place for the artifact, and the upgrade leaves no other artifact for it.
bool IsNeededBySquad(const ArtifactItem& artifact, const ArtifactCounts& spent) {
    const PlayerModel& player = Services().backend.Player();
    const auto isLeft = [&](const auto& entry) {
        const int* const count = spent.Find(entry.Key());
        return entry.Key()->SlotType() == artifact.SlotType() && entry.Value()->count > (count ? *count : 0);
    };
    return std::ranges::none_of(player.Artifacts().ArtifactsGroups(), isLeft) &&
           std::ranges::any_of(Services().squads.GetSquadRobotContainers(), [&](const auto& robot) {
               return IsInstallAvailable(player, robot->Data(), *artifact.slotConfig);
           });
}

// Returns those that were strengthened, the strongest first. Then come new ones, the rarest first: those of a higher
// rarity than the upgraded artifact, and those that the squad needs, unless the player has agreed to this.
std::vector<PreciousArtifacts> FindPrecious(const ArtifactCounts& artifacts, Rarity upgraded,
                                            const std::vector<PreciousArtifactUse>& agreed) {
    std::vector<PreciousArtifacts> found;
    for (const auto& [artifact, count] : artifacts) {
        const PreciousArtifactUse use{artifact->rarityConfig->rarity, upgraded, IsNeededBySquad(*artifact, artifacts)};
        const bool isAgreed = std::ranges::any_of(agreed, [&](const auto& other) { return use.IsNoWorseThan(other); });
        const bool isWorthKeeping = use.rarity > upgraded || use.isNeeded;
        if (artifact->level == 0 && (isAgreed || !isWorthKeeping)) continue;
        const std::string name = ArtifactLook(*artifact).GetName();
        auto same = std::ranges::find(found, name, &PreciousArtifacts::name);
        if (same == found.end()) same = found.insert(same, {.name = name, .use = use});
        same->level = std::max(same->level, artifact->level);
        same->use.rarity = std::max(same->use.rarity, use.rarity);
        same->count += count;
    }
    std::ranges::stable_sort(found, std::greater(),
                             [](const PreciousArtifacts& one) { return std::tuple(one.level, one.use.rarity); });
    return found;
}

// Such as "2 × Sun Chip, Moon Pump". Of many artifacts, only the first are named, because the question must stay
// legible.
std::string ListNames(std::span<const PreciousArtifacts> artifacts) {
    constexpr std::size_t kMaxNames = 5;
    const std::size_t named = artifacts.size() > kMaxNames ? kMaxNames - 1 : artifacts.size();
    std::string names;
    for (const auto& [name, level, use, count] : artifacts.first(named))
        names += (names.empty() ? "" : ", ") + (count > 1 ? FormattedAmount(count) + "\u00a0×\u00a0" : "") + name;
    int others = 0;
    for (const auto& one : artifacts.subspan(named)) others += one.count;
    return others > 0 ? Translate("feature_artifact_pop_up_use_up_others", names, FormattedAmount(others)) : names;
}

} // namespace

// A strengthened artifact returns few of the parts that it has cost, a rarer one is better than the upgraded one, and
// the only one for a free place gives power there. But quick fill selects them like any other.
Task<> ArtifactUpgradePopup::UpgradeAsync() {
    const ArtifactItem* const upgraded = FindArtifact();
    if (!upgraded) co_return;
    const auto precious = FindPrecious(_sources.GetSpentArtifacts(), upgraded->rarityConfig->rarity, *payload.agreed);
    if (!precious.empty()) {
        const ModalChoicePayload question{.header = Translate("feature_artifact_pop_up_title_use_up"),
                                          .description =
                                              Translate("feature_artifact_pop_up_use_up", ListNames(precious)),
                                          .confirmText = Translate("feature_artifact_btn_level_up"),
                                          .rejectText = Translate("feature_builder_btn_cancel")};
        if (!(co_await Services().popups.EnqueueFirst<ModalChoicePopup>(question).AwaitClosed()).output) co_return;
        for (const PreciousArtifacts& one : precious) payload.agreed->push_back(one.use);
    }
    const ArtifactItem* const artifact = FindArtifact();
    if (!artifact) co_return;
    const ArtifactItem before = *artifact;
    const ActionOutcome outcome = Services().robots.TryUpgradeArtifact(
        payload.skeletonId, payload.slotType, _sources.GetSpentArtifacts(), _sources.GetSpentBoxes());
    if (HandleActionOutcome(outcome, true))
        _partsAnimation = Running(AnimateUpgradeAsync(before));
    else
        LogError(Format("Failed to level up artifact in slot {0} of robot {1}", payload.slotType, payload.skeletonId));
}

// The upgrade is already done. This shows the parts on their way to the artifact.
Task<> ArtifactUpgradePopup::AnimateUpgradeAsync(ArtifactItem before) {
    constexpr Duration kFlight = std::chrono::milliseconds(450);
    group.interactable = false;
    _sourcesView->SendPartsTo(Vector2(_progressView->Position()), kFlight);
    co_await Delay(kFlight);
    group.interactable = true;

    const ArtifactItem* const after = FindArtifact();
    if (!after || !IsOpened(*after)) {
        CloseAsync();
    } else if (after->level != before.level) {
        const ArtifactLook look(*after);
        LeaveFrameForNextPopup("StrengthenPanelsLeave");
        CloseWithResultAsync(
            CompareArtifacts(before, *after, look.GetName(), look.GetArt(), Shown(*after).elementMultiplier));
    } else {
        const float fill = _progressView->CurrentFill();
        CollectSources();
        Refresh();
        _progressView->AnimateCurrentFill(fill);
    }
}

bool ArtifactUpgradePopup::IsOpened(const ArtifactItem& artifact) const {
    return artifact.SetId() == _opened.SetId() && artifact.element == _opened.element &&
           artifact.rarityConfig->rarity == _opened.rarityConfig->rarity;
}

// In the new session, the slot may hold another artifact, or the player may have fewer items.
void ArtifactUpgradePopup::OnSessionStarted() {
    if (_partsAnimation.IsRunning()) return; // `AnimateUpgradeAsync` checks the artifact when it ends
    const ArtifactItem* const artifact = FindArtifact();
    if (!artifact || !IsOpened(*artifact) || artifact->IsMaxLevel()) {
        CloseAsync();
        return;
    }
    Services().tooltips.HideTooltip();
    const ArtifactUpgradeSources previous = std::exchange(_sources, {});
    CollectSources();
    _sources.RestoreSelection(previous, artifact->GetSparePartsToMaxLevel(Config()));
    Refresh();
}

} // namespace vettle
