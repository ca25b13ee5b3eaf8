#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// Makes a grid of fixed rows smaller when they are higher than the view in which it stands.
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
