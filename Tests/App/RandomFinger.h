// Presses any button, as chance will have it: for tests that let somebody play who knows nothing of the game.
#pragma once

#include <map>
#include <random>

namespace vettle {

class Button;
class GameHost;

std::vector<Button*> ActiveButtons(GameHost& game); // some may lie below others
std::vector<Button*> ButtonsInReach(GameHost& game);
std::vector<Button*> ButtonsOverWorkshop(GameHost& game); // in reach, too, but none of the workshop's own

class RandomFinger {
public:
    explicit RandomFinger(int seed) : random(static_cast<unsigned>(seed)) {}

    int Any(int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); }
    Button* AnyOf(const std::vector<Button*>& buttons); // null if there is none
    Button* RarestOf(std::vector<Button*> buttons);     // which he has pressed least

    std::mt19937 random;

private:
    std::map<std::string, int> _presses;
};

} // namespace vettle
