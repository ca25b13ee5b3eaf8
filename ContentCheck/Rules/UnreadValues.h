#pragma once

namespace vettle {

// Some members of Content's files are read by no code yet. Finds those that a designer has changed: it has no effect.
std::vector<std::string> FindUnreadValues(const std::function<std::string(const std::string& file)>& read);

} // namespace vettle
