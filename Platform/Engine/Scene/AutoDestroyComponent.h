#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Destroys its node after `secondsToDestroy` of game time, which starts with the node's first update.
class AutoDestroyComponent : public Attachment {
public:
    AutoDestroyComponent(Node& node, float secondsToDestroy) : Attachment(node), _secondsToDestroy(secondsToDestroy) {}

private:
    void OnStart() override { Owner().DestroyAfter(Seconds(_secondsToDestroy)); }

    const float _secondsToDestroy;
};

} // namespace vettle
