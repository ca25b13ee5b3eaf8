#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

// A panel that explains a node. It follows the node, stays inside its own parent, and changes sides if there is no
// room.
class UIPopup : public View {
public:
    enum class Side { Left, Right };

    void Show(Node& anchor, Side preferredSide);
    void Hide() { SetActive(false); }
    Side CurrentSide() const { return _currentSide; }

    Event<Side> onSideChanged;

private:
    void OnCreated() override { Hide(); }
    void OnLateUpdate() override { Follow(); }
    void Follow();

    Setting<float> _parentPadding{this, "parentPadding", 20}; // from the parent's edges
    Setting<float> _padding{this, "padding", 20};             // from the explained node

    Handle<Node> _anchor;
    Side _currentSide = Side::Right;
};

} // namespace vettle
