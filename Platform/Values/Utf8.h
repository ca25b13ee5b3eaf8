#pragma once

namespace vettle {

bool IsUtf8(std::string_view text); // without letters that are longer than needed, or halves of one

} // namespace vettle
