// A tooltip explains what the player has pressed. It is a class with parts and what it shall show:
//
//     class BonusTooltip : public UITooltip<BonusPayload> {
//         void Initialize() override { _bonus->text = payload.bonus; }
//         Part<Label> _bonus{this, "bonus"};
//     };
//
//     Services().tooltips.ShowTooltipForRect<BonusTooltip>(*_infoButton, payload);
#pragma once

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// The edge of the tooltip that points to what it explains.
VETTLE_ENUM(TooltipAnchorPosition, None, MiddleBottom, MiddleRight, MiddleLeft, MiddleTop);

struct TooltipPayload {
    std::string name = {}; // may be absent
    std::string description = {};
    TooltipAnchorPosition anchorPosition = TooltipAnchorPosition::MiddleBottom;
    Vector2 customArrowOffset = {};
    std::optional<SortingLayer> tooltipSortingLayerOverride = {};
};

// Where the tooltip's own middle of that edge is, and the point of what it explains, both in shares of the size.
struct TooltipPlace {
    Vector2 pivot;
    Vector2 anchor;
    Vector2 WayOut() const { return pivot == Vector2() ? Vector2() : anchor - pivot; } // room for the arrow
};
TooltipPlace PlaceOf(TooltipAnchorPosition position);

class TooltipView : public View {
public:
    static constexpr float arrowLength = 28;

    virtual bool IsInteractive() const { return false; } // touches on it do not close it

    void Draw(Brush& brush) override;
    bool IsCream(bool) const override { return true; }
    bool CatchesTouches() const override { return IsInteractive(); }
    void OnResized() override; // moves away from the edges of the screen

protected:
    TooltipView();
    virtual void Initialize() {} // its payload is there, name and description are shown

private:
    friend class UITooltipManager;

    void Show(const TooltipPayload& payload);
    void PopIn();

    Part<Image> _arrow{this, "tooltipArrow"};
    Part<Label> _textName{this, "textName"};
    Part<Label> _textDescription{this, "textDescription"};
    Links<> _scaledObjects{this, "scaledObjects"}; // appear one after the other

    Vector2 _arrowOffset;
    Vector2 _moved; // from where it was placed, to be seen as a whole
};

template <std::derived_from<TooltipPayload> TPayload = TooltipPayload> class UITooltip : public TooltipView {
public:
    using PayloadType = TPayload;
    TPayload payload;
};

// A name, a description and no more: what most hints use.
class PreloadedUITooltip : public UITooltip<> {};

} // namespace vettle
