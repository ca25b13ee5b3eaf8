#pragma once

namespace vettle {

// Finds states of animators that are never entered or name a missing next state, and movements that begin after a long
// pause. `wordsOfCode` contains the states that the code enters; if it is empty, any state may be entered.
std::vector<std::string> FindAnimationMistakes(const std::set<std::string>& wordsOfCode);

} // namespace vettle
