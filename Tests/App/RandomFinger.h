// Chooses random buttons, for tests that play without any knowledge of the game.
#pragma once

#include <random>

namespace vettle {

class Button;
class GameHost;

std::vector<Button*> ActiveButtons(GameHost& game); // other nodes may cover them
std::vector<Button*> ButtonsInReach(GameHost& game);
std::vector<Button*> ButtonsOverWorkshop(GameHost& game); // in reach, without those of the workshop itself

class RandomFinger {
public:
    explicit RandomFinger(int seed) : random(static_cast<unsigned>(seed)) {}

    int Any(int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); }
    Button* PickButton(const std::vector<Button*>& buttons); // null: there is none
    // the button with the fewest presses so far; null: there is none
    Button* RarestOf(std::vector<Button*> buttons);

    std::mt19937 random;

private:
    std::map<std::string, int> _presses;
};

} // namespace vettle
