#pragma once

#include "UI/Tooltips/UITooltip.h"

namespace vettle {

class MobileInput;
class UpdateService;

// Shows one tooltip at a time. A new tooltip replaces the last one, and a touch beside the tooltip hides it.
class UITooltipManager : public Service {
public:
    UITooltipManager(UpdateService& update, MobileInput& input);

    // Places the tooltip so that its arrow points to the middle of `anchor`.
    template <std::derived_from<TooltipView> T>
    T& ShowTooltip(Node& anchor, typename T::PayloadType payload, Vector2 offset = {}) {
        T& tooltip = Create<T>(anchor, std::move(payload));
        Place(tooltip, {0.5f, 0.5f}, offset);
        return tooltip;
    }
    // Places the tooltip beside `anchor`.
    template <std::derived_from<TooltipView> T>
    T& ShowTooltipForRect(Node& anchor, typename T::PayloadType payload, Vector2 offset = {}) {
        const TooltipPlace place = PlaceOf(payload.anchorPosition);
        T& tooltip = Create<T>(anchor, std::move(payload));
        Place(tooltip, place.anchor, offset + place.GetArrowDirection() * TooltipView::arrowLength);
        return tooltip;
    }

    void HideTooltip();
    void DestroyCurrentTooltip();
    // A touch that has hidden a tooltip must not show it again.
    bool IsToolTipHiddenDuringCurrentTouch() const { return _isToolTipHiddenDuringCurrentTouch; }

private:
    template <class T> T& Create(Node& anchor, typename T::PayloadType payload) {
        DestroyCurrentTooltip();
        T& tooltip = Build<T>(anchor, std::string(NodeKind::Of<T>().name));
        _currentTooltip = tooltip;
        tooltip.payload = std::move(payload);
        Show(tooltip, tooltip.payload);
        const bool isClosing = _isToolTipHiddenDuringCurrentTouch && _anchor.Get() == &anchor;
        if (isClosing) HideTooltip(); // the player has pressed the explained node again to close the tooltip
        _anchor = isClosing ? Handle<Node>() : Handle<Node>(anchor);
        return tooltip;
    }
    void Show(TooltipView& tooltip, const TooltipPayload& payload);
    static void Place(TooltipView& tooltip, Vector2 anchorPoint, Vector2 offset);
    void HideOnTouch();
    void EndTouch();

    MobileInput& _input;
    Handle<TooltipView> _currentTooltip;
    Handle<Node> _anchor; // the explained node
    Duration _shownAt;    // the touch that shows the tooltip must not hide it
    bool _isToolTipHiddenDuringCurrentTouch = false;
};

// Shows a tooltip when a finger touches the node. The next touch hides the tooltip.
class TooltipHandler : public Attachment {
public:
    TooltipHandler(Node& node, TooltipPayload payload);

private:
    Handle<PreloadedUITooltip> _instance;
};

} // namespace vettle
