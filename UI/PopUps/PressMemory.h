#pragma once

#include "Platform/Engine/Scene/Node.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/GameServices.h"

namespace vettle {

// Whether a finger has been down since its pop-up is there. It takes all touches, so they were meant for it.
class PressMemory : public Attachment {
public:
    using Attachment::Attachment;
    bool wasPressed = false;

private:
    void OnUpdate() override { wasPressed |= Services().engine.input.IsPointerDown(); }
};

} // namespace vettle
