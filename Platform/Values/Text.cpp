#include "Platform/Values/Text.h"

namespace vettle {

std::ostream& operator<<(std::ostream& out, const Text& text) {
    return text.IsNull() ? out << "(null)" : out << text.View();
}

} // namespace vettle
