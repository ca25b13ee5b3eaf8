// A box that can be pressed, with a caption, an icon or parts of its own.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Render/TextBlock.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

struct PointerEvent;

struct ButtonColors { // tint the button in each of its states
    Color normal;
    Color pressed{0.92f, 0.92f, 0.92f, 1};
    Color disabled{0.6f, 0.62f, 0.7f, 0.7f};

    bool operator==(const ButtonColors&) const = default;
};

class Button : public Image {
public:
    Button();

    Event<> clicked;
    void OnClick(std::function<void()> listener) { clicked.Add(std::move(listener)); }
    void Click() { OnPressed(); } // as if pressed, even when it is not interactable

    Watched<bool> interactable{true};
    Watched<ButtonColors> colors;
    Watched<std::string, Change::Layout> text; // "Claim Reward" on a `claimRewardButton`, unless it has something else
    Watched<float, Change::Layout> textSize;
    Watched<bool> iconIsLast; // stands behind the caption

    std::function<bool()> takesFinger; // asked when one comes down and when it leaves; all are taken without it
    Watched<bool> looksReady{true};    // off: drawn as if it could not be pressed, while `takesFinger` refuses

    bool CanBePressed() const { return interactable && IsInteractable(); }

    void Draw(Brush& brush) override;
    Vector2 PreferredSize(float maxWidth) override;

protected:
    void OnBuilt() override { CaptionByName("Button"); }
    bool Set(const LayoutProperty& property) override;
    virtual void OnPressed() { clicked.Raise(); }

    Color Tint() const;
    void DrawCaption(Brush& brush, const Box& box);
    bool HasParts() const;                       // that are shown in place of a caption
    void CaptionByName(std::string_view ending); // unless the layout gave a text, be it an empty one

private:
    bool Takes(const PointerEvent& event) const;
    Vector2 MeasureCaption();
    void DrawContent(Brush& brush, const Box& box);

    Watched<bool> _isDown;
    bool _hasToldText = false;
    TextCache _measured;
    TextCache _drawn;
};

} // namespace vettle
