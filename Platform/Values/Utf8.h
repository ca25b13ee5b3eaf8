#pragma once

namespace vettle {

bool IsUtf8(std::string_view text); // without letters that are longer than needed, or halves of one

std::u32string FromUtf8(std::string_view text); // with a replacement character for what is broken

} // namespace vettle
