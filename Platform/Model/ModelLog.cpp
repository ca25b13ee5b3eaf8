#include "Platform/Model/ModelLog.h"

namespace vettle {

std::string ModelLog::NumberPlaceholders(std::string_view text) {
    std::string numbered;
    int next = 0;
    while (true) {
        const std::size_t open = text.find('{');
        const std::size_t close = text.find('}', open);
        if (close == text.npos) return numbered.append(text);
        const char first = text[open + 1];
        const bool isNamed = ('A' <= first && first <= 'Z') || ('a' <= first && first <= 'z');
        numbered += text.substr(0, open);
        numbered += isNamed ? "{" + std::to_string(next++) + "}" : std::string(text.substr(open, close + 1 - open));
        text.remove_prefix(close + 1);
    }
}

} // namespace vettle
