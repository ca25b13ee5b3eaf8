#include "Reserve/UI/Hover.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Image.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

static void OnHover(Node& node, std::function<void(bool isHovered)> change) {
    node.Pointer().enter.Add([change](const PointerEvent&) { change(true); });
    node.Pointer().exit.Add([change](const PointerEvent&) { change(false); });
}

void ShowOnHover(Node& node, Node& shown, Node* hidden) {
    const auto show = [&shown, hidden](bool isHovered) {
        shown.SetActive(isHovered);
        if (hidden) hidden->SetActive(!isHovered);
    };
    show(false);
    OnHover(node, show);
}

void ChangeSpriteOnHover(Image& image, std::string sprite) {
    OnHover(image, [&image, usual = image.sprite.Get(), sprite = std::move(sprite)](bool isHovered) {
        image.sprite = isHovered ? sprite : usual;
    });
}

void GrowOnHover(Node& node, float by) {
    OnHover(node, [&node, usual = node.scale->x, by, slot = std::make_shared<LatestTween>()](bool isHovered) {
        slot->Start(ScaleTo(node, isHovered ? usual + by : usual, Seconds(GameConfig::HoverDurationAnim)));
    });
}

void MoveOnHover(Node& node, Vector3 to, Duration length) {
    OnHover(node,
            [&node, usual = node.anchoredPosition.Get(), to, length, slot = std::make_shared<LatestTween>()](
                bool isHovered) { slot->Start(Move(node, node.anchoredPosition, isHovered ? to : usual, length)); });
}

} // namespace vettle
