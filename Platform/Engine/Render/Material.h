// Named values that control how something is drawn. Objects that share a material share its changes; a copy is
// independent.
//
// The following values have an effect. Others are stored and ignored.
// - "_Color" tints the picture, "_Only" replaces its colours.
// - "_Fade" and "_Dissolve" make it transparent, from 0 (opaque) to 1. "_Draw_In" is its opacity.
// - "_Grayscale" removes the colours, "_AdjustColorBrightness" multiplies them.
// - "_InnerOutlineFade" is the width of the bright edge, as a share of the picture.
#pragma once

#include "Platform/Engine/Render/Color.h"

namespace vettle {

class Material {
public:
    using Value = std::variant<float, int, bool, Color, std::string>;

    void Set(const std::string& name, Value value);
    template <class T> T Get(std::string_view name, T defaultValue = {}) const {
        const auto found = _values.find(name);
        const T* const value = found == _values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : defaultValue;
    }
    Color Apply(Color color) const;

private:
    std::map<std::string, Value, std::less<>> _values;
};

using MaterialPointer = std::shared_ptr<Material>;

} // namespace vettle
