#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/UiItemDurationComponent.h"

namespace vettle {

struct PlayerModel;

// The jar on the workshop's shelf. It fills while the player is away, and shows the time until it is full.
class IdleIncomeEntryPointComponent : public View {
private:
    void OnCreated() override;
    void OnUpdate() override;

    void Press();
    void RefreshEntry();
    void RefreshGift();
    void ShowJarLook(const std::string& face);
    int CalculateState(const PlayerModel& player) const;

    Part<Button> _button{this, "button"};
    Part<Scenery> _face{this, "face"};
    Part<Label> _text{this, "text"};
    Part<Image> _giftHolder{this, "giftHolder"};
    Part<UiItemDurationComponent> _nextDay{this, "nextDay"}; // invisible; the gift is refreshed when it ends

    std::string _shown;
};

} // namespace vettle
