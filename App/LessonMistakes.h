#pragma once

namespace vettle {

// Lessons that could not be begun, followed or ended: a new player would stand there with his hands tied.
std::vector<std::string> FindLessonMistakes();

} // namespace vettle
