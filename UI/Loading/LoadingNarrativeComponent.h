#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// What the curtain tells while content is downloaded and prepared: a phrase, how far it is, and a warning.
class LoadingNarrativeComponent : public View {
public:
    void Initialize(int contentSizeByMb) { _sizeContentByMb = contentSizeByMb; }
    Task<> SetActiveAsync(); // fades in
    void SetActiveWarning(bool isActive);
    void SetActiveLoadingProgress(bool isActive) { _progressLoadingText->SetActive(isActive); }
    void UpdateLoadingProgress(int megabytes, bool showsText);
    Task<> ShowPhrasesAsync(std::vector<std::string> phrases); // by chance, one after another, without an end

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
