// A tooltip explains something that the player has pressed. It is a class with parts and a payload:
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

// The side of the explained node on which the tooltip appears.
VETTLE_ENUM(TooltipAnchorPosition, None, MiddleBottom, MiddleRight, MiddleLeft, MiddleTop);

struct TooltipPayload {
    std::string name = {}; // may be empty
    std::string description = {};
    TooltipAnchorPosition anchorPosition = TooltipAnchorPosition::MiddleBottom;
    Vector2 customArrowOffset = {};
    std::optional<SortingLayer> tooltipSortingLayerOverride = {};
};

// The position of a tooltip: its `pivot` lies on the point `anchor` of the explained node. Both are shares of the size.
struct TooltipPlace {
    Vector2 pivot;
    Vector2 anchor;
    // the direction away from the node, which leaves room for the arrow
    Vector2 GetArrowDirection() const { return pivot == Vector2() ? Vector2() : anchor - pivot; }
};
TooltipPlace PlaceOf(TooltipAnchorPosition position);

class TooltipView : public View {
public:
    static constexpr float arrowLength = 28;

    virtual bool IsInteractive() const { return false; } // true: touches on the tooltip do not close it

    void Draw(Brush& brush) override;
    bool IsCream(bool) const override { return true; }
    bool CatchesTouches() const override { return IsInteractive(); }
    void OnResized() override; // keeps the tooltip on the screen

protected:
    TooltipView();
    virtual void Initialize() {} // called when `payload` is set and `Show` has filled in the name and the description

private:
    friend class UITooltipManager;

    void Show(const TooltipPayload& payload);
    void PopIn();

    Part<Image> _arrow{this, "tooltipArrow"};
    Part<Label> _textName{this, "textName"};
    Part<Label> _textDescription{this, "textDescription"};
    Links<> _scaledObjects{this, "scaledObjects"}; // appear one after the other

    Vector2 _arrowOffset;
    Vector2 _moved; // the movement that keeps the tooltip on the screen
};

template <std::derived_from<TooltipPayload> TPayload = TooltipPayload> class UITooltip : public TooltipView {
public:
    using PayloadType = TPayload;
    TPayload payload;
};

// A tooltip with only a name and a description.
class PreloadedUITooltip : public UITooltip<> {};

} // namespace vettle
