#include "Features/Robots/Artifacts/ArtifactUpgradeProgressView.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactUpgrade.h"
#include "UI/Controls/Translate.h"

namespace vettle {

static float Share(int amount, int required) {
    return required < 1 ? 1 : static_cast<float>(amount) / static_cast<float>(required);
}

void ArtifactUpgradeProgressView::Show(const ArtifactItem& artifact, const ArtifactUpgradePreview& preview,
                                       const SharedGameConfig& config) {
    const int last = artifact.rarityConfig->maxLevel - 1; // the last level that can still be upgraded
    const int level = std::min(last, std::max(artifact.level, preview.isMaxLevel ? last : preview.level));
    const int required = artifact.GetSparePartsCostToReachLevelFromPrevious(level + 1, config);
    const int filled = preview.isMaxLevel ? required : preview.upgradeProgress;
    const bool isOwnLevel = level == artifact.level;
    const Segment end{level, isOwnLevel ? Share(artifact.upgradeProgress, required) : 0, Share(filled, required)};
    const std::string amount = FormattedAmount(filled) + " / " + FormattedAmount(required);

    const int previous = _shownLevel.value_or(level);
    _selection.Complete();
    _filling.Kill();
    _shownLevel = level;
    ShowChange(artifact.GetSparePartsToMaxLevel(config) - preview.absorbedSpareParts);
    if (previous != level) return RunTo(previous, end, amount);
    ShowSegment({level, end.current, _addedProgressFill->fillAmount});
    _progressAmountText->text = amount;
    _selection.Start(
        Move(*_addedProgressFill, _addedProgressFill->fillAmount, end.added, Seconds(_selectionFillDuration)));
}

void ArtifactUpgradeProgressView::ShowSegment(const Segment& segment) {
    _currentLevelText->text = Translate("common_lvl_value", segment.level + 1);
    _targetLevelText->text = Translate("common_lvl_value", segment.level + 2);
    _currentProgressFill->fillAmount = segment.current;
    _addedProgressFill->fillAmount = segment.added;
}

// Moves through all levels in between. Going up, each bar fills completely; going down, each empties.
void ArtifactUpgradeProgressView::RunTo(int previous, Segment end, std::string amount) {
    const int direction = previous < end.level ? 1 : -1;
    const float full = direction > 0 ? 1 : 0;
    const int steps = std::abs(end.level - previous) + 1;
    const Duration length =
        Seconds(std::min<float>(_selectionFillDuration, _maxLevelsFillDuration / static_cast<float>(steps)));
    const auto fill = [&](float to) {
        return Move(*_addedProgressFill, _addedProgressFill->fillAmount, to, length).With(Ease::Linear);
    };
    Sequence run;
    run.Append(fill(full));
    for (int level = previous + direction; level != end.level; level += direction) {
        run.Call([this, level, full] { ShowSegment({level, 0, 1 - full}); });
        run.Append(fill(full));
    }
    run.Call([this, end, full, amount = std::move(amount)] {
        ShowSegment({end.level, end.current, 1 - full});
        _progressAmountText->text = amount;
    });
    run.Append(fill(end.added));
    _selection.Start(Motion(run).Of(TargetOf(*this)));
}

void ArtifactUpgradeProgressView::CompleteSelectionFill() { _selection.Complete(); }

// Shows by how many parts the last change of the selection has moved the artifact towards its highest level, or away
// from it.
void ArtifactUpgradeProgressView::ShowChange(int sparePartsToMaxLevel) {
    const std::optional<int> before = std::exchange(_shownSparePartsToMaxLevel, sparePartsToMaxLevel);
    if (!before) _addedSparePartsText->SetActive(false);
    if (!before || *before == sparePartsToMaxLevel) return;
    const int change = *before - sparePartsToMaxLevel;
    _addedSparePartsText->text = (change > 0 ? "+" : "-") + FormattedAmount(std::abs(change));
    _addedSparePartsText->SetActive(true);
    _addedSparePartsText->group.alpha = 0;
    Sequence show;
    show.Append(FadeTo(*_addedSparePartsText, 1, Seconds(_changeFadeDuration)));
    show.Pause(Seconds(_changeShowDuration));
    show.Append(FadeTo(*_addedSparePartsText, 0, Seconds(_changeFadeDuration)));
    _change.Start(Motion(show).Of(TargetOf(*_addedSparePartsText)));
}

void ArtifactUpgradeProgressView::AnimateCurrentFill(float start) {
    const float end = _currentProgressFill->fillAmount;
    if (std::abs(end - start) < 1e-6f) return;
    _currentProgressFill->fillAmount = start;
    const AudioContainer* const sound = Services().audio.GetStaticData().First(GameSound::TrophyRoadProgressBarLoop);
    if (sound) Services().audio.PlaySound(*sound, {.isLooping = true});
    _filling.Start(Move(*_currentProgressFill, _currentProgressFill->fillAmount, end, Seconds(_progressFillDuration)),
                   {.onEnded = [sound] {
                       if (sound) Services().audio.StopSound(sound->name);
                   }});
}

} // namespace vettle
