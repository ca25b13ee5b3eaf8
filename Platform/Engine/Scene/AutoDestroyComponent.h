#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Its node goes by itself, so many seconds of the game's time after it was first seen. A layout says
// "secondsToDestroy".
class AutoDestroyComponent : public Attachment {
public:
    AutoDestroyComponent(Node& node, float secondsToDestroy) : Attachment(node), _secondsToDestroy(secondsToDestroy) {}

private:
    void OnStart() override { Owner().DestroyAfter(Seconds(_secondsToDestroy)); }

    const float _secondsToDestroy;
};

} // namespace vettle
