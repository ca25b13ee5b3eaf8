#pragma once

#include "Services/Session/ServicesBootstrapper.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class BackendClient;
class KeyRegisterService;
class ProgressionEventHub;
struct ProfileFrameSelectedMessage;
template <class T> class List;

// The frame around the player's picture. A special one that lies unused makes the picture's dot light up.
class FrameService : public Service, public IResourceUser {
public:
    static constexpr const char* avatarLabel = "Avatar_pip"; // its key in the key register

    FrameService(KeyRegisterService& keys, ProgressionEventHub& hub, BackendClient& backend);

    ProfileFrameType GetSelectedFrameType() const; // the default one while there is no player
    const List<ProfileFrameType>& GetAcquiredFramesTypes() const;
    void CheckForUnusedFrame();

    void Retain(IAssetResourceContainer&) override { CheckForUnusedFrame(); } // the dot is dark after each start
    void Release() override {}

    Event<ProfileFrameType> frameSelected; // a special one

private:
    void OnFrameSelected(const ProfileFrameSelectedMessage& message);

    KeyRegisterService& _keys;
    BackendClient& _backend;
    const Subscription _framesUpdated, _selected;
};

} // namespace vettle
