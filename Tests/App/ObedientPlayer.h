#pragma once

#include "App/GameHost.h"

namespace vettle {

class Battle;
class TutorialHighlightPanelUI;

// A player who taps only what is highlighted, and "next".
class ObedientPlayer {
public:
    // If `name` is set, saves a picture of each step and a diary with their times in build/Pictures.
    explicit ObedientPlayer(GameHost& game, const std::string& name = {}, bool loses = false);

    static bool HasFinishedTutorial();
    const std::string& LastStep() const { return _last; }

    void Look(); // looks at the screen once, and taps if the game asks for it
    // Follows the highlights and closes everything else until only the workshop is open. Returns false if the workshop
    // was not reached.
    bool GoHome();
    bool CloseTopmost(); // Closes the topmost window or pop-up. Returns false if none can be closed.

    int taps = 0;

private:
    bool TapVisible(const std::string& path);
    bool TapVisible(Node& node);
    bool TapFirstInReach(std::initializer_list<const char*> names);
    void TapHighlighted(const TutorialHighlightPanelUI& panel);
    void WaitForSearch(); // for the best modules
    void Picture(const std::string& what);
    void Fight(); // attacks with every ability that is ready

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
