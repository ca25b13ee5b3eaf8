#pragma once

#include "Features/Accounts/AccountsConflicts.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// One of the two accounts: its progress and its belongings.
class AccountsConflictPlayerItem : public View {
public:
    void Initialize(const PlayerModel& player, int totalStars);
    void SetSelected(bool isSelected, bool isOtherSelected);

    int Level() const { return _level; }
    Event<> selected;

private:
    void OnCreated() override;
    void ShowLastSession(const PlayerModel& player);
    void ShowRobots(const PlayerModel& player);
    void ShowSignIns(const PlayerModel& player);
    void ShowInventory(const PlayerModel& player);

    Part<View> _selectedHighlight{this, "selectedHighlight"};
    Part<View> _content{this, "content"};
    Part<View> _light{this, "light", Required, "content"};
    PartList<RobotPortrait> _robots{this, "robots", 3, "content"};
    Part<Label> _profileLevel{this, "profileLevel", Required, "content"};
    Part<Label> _lastSessionTime{this, "lastSessionTime", Required, "content"};
    Part<Image> _mapProgression{this, "mapProgression", Required, "content"};
    Part<Label> _mapProgressionText{this, "mapProgressionText", Required, "content"};
    PartList<Label> _amounts{this, "amounts", 7, "content"};
    Part<View> _socials{this, "socials", Required, "content"};
    Template<Image> _socialIcon{this, "socialIcon"};
    Part<Label> _emptySocials{this, "emptySocials", Required, "content"};
    Part<Label> _playerId{this, "playerId", Required, "content"};
    Part<View> _veil{this, "veil"}; // over the account that is not selected
    Part<Button> _selectButton{this, "selectButton"};

    int _level = 0;
};

struct AccountsConflictPayload {
    AccountsConflictPointer conflict;
};

// Asks which of two accounts to keep. The player can decline only a sign-in that the player has started.
class AccountsConflictPopup : public PopupViewBase<AccountsConflictPayload, ConflictResolution> {
private:
    void DoInitialize() override;
    void Select(const AccountsConflictPlayerItem& item);
    void Confirm();

    Part<AccountsConflictPlayerItem> _otherPlayerItem{this, "otherPlayerItem"};
    Part<AccountsConflictPlayerItem> _currentPlayerItem{this, "currentPlayerItem"};
    Part<Button> _confirmButton{this, "confirmButton"};
    Part<Button> _closeButton{this, "closeButton"};

    ConflictResolution _choice{};
};

} // namespace vettle
