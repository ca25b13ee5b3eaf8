// For errors about a name that does not exist.
#pragma once

namespace vettle {

// "; did you mean ...?" with up to three of the names, or nothing.
std::string NearestNames(std::string_view name, std::vector<std::string> names);

} // namespace vettle
