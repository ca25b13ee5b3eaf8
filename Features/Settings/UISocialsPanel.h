#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Session/ISocialLoginService.h"

namespace vettle {

struct SocialPlatformStaticData;

// The button of a platform for signing in, with its current state.
class UISocialLoginButtonItem : public Button {
public:
    void Initialize(const SocialPlatformStaticData& platform, bool showsName);
    void RefreshState(const SocialPlatformLoginInfo& info);

private:
    Part<Image> _socialIcon{this, "socialIcon"};
    Part<Label> _socialName{this, "socialName"};
    Part<View> _connected{this, "connected"};
    Part<View> _tapToConnect{this, "tapToConnect"};
    Part<View> _notConnected{this, "notConnected"};
    Setting<std::string> _connectBox{this, "connectBox", "group"}; // until the player has signed in
    Setting<std::string> _connectColor{this, "connectColor", "ink"};

    std::string _icon;
};

// Lets the player sign in, to find the same robots on another device.
class UISocialsPanel : public View {
private:
    void OnCreated() override;
    void CreateButton(AuthenticationPlatform platform);
    void Refresh();
    void RefreshSignOutButtonState();
    void OnLoginInfoChanged(const SocialPlatformLoginInfo& info);
    void OnLoginClicked(AuthenticationPlatform platform);
    Task<> ManualLoginAsync(AuthenticationPlatform platform);
    Task<> SignOutAsync();

    Part<View> _socialItemsHolder{this, "socialItemsHolder"}; // platforms on which the game can't sign the player out
    Template<UISocialLoginButtonItem> _socialItem{this, "socialItem"};
    Part<View> _signInItemsHolder{this, "signInItemsHolder"};
    Template<UISocialLoginButtonItem> _signInItem{this, "signInItem"};
    Part<Button> _signOutButton{this, "signOutButton"};

    std::map<AuthenticationPlatform, UISocialLoginButtonItem*> _createdButtons;
    bool _isLoginInProgress = false;
};

} // namespace vettle
