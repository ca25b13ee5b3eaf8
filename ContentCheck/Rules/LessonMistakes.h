#pragma once

namespace vettle {

struct ContentFile;

// Finds lessons that can't start, continue or end, or that block the player's input during a fight.
std::vector<std::string> FindLessonMistakes(const ContentFile& lesson, const std::string& json);

// Finds robots that act twice in a round of the first fight. Usually another robot was meant, which now never acts.
std::vector<std::string> FindRepeatedTurns(const std::string& json);

} // namespace vettle
