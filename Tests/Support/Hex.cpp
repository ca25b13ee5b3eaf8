#include "Tests/Support/Hex.h"

namespace vettle {

std::string Bytes(std::string_view hex) {
    std::istringstream input{std::string(hex)};
    std::string bytes;
    for (int byte; input >> std::hex >> byte;) bytes.push_back(static_cast<char>(byte));
    return bytes;
}

std::string Hex(std::string_view bytes) {
    std::string hex;
    for (const char byte : bytes) {
        char digits[4];
        std::snprintf(digits, sizeof(digits), "%s%02X", hex.empty() ? "" : " ", static_cast<unsigned char>(byte));
        hex += digits;
    }
    return hex;
}

} // namespace vettle
