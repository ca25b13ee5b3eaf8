#pragma once

#include "Platform/Engine/Scene/Node.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/GameServices.h"

namespace vettle {

// Remembers whether the player has touched the screen since the pop-up appeared. The pop-up takes all touches, so they
// were meant for it.
class PressMemory : public Attachment {
public:
    using Attachment::Attachment;
    bool wasPressed = false;

private:
    void OnUpdate() override { wasPressed |= Services().engine.input.IsPointerDown(); }
};

} // namespace vettle
