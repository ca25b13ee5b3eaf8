#pragma once

#include "Platform/Engine/UI/Image.h"

namespace vettle {

// Attach this to a node that covers a part of a cell. While the node is visible, the pictures below it are darker.
class OverlayDimmer : public Attachment {
public:
    OverlayDimmer(Node& overlay, const std::vector<Image*>& covered, Color dimmed);

private:
    struct Covered {
        Handle<Image> picture;
        Color ownColor; // the colour before dimming
    };

    void OnEnabled() override;
    void OnDisabled() override;

    std::vector<Covered> _covered;
    const Color _dimmed;
    bool _isDimmed = false;
};

} // namespace vettle
