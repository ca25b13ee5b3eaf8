#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/StaticData/MapData.h"
#include "UI/Items/CharacterPortrait.h"

namespace vettle {

// A dialogue of two sides: the player's on the left, the enemy's on the right. The speaker steps forward, the listener
// stands back in the shade.
class UIDialogue : public View {
public:
    void StartDialogue(List<Dialogue> lines);

    Event<> onSkip; // raised after the last line

private:
    struct Side {
        CharacterPortrait& portrait;
        View& plate;
        Label& name;
    };

    void OnCreated() override;
    Side SideOf(Team team) const;
    void InitializeSide(Team team);
    static void Step(CharacterPortrait& portrait, Team team, bool isSpeaking);
    void ShowPlace(const Text& place); // empty: the screen behind the dialogue stays visible
    void ShowLine(const Dialogue& line);
    void OnNext();

    Part<Scenery> _place{this, "place"};
    Links<> _company{this, "company"}; // robots that stand in the place
    Part<CharacterPortrait> _playerImage{this, "playerImage"};
    Part<CharacterPortrait> _enemyImage{this, "enemyImage"};
    Part<View> _playerHolder{this, "playerHolder"};
    Part<View> _enemyHolder{this, "enemyHolder"};
    Part<Label> _playerNameText{this, "playerNameText", Required, "playerHolder"};
    Part<Label> _enemyNameText{this, "enemyNameText", Required, "enemyHolder"};
    Part<Label> _dialogueText{this, "dialogueText"};
    Part<Button> _nextButton{this, "nextButton"};

    List<Dialogue> _lines;
    int _current = 0;
    Duration _shownAt{}; // when the current line appeared, in real time
};

} // namespace vettle
