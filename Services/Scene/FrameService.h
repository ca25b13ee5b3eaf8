#pragma once

#include "Services/Session/ServicesBootstrapper.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class BackendClient;
class KeyRegisterService;
class ProgressionEventHub;
struct ProfileFrameSelectedMessage;
template <class T> class List;

// The frame around the player's picture. The picture has a red dot while the player owns a special frame but does not
// use it.
class FrameService : public Service, public IResourceUser {
public:
    static constexpr const char* avatarLabel = "Avatar_pip"; // the dot's key in the key register

    FrameService(KeyRegisterService& keys, ProgressionEventHub& hub, BackendClient& backend);

    ProfileFrameType GetSelectedFrameType() const; // the default frame if there is no player
    const List<ProfileFrameType>& GetAcquiredFramesTypes() const;
    void CheckForUnusedFrame();

    // The dot is not saved, so it is set at each start.
    void Retain(IAssetResourceContainer&) override { CheckForUnusedFrame(); }
    void Release() override {}

    Event<ProfileFrameType> frameSelected; // raised for the special frame

private:
    void OnFrameSelected(const ProfileFrameSelectedMessage& message);

    KeyRegisterService& _keys;
    BackendClient& _backend;
    const Subscription _framesUpdated, _selected;
};

} // namespace vettle
