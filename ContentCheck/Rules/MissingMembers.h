#pragma once

namespace vettle {

// Finds missing options of the tables, missing members in files with a single record, and missing rows where every
// other value of an enum has one. The game would continue with an empty value.
std::vector<std::string> FindMissingMembers();

} // namespace vettle
