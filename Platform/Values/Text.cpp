#include "Platform/Values/Text.h"

namespace vettle {

void Text::StoreOnHeap(std::string_view text) {
    const Block block{new char[text.size()], text.size()};
    std::memcpy(block.text, text.data(), text.size());
    std::memcpy(_bytes.data(), &block, sizeof(block));
    SetSize(kOnHeap);
}

std::ostream& operator<<(std::ostream& out, const Text& text) {
    return text.IsNull() ? out << "(null)" : out << text.View();
}

} // namespace vettle
