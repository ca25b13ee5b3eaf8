#include "Platform/Engine/Render/Material.h"

#include "Platform/Engine/Scene/Watched.h"

namespace vettle {

void Material::Set(const std::string& name, Value value) {
    Value& own = _values[name];
    if (own == value) return;
    own = std::move(value);
    NoteChange(Change::Picture);
}

Color Material::Apply(Color color) const {
    if (const auto only = _values.find("_Only"); only != _values.end())
        color = std::get<Color>(only->second).WithAlpha(color.a);
    color = color * Get("_Color", Color());
    if (Get("_Grayscale", false)) {
        const float grey = color.r * 0.3f + color.g * 0.59f + color.b * 0.11f;
        color = {grey, grey, grey, color.a};
    }
    color = (color * Get("_AdjustColorBrightness", 1.0f)).WithAlpha(color.a);
    const float left = (1 - Get("_Fade", 0.0f)) * (1 - Get("_Dissolve", 0.0f)) * Get("_Draw_In", 1.0f);
    return color.WithAlpha(color.a * std::clamp(left, 0.0f, 1.0f));
}

} // namespace vettle
