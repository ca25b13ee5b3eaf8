#pragma once

#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_ENUM(ParallaxType, Position = 0, OrthographicSize);

// Moves layers of a background sideways when the current camera moves or zooms.
class ParallaxSystem : public Attachment {
public:
    ParallaxSystem(Node& node, ParallaxType type = ParallaxType::Position) : Attachment(node), _type(type) {}

    void Add(Node& layer, float speed) { _items.push_back({layer, speed}); } // in units for each unit of the camera

private:
    void OnCreated() override;
    void Update();
    std::optional<float> Measure() const;

    struct Item {
        Handle<Node> layer;
        float speed;
    };

    const ParallaxType _type;
    std::vector<Item> _items;
    std::optional<float> _previous;
};

} // namespace vettle
