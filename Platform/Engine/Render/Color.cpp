#include "Platform/Engine/Render/Color.h"

namespace vettle {

std::optional<Color> Color::Parse(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    std::array<float, 4> parts{1, 1, 1, 1};
    for (std::size_t i = 1; i < text.size(); i += 2) {
        unsigned char part = 0;
        const char* const end = text.data() + i + 2;
        if (std::from_chars(text.data() + i, end, part, 16).ptr != end) return std::nullopt;
        parts[i / 2] = static_cast<float>(part) / 255;
    }
    return Color{parts[0], parts[1], parts[2], parts[3]};
}

} // namespace vettle
