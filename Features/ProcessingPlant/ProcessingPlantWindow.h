#pragma once

#include "Features/ProcessingPlant/PlantSectionView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// A hungry machine: blueprints go in and dust comes out, or modules, and what their levels have cost.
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
    bool _isTutorialRequested = false; // the player comes here for the first time, led by a lesson
};

Task<> OpenProcessingPlantAsync();

} // namespace vettle
