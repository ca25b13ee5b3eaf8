#include "Platform/Model/PlatformClasses.h"

#include "Platform/Model/BackendRecords.h"
#include "Platform/Model/ConfigBuild/BuildSources.h"
#include "Platform/Model/Mail.h"
#include "Platform/Model/Offers.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Model/PurchaseContent.h"
#include "Platform/Records/Record.h"

namespace vettle {

ClassesOfFeature PlatformClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<SocialAuthEntry>(),
        Coded<SimplePlayerMail>(),
        Coded<OfferPurchaseContent>(),
        Coded<BackendOfferGroupModel>(),
        Coded<OfferPerPlayerStateBase>(),
        Coded<OfferPerGroupStateBase>(),
        Coded<RecurringCalendarSchedule>(),
        Coded<PlayerPropertyRange>(),
        Coded<BackendGoogleSheetBuildSource>(),
        Coded<BackendFileSystemBuildSource>(),
        Coded<ConsumeMailAction>(),
        Coded<ReadMailAction>(),
        Coded<DeleteMailAction>(),
        Coded<RefreshOfferGroupsAction>(),
        Coded<SetLanguageAction>(),
        Coded<ClaimPastDivisionAction>(),
        Coded<DeliverMailAction>(),
        Coded<ApplyPurchaseAction>(),
        Coded<AddEventAction>(),
        Coded<EditEventAction>(),
        Coded<RemoveEventAction>(),
        Coded<AddDivisionHistoryEntryAction>(),
    };
    return kClasses;
}

} // namespace vettle
