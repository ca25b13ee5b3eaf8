// Panels that are hidden in the season's window until they are needed.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Values/List.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class SeasonPassPopupBase : public View {
protected:
    virtual void OnCloseButton() { SetActive(false); }

private:
    void OnCreated() override {
        _closeButton->OnClick([this] { OnCloseButton(); });
    }

    Part<Button> _closeButton{this, "closeButton"};
};

// The rewards in the chest of a stage.
class ChestRewardPopup : public SeasonPassPopupBase {
public:
    void Init(const List<Poly<PlayerReward>>& rewards);

private:
    Part<View> _rewards{this, "rewards"};
};

} // namespace vettle
