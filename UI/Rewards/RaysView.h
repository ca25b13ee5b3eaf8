#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// Rays that turn slowly behind a valuable item.
class RaysView : public View {
public:
    Watched<Color> color;

    void Draw(Brush& brush) override;

private:
    void OnUpdate() override { NoteChange(Change::Picture); }
};

} // namespace vettle
