#include "Services/Scene/FrameService.h"

#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/KeyRegisterService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettingActions.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

FrameService::FrameService(KeyRegisterService& keys, ProgressionEventHub& hub, BackendClient& backend)
    : _keys(keys), _backend(backend),
      _framesUpdated(hub.Listen<FramesUpdatedMessage, &FrameService::CheckForUnusedFrame>(*this)),
      _selected(hub.Listen<&FrameService::OnFrameSelected>(*this)) {}

ProfileFrameType FrameService::GetSelectedFrameType() const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    return player ? player->ProfileFrames().selectedFrame : ProfileFrameType::DefaultFrame;
}

const List<ProfileFrameType>& FrameService::GetAcquiredFramesTypes() const {
    return _backend.Player().ProfileFrames().acquieredFrames;
}

void FrameService::CheckForUnusedFrame() {
    if (!_backend.PlayerUnchecked()) return;
    if (GetAcquiredFramesTypes().Contains(ProfileFrameType::BetaPlayerFrame) &&
        GetSelectedFrameType() != ProfileFrameType::BetaPlayerFrame)
        _keys.SetIsOn(avatarLabel, true);
}

void FrameService::OnFrameSelected(const ProfileFrameSelectedMessage&) {
    if (GetSelectedFrameType() != ProfileFrameType::BetaPlayerFrame) return;
    _keys.SetIsOn(avatarLabel, false);
    frameSelected.Raise(ProfileFrameType::BetaPlayerFrame);
}

} // namespace vettle
