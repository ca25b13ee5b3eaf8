#pragma once

namespace vettle {

// True for a member of the records in this file that no code reads.
bool IsUnread(std::string_view file, std::string_view member);

// Finds values of such members in Content, because they have no effect.
std::vector<std::string> FindUnreadValues(const std::function<std::string(const std::string& file)>& read);

} // namespace vettle
