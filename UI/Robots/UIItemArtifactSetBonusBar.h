#pragma once

#include "Platform/Engine/UI/Button.h"
#include "UI/Tooltips/GameTooltips.h"

namespace vettle {

struct ArtifactSetConfig;

// The bonus for wearing several artifacts of a set, with a page for each level of the bonus.
class UIItemArtifactSetBonusBar : public View {
public:
    void ShowSetBonus(const ArtifactSetConfig& set, int equippedCount, int activeLevel);
    void ResetBonusSetId() { _set = nullptr; } // the next `ShowSetBonus` starts at the page of the active level

private:
    void OnCreated() override;
    void Turn(int way);
    void RefreshPage();

    const ArtifactSetConfig* _set = nullptr; // stays valid, because the session keeps all configurations
    int _equippedCount = 0;
    int _activeLevel = 0;
    int _page = 0;
    Part<Image> _background{this, "background"};
    Part<Image> _setIcon{this, "setIcon"};
    Part<Label> _setNameText{this, "setNameText"};
    Part<Label> _levelCounterText{this, "levelCounterText"};
    Part<MarkRow> _cells{this, "cells"};
    Part<Label> _descriptionText{this, "descriptionText"};
    Part<Image> _activatedHolder{this, "activatedHolder"};
    PartList<Image> _pageDots{this, "pageDots", 5};
    Part<Button> _previousButton{this, "previousButton"};
    Part<Button> _nextButton{this, "nextButton"};
    Part<Button> _hintButton{this, "hintButton"};
};

} // namespace vettle
