#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Opens the small upgrade window while a pointer rests on the node.
class UITooltipTriggerComponent : public Attachment {
public:
    explicit UITooltipTriggerComponent(Node& node, Duration delay = Seconds(0.5));

private:
    void OnUpdate() override;

    Running _opening;
};

} // namespace vettle
