#pragma once

#include "Features/ProcessingPlant/PlantSectionView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The processing plant converts blueprints to dust, and resets modules for the price of their levels.
class ProcessingPlantWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void OnStateOpened() override;
    Task<> WelcomeAsync();
    void Select(PlantSectionView& section);

    Part<Button> _infoButton{this, "infoButton"};
    Part<PlantSectionView> _blueprintSection{this, "blueprintSection"};
    Part<PlantSectionView> _moduleSection{this, "moduleSection"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};

    PlantSectionView* _active = nullptr;
    bool _isTutorialRequested = false; // a lesson has led the player here for the first time
};

Task<> OpenProcessingPlantAsync();

} // namespace vettle
