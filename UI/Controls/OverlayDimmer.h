#pragma once

#include "Platform/Engine/UI/Image.h"

namespace vettle {

// Given to what lies over a part of a cell: as long as it is shown, the pictures below it are darker.
class OverlayDimmer : public Attachment {
public:
    OverlayDimmer(Node& overlay, const std::vector<Image*>& covered, Color dimmed);

private:
    struct Covered {
        Handle<Image> picture;
        Color own; // while it is darker
    };

    void OnEnabled() override;
    void OnDisabled() override;

    std::vector<Covered> _covered;
    const Color _dimmed;
    bool _isDimmed = false;
};

} // namespace vettle
