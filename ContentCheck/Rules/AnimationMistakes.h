#pragma once

namespace vettle {

// States of animators that nothing leads to, or that lead nowhere, and movements that come when all is over. What the
// code enters by itself is among its words; without them, any state may be.
std::vector<std::string> FindAnimationMistakes(const std::set<std::string>& wordsOfCode);

} // namespace vettle
