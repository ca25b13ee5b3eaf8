// The workshop's wall, lamps and floor, behind everything else.
#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

class Scenery : public View {
public:
    Scenery();

    void Draw(Brush& brush) override;
};

} // namespace vettle
