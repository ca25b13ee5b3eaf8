#include "Features/Robots/Artifacts/ArtifactUpgradeScreenPopup.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Artifacts/ArtifactUpgrade.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

constexpr int kMaxItems = 4; // that fit the screen
constexpr const char* kFirstState = "Level Changed";
constexpr const char* kResultState = "Result Screen";

constexpr std::array kSounds{
    // played at these keys of the animator
    std::pair("PlayLevelSwoosh", GameSound::ArtifactSwoosh),
    std::pair("PlayMainStatIncreased", GameSound::ArtifactMainStatIncreased),
    std::pair("PlayMainStatSwoosh", GameSound::ArtifactSwoosh),
    std::pair("PlayNewStatsUnlocked", GameSound::ArtifactNewStatsUnlocked),
    std::pair("PlayAdditionalStatsUpgraded", GameSound::ArtifactAdditionalStatsUpgraded),
    std::pair("PlayUpgradeResult", GameSound::ArtifactUpgradeResult),
};

std::string LevelText(int level) { return Translate("common_lvl_value", level); }

} // namespace

void ArtifactUpgradeScreenPopup::DoInitialize() {
    for (const auto& [key, sound] : kSounds) _animator->On(key, [sound](int) { Services().audio.PlaySound(sound); });
    _animator->On("StartStepContent", [this](int step) { OnStepContent(static_cast<Step>(step)); });
    _animator->On("PauseStep", [this](int step) { OnPausePoint(static_cast<Step>(step)); });
    _tapToContinueButton->OnClick([this] { OnTap(); });
    PressOnBackKey(*_tapToContinueButton);
}

Task<> ArtifactUpgradeScreenPopup::DoShowFirstTimeAnimationAsync() {
    Play(false);
    co_return;
}
Task<> ArtifactUpgradeScreenPopup::DoShowFromQueueAnimationAsync() { // the player has already seen the animation
    Play(true);
    co_return;
}

void ArtifactUpgradeScreenPopup::Play(bool skipsToResult) {
    if (!_animator->Has(kFirstState)) {
        CloseWithFailureAsync(std::make_exception_ptr(std::logic_error("Artifact level-up flow could not start")));
        return;
    }
    StopSteps();
    _isInResult = false;
    const ArtifactUpgradeResultData& data = payload.data;
    const CharacteristicsIconName main = StaticData().characteristics->GetItem(data.mainStat.type);
    _artifactNameText->text = data.artifactName;
    _art->sprite = data.art;
    const SharedGameConfig& config = Services().backend.Player().Config();
    _progressView->Show(data.artifact, PreviewSparePartsAdded(data.artifact, 0, config), config);
    _rarityTile->color = StaticData().colors->GetColorForRarity(data.rarity).ToColor();
    _rays->Show(data.rarity);
    _levelText->text = LevelText(data.previousLevel);
    _finalLevelText->text = LevelText(data.newLevel);
    _previousLevelText->text = Translate("feature_artifact_txt_previous_level", data.previousLevel);
    _mainStatIcon->sprite = _resultStatIcon->sprite = main.GetLevelUpIcon().String();
    _mainStatNameText->text = _resultStatNameText->text = Translate(main.fullName);
    _mainStatValueText->ShowAtOnce(data.mainStat.previousValue);
    _mainStatIncreaseText->text = _resultStatIncreaseText->text = "+" + std::to_string(data.mainStat.Increase());
    _resultStatValueText->text = std::to_string(data.mainStat.newValue);
    CreateItems();
    _animator->speed = 1;
    _animator->SetBool("HasNewStats", data.HasNewStats());
    _animator->SetBool("HasUpgradedStats", data.HasUpgradedStats());
    _animator->Play(kFirstState);
    if (skipsToResult)
        SkipToResult();
    else
        Services().audio.PlaySound(GameSound::ArtifactLevelUpgraded);
}

// Each step has its own items. A characteristic that is new and has also gained levels appears in both steps, and in
// the result.
void ArtifactUpgradeScreenPopup::CreateItems() {
    for (auto& items : _items) {
        for (ArtifactStatItem* const item : items) item->DestroyAtOnce();
        items.clear();
    }
    int room = kMaxItems;
    for (const ArtifactUpgradeAdditionalStat& stat : payload.data.additionalStats) {
        if (!stat.isNew && stat.increases.empty()) continue;
        if (room-- == 0) {
            LogWarning("Only 4 additional stats fit the screen; the rest are not shown.");
            break;
        }
        ArtifactUpgradeAdditionalStat arrived = stat;
        arrived.increases.clear();
        if (stat.isNew) AddItem(NewStats, *_newStatsItems, arrived);
        if (!stat.increases.empty()) AddItem(UpgradedStats, *_upgradedStatsItems, stat);
        AddItem(Result, *_resultItems, stat);
    }
}

