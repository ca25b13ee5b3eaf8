#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

// Explains the trophy road.
class TrophyRoadInfoPopup : public PopupViewBase<> {
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    PartList<Label> _texts{this, "texts", 3};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
