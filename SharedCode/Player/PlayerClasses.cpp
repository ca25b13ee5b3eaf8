#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/AnalyticsActions.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PlayerIncidents.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProperties.h"
#include "SharedCode/Player/PlayerRequests.h"
#include "SharedCode/Player/PlayerSettingActions.h"
#include "SharedCode/Rewards/RewardCheats.h"
#include "SharedCode/Tutorial/TutorialActions.h"

namespace vettle {

ClassesOfFeature PlayerClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<PlayerModel>(),
        Coded<ShopOfferGroupsModel>(),

        Coded<UpdateCurrencyAction>(),
        Coded<UpdateCurrencyCheatServerAction>(),
        Coded<ResourceConversionAction>(),
        Coded<SelectProfileFrameAction>(),
        Coded<AssignGameplaySpeedAction>(),
        Coded<AddPlayerExperienceAction>(),
        Coded<PlayerSetLastShownNewSeasonNotification>(),
        Coded<AddCompletedTutorialAction>(),
        Coded<ResetCompletedTutorialCheatAction>(),
        Coded<SyncTutorialStepStateAction>(),
        Coded<CreateBlueprintCheatAction>(),
        Coded<GrantRandomBlueprintCheatAction>(),
        Coded<GrantPrintTokenCaseCheatAction>(),

        Coded<SendDeferredAnalyticEventsAction>(),
        Coded<EnqueueDeferredAnalyticsEventAction>(),
        Coded<PlayerActionSendBackendAnalyticsEvent>(),
        Coded<PlayerEventBattleAiDecision>(),
        Coded<PlayerEventSkipBattleResolved>(),
        Coded<EventsInteractionPlayerEvent>(),
        Coded<ClientEventUIInteraction>(),
        Coded<PlayerEventEconomyTransaction>(),

        Coded<PlayerPropertyAccountCreatedAt>(),
        Coded<PlayerPropertyPlayerLevel>(),
        Coded<PlayerPropertyMapSector>(),
        Coded<PlayerPropertyCurrency>(),
        Coded<PlayerPropertyAmountSpentIAP>(),
        Coded<PlayerPropertyAccountCreationDays>(),
        Coded<PlayerPropertyAccountActiveDays>(),
        Coded<PlayerPropertyDaysSinceLastLogin>(),
        Coded<PlayerPropertyMapSectorMaxLevelAtDifficulty>(),
        Coded<PlayerPropertyNewbieEventState>(),
        Coded<PlayerPropertyModuleLevel>(),

        Coded<CommonMail>(),
        Coded<MailDailyGift>(),
        Coded<VettlePlayerMailItem>(),
        Coded<PlayerChangeOwnNameWithSourceRequest>(),
        Coded<ModuleDataNotFoundPlayerIncident>(),
        Coded<RobotDataNotFoundPlayerIncident>(),
    };
    return kClasses;
}

} // namespace vettle
