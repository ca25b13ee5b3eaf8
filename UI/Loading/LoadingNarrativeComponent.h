#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// The texts on the curtain while content is downloaded and unpacked: a phrase, the progress and a warning.
class LoadingNarrativeComponent : public View {
public:
    void Initialize(int contentSizeByMb) { _sizeContentByMb = contentSizeByMb; }
    Task<> SetActiveAsync(); // fades in
    void SetActiveWarning(bool isActive);
    void SetActiveLoadingProgress(bool isActive) { _progressLoadingText->SetActive(isActive); }
    void UpdateLoadingProgress(int megabytes, bool showsText);
    Task<> ShowPhrasesAsync(std::vector<std::string> phrases); // in random order, until the caller stops the task

private:
    Task<> ShowNarrativePhraseAsync(std::string phrase);

    Part<View> _progressCanvasGroup{this, "progressCanvasGroup"};
    Part<Image> _progressBarRectTransform{this, "progressBarRectTransform", Required, "progressCanvasGroup"};
    Part<Label> _progressLoadingText{this, "progressLoadingText", Required, "progressCanvasGroup"};
    Part<Label> _narrativeDescriptionText{this, "narrativeDescriptionText"};
    Part<Label> _unpackWarning{this, "unpackWarning"};

    int _sizeContentByMb = 0;
};

} // namespace vettle
