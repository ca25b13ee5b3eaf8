// A background picture as data: layers of shapes, from back to front. The files are in Content/Sceneries.
#pragma once

#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Scenery : public View {
public:
    Scenery();
    ~Scenery() override;

    // Shows Content/Sceneries/<name>.json; logs an error and shows nothing if that fails.
    void Show(const std::string& name);
    void ShowJson(const std::string& json, const std::string& name);

    // Moves each layer according to its depth after the camera has moved by `distance`, in the node's units.
    void Slide(Vector2 distance) { _cameraDistance = _cameraDistance + distance; }

    // Changes the colours of one layer, or of all layers if `layer` is empty. Null restores their own colours.
    void SetMaterial(MaterialPointer material, std::string_view layer = "");

    void Draw(Brush& brush) override;

    // The properties that a file can contain.
    static std::vector<std::string> PropertiesOfLayers(), PropertiesOfShapes();

protected:
    bool Set(const LayoutProperty& property) override;

private:
    struct Layer;

    std::vector<Layer> _layers;
    Watched<Vector2> _cameraDistance;
};

} // namespace vettle
