// A place as data: shapes in layers from the back, drawn as one node. Content/Sceneries tells
// how it looks.
#pragma once

#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Scenery : public View {
public:
    Scenery();
    ~Scenery() override;

    void Show(const std::string& name); // Content/Sceneries/<name>.json; nothing, and a line in the log, if it can't be
    void ShowJson(const std::string& json, const std::string& name);

    // The camera has moved by that much, in the node's units: each layer follows by its depth.
    void Slide(Vector2 way) { _slid = _slid + way; }

    // In place of the layer's own, for all layers without a name. None gives each its own back.
    void SetMaterial(MaterialPointer material, std::string_view layer = "");

    std::vector<std::string> Layers() const; // from the back

    void Draw(Brush& brush) override;

    static std::vector<std::string> PropertiesOfLayers(), PropertiesOfShapes(); // that a file may name

protected:
    bool Set(const LayoutProperty& property) override;

private:
    struct Layer;

    std::vector<Layer> _layers;
    Watched<Vector2> _slid;
};

} // namespace vettle
