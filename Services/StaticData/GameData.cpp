#include "Services/StaticData/GameData.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Services/Assets/AssetLoadingParameters.h"
#include "Services/Device/PushNotificationStaticData.h"
#include "Services/Offers/OfferLook.h"
#include "Services/Offers/PaidStaticData.h"
#include "Services/Player/TaskDescriptions.h"
#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/EventData.h"
#include "Services/StaticData/LookData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "Services/StaticData/RoadData.h"
#include "Services/StaticData/ShopData.h"
#include "Services/StaticData/SkinData.h"
#include "Services/StaticData/SoundData.h"
#include "Services/Texts/FallbackFonts.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

namespace vettle {

std::shared_ptr<StaticDataFiles> ReadGameData() { return std::make_shared<StaticDataFiles>(ReadGameFile); }

template <class... Kinds> struct SingleKinds {
    static void Add(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files) {
        (catalogue.AddRecord<Kinds>(TypeName<Kinds>(), [files] { return files->Get<Kinds>(); }, {kInitialLoad}), ...);
    }
    static std::vector<const RecordTable*> Tables() { return {&TableOf<Kinds>()...}; }
};
using SingleRecordTypes =
    SingleKinds<AbilitySpriteStaticData, CharacteristicsStaticData, ChestsStaticData, ColorStaticData,
                ElementsStaticData, EnergySpritesStaticData, MaterialsStaticData, ModuleTypeIconStaticData,
                RankStaticData, RaritiesStaticData, SkinsData, MapStaticData, MapInfoStaticData,
                GlobalMapSettingsStaticData, LevelDifficultySpriteStaticData, TasksAndModifiersStaticData,
                AudioStaticData, PushNotificationStaticData, ArtifactBoxStaticData, SocialLoginStaticData,
                BattleEffectStaticData, PopUpsStaticData, TournamentEnvironmentsStaticData, TutorialLevelStaticData,
                FontsStaticData>;

std::vector<const RecordTable*> SingleGameRecords() { return SingleRecordTypes::Tables(); }

template <class Kind> static void AddKind(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files) {
    files->AddKind<Kind>();
    catalogue.AddRecord<OrderedMap<Text, Kind>>(TypeName<Kind>(), [files] { return files->All<Kind>(); },
                                                {kInitialLoad});
    for (const auto& [name, record] : files->All<Kind>())
        catalogue.AddRecord<Kind>(TypeName<Kind>() + "/" + name.String(), [files, &record] { return record; });
}

// The order matters: records may refer to those of earlier types.
template <class... Kinds> static void AddEach(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files) {
    (AddKind<Kinds>(catalogue, files), ...);
}

// Rows of the configuration refer to enemies by these keys.
static void AddEnemies(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files) {
    files->AddKind<EnemyStaticData>();
    for (const auto& [name, record] : files->All<EnemyStaticData>()) {
        NPCCharacteristics row;
        row.templateId = NPCTemplateId(name);
        catalogue.AddRecord<EnemyStaticData>(GetStaticDataKey(row).value.String(), [files, &record] { return record; });
    }
}

// Offers in the configuration refer to their looks by these keys.
static void AddOfferLooks(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files) {
    catalogue.AddRecord<OrderedMap<Text, OfferLook>>(TypeName<OfferLook>(),
                                                     [files] { return files->All<OfferLook>(); });
    for (const auto& [name, record] : files->All<OfferLook>())
        catalogue.AddRecord<OfferLook>(name.String(), [files, &record] { return record; });
}

// Default looks. A player can still have an event, or its currency, after their looks were removed from the tables.
static void AddDefaultLooks(Catalogue& catalogue) {
    EventBundleStaticData event;
    event.scenery = "Events/Station";
    event.landmark = "Events/Wheel";
    event.wagon = "Events/WagonWheel";
    event.icon = SpriteId("calendar-star steel");
    event.generalCard = event.featuredCard = TemplateId("RollingOfferCard");
    catalogue.AddReplacement(std::move(event));
    CurrencyStaticData points;
    points.sprite = SpriteId("nut steel");
    points.nameLocalizationKey = points.descriptionLocalizationKey = points.classLocalizationKey =
        LocalizationKey("common_currency_class");
    catalogue.AddReplacement(std::move(points));
}

void AddGameData(Catalogue& catalogue, const std::shared_ptr<StaticDataFiles>& files) {
    SingleRecordTypes::Add(catalogue, files);
    AddDefaultLooks(catalogue);
    AddEach<StandaloneCurrencyStaticData, CurrencyStaticData, UnlockStaticData, EventBundleStaticData, ModuleStaticData,
            SkeletonStaticData, AbilityStaticData>(catalogue, files);
    AddEnemies(catalogue, files);               // refer to abilities
    AddEach<LevelStaticData>(catalogue, files); // refer to enemies
    AddEach<TowerEnvironmentStaticData, CharacterStaticData, NarrativeStaticData, MapSectorNarrativesStaticData,
            SkillEffectStaticData, PassiveAbilityStaticData, ArtifactSetStaticData, ArtifactSlotStaticData,
            SparePartBoxStaticData, ShopSectionStaticData>(catalogue, files);
    AddOfferLooks(catalogue, files);
    AddEach<GrowthFundStaticData, MonthlySubscriptionTabletStaticData, EndlessChestStaticData, TrophyRoadScrollItemData,
            MonthlySubscriptionIdleIncomeBadgeStaticData, ShopTabStaticData, FontAsset>(catalogue, files);
}

} // namespace vettle
