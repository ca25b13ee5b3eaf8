#pragma once

#include "Features/Robots/RobotTabs.h"

namespace vettle {

struct CharacteristicsData;

// All characteristics of a fighter. Opens over `UnitsInfoWindow`, which shows only the main four.
class UIUnitCharacteristics : public View {
public:
    void Show(const CharacteristicsData& characteristics);
    bool CatchesTouches() const override { return true; }

private:
    void OnCreated() override;

    Part<Button> _closeBackgroundButton{this, "closeBackgroundButton"};
    Part<View> _panel{this, "panel"};
    PartList<UIItemRobotCharacteristicView> _rows{this, "rows", 15, "panel"};
    Part<Button> _closeButton{this, "closeButton", Required, "panel"};
};

} // namespace vettle
