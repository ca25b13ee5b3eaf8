#include "Features/Accounts/SignInError.h"

#include "Services/StaticData/CommonStaticData.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {

void ShowSignInError(AuthenticationPlatform platform) {
    const SocialPlatformStaticData* const look = StaticData().socialLogin->GetPlatformData(platform);
    ShowErrorPopup(Translate("feature_error_popup_title"),
                   Translate("feature_social_login_conflicting_accounts_delete_acc_description_3",
                             look ? Translate(look->nameKey) : ToName(platform)));
}

} // namespace vettle
