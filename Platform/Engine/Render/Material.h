// How something is drawn, as named values. Whoever shares a material shares its changes; a copy goes its own way.
#pragma once

#include "Platform/Engine/Render/Color.h"

namespace vettle {

// These change the picture, and others are kept without effect: "_Color" tints, "_Only" takes its place, "_Fade" from 0
// to 1 makes transparent, as do "_Dissolve" and what "_Draw_In" leaves, "_Grayscale" takes the colours away, and
// "_AdjustColorBrightness" multiplies them. "_InnerOutlineFade" is the share of a picture that its bright edge takes.
class Material {
public:
    using Value = std::variant<float, int, bool, Color, std::string>;

    void Set(const std::string& name, Value value);
    template <class T> T Get(std::string_view name, T usual = {}) const {
        const auto found = _values.find(name);
        const T* const value = found == _values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : usual;
    }
    Color Apply(Color color) const;

private:
    std::map<std::string, Value, std::less<>> _values;
};

using MaterialPointer = std::shared_ptr<Material>;

} // namespace vettle
