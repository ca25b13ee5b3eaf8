#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

// The machine on the workshop's shelf. It looks asleep until the trophy road unlocks it.
class ProcessingPlantEntryPointView : public View {
public:
    void Refresh();

private:
    void OnCreated() override;
    void OnPressed();

    Part<Button> _button{this, "button"};
    Part<View> _lockedState{this, "lockedState"};
    Part<View> _unlockedState{this, "unlockedState"};
    Part<Image> _redBubble{this, "redBubble"};
};

} // namespace vettle
