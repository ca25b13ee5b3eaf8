#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

// Finds labels and captions that do not fit into their place even at the smallest size, or that leave the screen. Texts
// that fade or scroll are ignored.
inline std::vector<std::string> UnreadableTexts(Stage& stage) {
    std::vector<std::string> unreadable;
    const auto judge = [&](const Node& node, const std::string& text, const TextShape& shape, float margin) {
        for (const Node* above = &node; above; above = above->Parent())
            if (above->group.alpha < 1 || above->clipsChildren) return;
        if (!node.IsActive() || text.empty()) return;
        const Box place = node.Rectangle();
        const Vector2 room = place.Size() - Vector2{margin, 0};
        TextCache cache;
        const Vector2 size = cache.Get(stage.look, text, shape, room).Size();
        if (room.x > 0 && (size.x > room.x + 1 || (room.y > 0 && size.y > room.y * 1.25f)))
            unreadable.push_back(node.Path() + " has no room for: " + text);
        const Vector2 low = stage.screen->ToScreen(node, place.min), high = stage.screen->ToScreen(node, place.max);
        const Vector2 pixels = stage.screen->Pixels();
        if (std::min(low.x, low.y) < -1 || high.x > pixels.x + 1 || high.y > pixels.y + 1)
            unreadable.push_back(node.Path() + " leaves the screen: " + text);
    };
    for (const Label* const label : stage.Root().FindAllBelow<Label>())
        if (label->enabled) judge(*label, label->text, {label->font, label->size, label->align->x, {}}, 0);
    for (const Button* const button : stage.Root().FindAllBelow<Button>())
        if (button->enabled && button->sprite->empty())
            judge(*button, button->text, {Typeface::Title, button->textSize, 0.5f, {}}, 32);
    return unreadable;
}

} // namespace vettle