void ArtifactUpgradeScreenPopup::AddItem(Step step, Node& parent, const ArtifactUpgradeAdditionalStat& stat) {
    ArtifactStatItem& item = _item.Instantiate(parent);
    item.Prepare(stat);
    _items[step].push_back(&item);
}

void ArtifactUpgradeScreenPopup::StopSteps() {
    for (Running& work : _runningSteps) work.End();
    _itemAnimations.clear();
    _levelCounting.Kill();
    _pausedAt.reset();
    _animator->speed = 1;
}

void ArtifactUpgradeScreenPopup::OnStepContent(Step step) {
    if (step == Result) _isInResult = true;
    _runningSteps[step] = Running(PlayStepAsync(step));
}

// The animator waits at the result until the player taps, and at other steps until their animation ends.
void ArtifactUpgradeScreenPopup::OnPausePoint(Step step) {
    if (step != Result && !_runningSteps[step].IsRunning()) return;
    _pausedAt = step;
    _animator->speed = 0;
}

Task<> ArtifactUpgradeScreenPopup::PlayStepAsync(Step step) {
    const ArtifactUpgradeMainStat& main = payload.data.mainStat;
    if (step == Level) co_await CountLevelAsync();
    if (step == MainStat) co_await _mainStatValueText->CountAsync(main.previousValue, main.newValue);
    if (step >= NewStats) co_await ShowItemsAsync(step);
    if (step == Result || _pausedAt != step) co_return;
    _pausedAt.reset();
    _animator->speed = 1;
}

Task<> ArtifactUpgradeScreenPopup::CountLevelAsync() {
    Services().audio.PlaySound(GameSound::ArtifactLevelHighlight);
    const auto show = [this](int level) {
        _levelText->text = LevelText(level);
        Services().audio.PlaySound(GameSound::ArtifactLevelHighlightLoop, {.maxSameSounds = 10});
    };
    _levelCounting.Start(ChangeFrom(payload.data.previousLevel, payload.data.newLevel, Seconds(0.8), show)
                             .With(Ease::Linear)
                             .Of(TargetOf(*_levelText)));
    co_await _levelCounting.Ended();
}

// New and final characteristics appear at short intervals. Upgraded ones wait for each other.
Task<> ArtifactUpgradeScreenPopup::ShowItemsAsync(Step step) {
    std::vector<Task<>> shows;
    for (ArtifactStatItem* const item : std::vector(_items[step])) {
        if (!shows.empty() && step != UpgradedStats) co_await Delay(Seconds(_itemAppearInterval), Clock::Real);
        Services().audio.PlaySound(GameSound::ArtifactSwoosh, {.maxSameSounds = step == UpgradedStats ? 1 : 4});
        const Task<> show = step == NewStats        ? item->AppearNewAsync()
                            : step == UpgradedStats ? item->AppearAndUpgradeAsync()
                                                    : item->AppearFinalAsync();
        _itemAnimations.emplace_back(show);
        shows.push_back(show);
        if (step == UpgradedStats) co_await show;
    }
    for (const Task<>& show : shows) co_await show;
}

void ArtifactUpgradeScreenPopup::OnTap() {
    if (_isFinishing) return;
    Services().audio.PlaySound(GameSound::ClickDefault);
    if (!_isInResult)
        SkipToResult();
    else if (_pausedAt == Result && !_runningSteps[Result].IsRunning())
        FinishAsync();
}

void ArtifactUpgradeScreenPopup::SkipToResult() {
    StopSteps();
    _isInResult = true;
    _levelText->text = LevelText(payload.data.newLevel);
    _mainStatValueText->ShowAtOnce(payload.data.mainStat.newValue);
    _animator->SetTrigger("SkipToResult");
}

Task<> ArtifactUpgradeScreenPopup::FinishAsync() {
    _isFinishing = true;
    _animator->speed = 1;
    co_await Until([this] { return !_animator->IsIn(kResultState) || _animator->NormalizedTime() >= 1; });
    CloseAsync();
}

} // namespace vettle
