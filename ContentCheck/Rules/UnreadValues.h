#pragma once

namespace vettle {

// No code reads some members of Content yet. Finds changed values of these members, because the change has no effect.
std::vector<std::string> FindUnreadValues(const std::function<std::string(const std::string& file)>& read);

} // namespace vettle
