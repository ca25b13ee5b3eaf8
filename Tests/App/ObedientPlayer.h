#pragma once

#include "App/GameHost.h"

#include <fstream>

namespace vettle {

class Battle;
class TutorialHighlightPanelUI;

// Does only what is lit, and "next".
class ObedientPlayer {
public:
    // What he does and when stands beside the pictures of it, if there shall be any.
    explicit ObedientPlayer(GameHost& game, const std::string& name = {}, bool loses = false);

    static bool HasArrived();
    const std::string& LastStep() const { return _last; }

    void Look(); // once at the screen, and one tap where it asks for one
    // Follows what is lit and closes all else, until nothing lies over the workshop. False when he finds no way there.
    bool GoHome();
    bool PutAway(); // the topmost thing that can be closed, if any

    int taps = 0;

private:
    bool TapVisible(const std::string& path);
    bool TapVisible(Node& node);
    bool TapFirstInReach(std::initializer_list<const char*> names);
    void TapLit(const TutorialHighlightPanelUI& panel);
    void WaitForSearch(); // of the best modules
    void Picture(const std::string& what);
    void Fight(); // as somebody who has got the hang of it

    GameHost& _game;
    const std::string _pictures;
    const bool _loses;
    std::ofstream _diary;
    std::weak_ptr<Battle> _fought;
    int _looksAtFight = 0;
    std::string _last;
    int _count = 0;
};

} // namespace vettle
