#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Takes no touch until the finger has rested for a moment. For what costs something dear and stands where the player
// has just tapped another button away: who taps on buys nothing by it.
class RestedFinger : public Attachment {
public:
    explicit RestedFinger(Node& node) : Attachment(node) { Begin(); }
    void Begin();

private:
    void OnUpdate() override;

    Duration _restsSince{};
};

} // namespace vettle
