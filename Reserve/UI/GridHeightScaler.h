#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// Scales a grid down if its rows are higher than the viewport.
class GridHeightScaler : public Attachment {
public:
    GridHeightScaler(Node& grid, Node& viewport, int rows) : Attachment(grid), _viewport(viewport), _rows(rows) {}

    void FitToViewport();

private:
    void OnEnabled() override { FitToViewport(); }
    void OnResized() override { FitToViewport(); }

    const Handle<Node> _viewport;
    const int _rows;
    float _fittedViewportHeight = -1;
};

} // namespace vettle
