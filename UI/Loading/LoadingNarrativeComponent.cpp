#include "UI/Loading/LoadingNarrativeComponent.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/Translate.h"

namespace vettle {

constexpr int kEmptyBar = 40; // width of the empty bar, so that its ends stay round
constexpr int kBarLength = 1132;
constexpr Duration kBetweenPhrases = std::chrono::seconds(5);

Task<> LoadingNarrativeComponent::SetActiveAsync() {
    if (!IsActiveSelf()) _progressCanvasGroup->group.alpha = 0; // it keeps the value of an earlier start
    SetActive(true);
    co_await Play(FadeTo(*_progressCanvasGroup, 1, Seconds(1))).Ended();
}

void LoadingNarrativeComponent::SetActiveWarning(bool isActive) {
    // set here because the texts load after this view is built
    _unpackWarning->text = Translate("loading_unpack_warning");
    _unpackWarning->SetActive(isActive);
}

void LoadingNarrativeComponent::UpdateLoadingProgress(int megabytes, bool showsText) {
    const float share = _sizeContentByMb > 0 ? static_cast<float>(megabytes) / static_cast<float>(_sizeContentByMb) : 0;
    _progressBarRectTransform->SetSize(
        {static_cast<float>(kEmptyBar + static_cast<int>(share * kBarLength)), _progressBarRectTransform->Size().y});
    SetActiveLoadingProgress(showsText);
    _progressLoadingText->text = Format("{0}/{1} Mb", megabytes, _sizeContentByMb);
}

Task<> LoadingNarrativeComponent::ShowPhrasesAsync(std::vector<std::string> phrases) {
    while (true) {
        const int chosen = Loop::Current().cosmeticRandom.Range(0, static_cast<int>(phrases.size()));
        co_await ShowNarrativePhraseAsync(phrases[chosen]);
        co_await Delay(kBetweenPhrases);
    }
}

Task<> LoadingNarrativeComponent::ShowNarrativePhraseAsync(std::string phrase) {
    const Duration fade = Seconds(GameConfig::DurationAnim);
    co_await Play(FadeTo(*_narrativeDescriptionText, 0, fade)).Ended();
    _narrativeDescriptionText->text = std::move(phrase);
    co_await Play(FadeTo(*_narrativeDescriptionText, 1, fade)).Ended();
}

} // namespace vettle
