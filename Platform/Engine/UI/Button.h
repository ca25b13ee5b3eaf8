// A box that the player can press. It shows a caption, an icon or its own parts.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Render/TextBlock.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

struct PointerEvent;

struct ButtonColors { // tints for the states of the button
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
    void Click() { OnPressed(); } // works even if the button is not interactable

    Watched<bool> interactable{true};
    Watched<ButtonColors> colors;
    // By default, the text is derived from the node's name: `claimRewardButton` shows "Claim Reward".
    Watched<std::string, Change::Layout> text;
    Watched<float, Change::Layout> textSize;
    Watched<bool> iconIsLast; // the icon is after the caption

    // Called when the finger presses and when it releases. The button ignores the finger if this returns false.
    std::function<bool()> acceptsPress;
    // If false, the button is drawn as if disabled, for example after `acceptsPress` has returned false.
    Watched<bool> looksEnabled{true};

    bool CanBePressed() const { return interactable && IsInteractable(); }
    bool IsDown() const; // a finger is on it, and a release would click it
    // Returns what sinks as a whole while the button is down: the button with its parts, or the card that it covers.
    // Null if only its tint changes.
    const Node* FindSunkNode() const;

    void Draw(Brush& brush) override;
    Vector2 PreferredSize(float maxWidth) override;

protected:
    void OnBuilt() override { SetDefaultCaption("Button"); }
    bool Set(const LayoutProperty& property) override;
    virtual void OnPressed() { clicked.Raise(); }

    Color Tint() const;
    void DrawCaption(Brush& brush, const Box& box);
    bool HasParts() const;                           // parts that replace the caption
    void SetDefaultCaption(std::string_view ending); // does nothing if the layout sets a text, even an empty one

private:
    bool AcceptsPointer(const PointerEvent& event) const;
    Vector2 MeasureCaption();
    void DrawContent(Brush& brush, const Box& box);

    bool _acceptedPress = false; // the last one
    bool _hasLayoutText = false;
    TextCache _measured;
    TextCache _drawn;
};

} // namespace vettle
