#pragma once

#include "Platform/Engine/UI/Button.h"
#include "UI/Items/ShowEither.h"
#include "UI/Robots/RedDot.h"

namespace vettle {

// The button that upgrades an artifact, or a note that it has reached its highest level.
class ArtifactLevelUpView : public View {
public:
    void SetMaxLevelState(bool isMaxLevel) { ShowEither(*_maxLevelOverlay, *_levelUpButton, isMaxLevel); }
    void Hide() {
        _levelUpButton->SetActive(false);
        _maxLevelOverlay->SetActive(false);
    }

    RedDot& Dot() const { return *_redDot; }

    Event<> clicked;

private:
    void OnCreated() override {
        _levelUpButton->OnClick([this] { clicked.Raise(); });
    }

    Part<Button> _levelUpButton{this, "levelUpButton"};
    Part<View> _maxLevelOverlay{this, "maxLevelOverlay"};
    Part<RedDot> _redDot{this, "redDot"};
};

} // namespace vettle
