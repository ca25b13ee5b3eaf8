#pragma once

namespace vettle {

bool IsUtf8(std::string_view text); // false also for overlong forms and surrogates

std::u32string FromUtf8(std::string_view text); // each invalid part becomes U+FFFD

} // namespace vettle
