#pragma once

namespace vettle {

// What a file with a single record leaves out: an option of the tables, a member in Content/Data, or one word of those
// that the game knows. The game would go on with nothing in its place.
std::vector<std::string> FindMissingMembers();

} // namespace vettle
