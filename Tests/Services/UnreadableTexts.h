#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Values/Format.h"

namespace vettle {

inline bool FadesOrScrolls(const Node& node) {
    for (const Node* above = &node; above; above = above->Parent())
        if (above->group.alpha < 1 || above->clipsChildren) return true;
    return false;
}

// Finds labels under a later part of the same window. A box over a whole text hides it on purpose.
inline std::vector<std::string> CoveredTexts(Stage& stage) {
    std::vector<std::string> covered;
    const auto boxOfLetters = [&](const Label& label) {
        TextCache cache;
        const Box place = label.Rectangle();
        const TextShape shape{label.font, label.size, label.align->x, {}};
        const Vector2 size = cache.Get(stage.look, label.text, shape, place.Size()).Size();
        const Vector2 corner = place.min + (place.Size() - size) * label.align.Get();
        const Vector2 margin{2, label.size * 0.2f}; // above and below the letters of a line
        return Box{corner + margin, corner + size - margin};
    };
    for (const Node* const layer : stage.Root().Children())
        for (const Node* const window : layer->Children()) {
            std::vector<std::pair<const Label*, Box>> texts;
            for (const View* const view : window->FindAllBelow<View>()) {
                const auto* const label = dynamic_cast<const Label*>(view);
                const auto* const image = dynamic_cast<const Image*>(view);
                const bool isShown = label ? label->enabled && !label->text->empty()
                                           : image && image->enabled && image->box->color.a * image->color->a > 0.5f;
                if (!isShown || !view->IsActive() || FadesOrScrolls(*view)) continue;
                const Box box = Around(stage.screen->ToPixels(*view), label ? boxOfLetters(*label) : view->Rectangle());
                for (const auto& [text, place] : texts)
                    if (const Box common = Common(place, box); !common.IsEmpty() && (label || common != place))
                        covered.push_back(Format("{0} is under {1}: {2}", text->Path(), view->Path(), *text->text));
                if (label) texts.emplace_back(label, box);
            }
        }
    return covered;
}

// Finds labels and captions that do not fit into their place even at the smallest size, that leave the screen, or that
// something covers. Texts that fade or scroll are ignored.
inline std::vector<std::string> UnreadableTexts(Stage& stage) {
    std::vector<std::string> unreadable = CoveredTexts(stage);
    const auto judge = [&](const Node& node, const std::string& text, const TextShape& shape, float margin) {
        if (!node.IsActive() || text.empty() || FadesOrScrolls(node)) return;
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
