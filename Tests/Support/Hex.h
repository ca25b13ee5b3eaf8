#pragma once

namespace vettle {

std::string Bytes(std::string_view hex); // for input like "0F 02 11"
std::string Hex(std::string_view bytes);

} // namespace vettle
