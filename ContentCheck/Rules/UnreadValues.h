#pragma once

namespace vettle {

// Some members of Content are not read by any code yet. Finds such members whose values were changed, because the
// change has no effect.
std::vector<std::string> FindUnreadValues(const std::function<std::string(const std::string& file)>& read);

} // namespace vettle
