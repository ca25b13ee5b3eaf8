#pragma once

namespace vettle {

struct ContentFile;

// Lessons that could not be begun, followed or ended: a new player would stand there with his hands tied.
std::vector<std::string> FindLessonMistakes(const ContentFile& lesson, const std::string& json);

// Of the first fight. Most likely somebody else was meant, who now never acts.
std::vector<std::string> FindOddTurns(const std::string& json);

} // namespace vettle
