#include "UI/Rewards/NewModuleRewardWindow.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void NewModuleRewardWindow::OnStateOpening() {
    const auto& reward = *Parameter<Poly<PlayerReward>>();
    _module->Show(reward);
    _nameText->text = _module->GetLocalizedName();
    _infoText->text = _module->GetLocalizedDescription();
    _nextButton->OnClick([this] { OnButtonClose(); });
    Services().audio.PlaySound(GameSound::GachaModule);
    PlayTargetRaritySound(GetRarity(*reward));
}

} // namespace vettle
