#include "ContentCheck/Rules/ContentNeeds.h"

#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/Mistakes.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Records/References.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/Utf8.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/EventData.h"
#include "Services/StaticData/LookData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "Services/Texts/NameKeys.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Tasks/TaskConfigBase.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"

namespace vettle {
namespace {

struct NeededFile {
    const char* name; // path in Content; "{0}" stands for the name of the sector, group or tower
    const char* what;
};

constexpr NeededFile kFilesOfSector[]{
    {"Layouts/MapEpisode/{0}", "the map"},
    {"Sceneries/Level/{0}", "the view before a fight"},
    {"Sceneries/Result/Victory{0}", "the place after a victory"},
    {"Sceneries/Result/Defeat{0}", "the place after a defeat"},
};
constexpr NeededFile kFilesOfGroup[]{{"Layouts/GlobalMapSectorGroup/{0}", "the place on the global map"}};
constexpr NeededFile kFilesOfRooms[]{
    {"Sceneries/HubTower{0}", "the door to the tower"},
    {"Sceneries/Result/VictoryTower{0}", "the place after a victory"},
    {"Sceneries/Result/DefeatTower{0}", "the place after a defeat"},
};
constexpr NeededFile kFilesOfSpeaker[]{
    {"Sceneries/Faces/{0}Idle", "the face"},
    {"Sceneries/Faces/{0}Speaking", "the moving mouth"},
};
constexpr NeededFile kFilesOfMovedSpeaker[]{{"Sceneries/Faces/{0}Moved", "the moved face"}};

template <class Name> void RequireFiles(std::span<const NeededFile> files, const Name& name,
                                        const std::function<void(const std::string& problem)>& report) {
    for (const NeededFile& file : files) {
        const std::string needed = Format(file.name, name) + ".json";
        if (!std::filesystem::exists(GameFile("Content") / needed))
            report(Format("{0} needs Content/{1}, {2}", name, needed, file.what));
    }
}

void CheckSectors(StaticDataFiles& data, Mistakes& mistakes) {
    const MapStaticData& map = data.Get<MapStaticData>();
    for (int i = 0; i < map.sectors.Size(); ++i) {
        const MapSectorType sector = map.sectors[i].mapSectorType;
        const std::string path = Format("sectors/{0}", i);
        RequireFiles(kFilesOfSector, sector, [&](const auto& what) { mistakes.AddIn<MapStaticData>(path, what); });
        if (!data.Find<MapSectorNarrativesStaticData>(Text(ToName(sector))))
            mistakes.AddIn<MapStaticData>(
                path, Format("{0} needs a row in MapSectorNarrativesStaticData.json, which may be empty", sector));
        if (std::ranges::none_of(map.groups, [&](const auto& group) { return group.sectorTypes.Contains(sector); }))
            mistakes.AddIn<MapStaticData>(path, Format("{0} stands in none of the groups", sector));
    }
    const std::vector<JsonPlace> placesOnMap = ReadJsonPlaces(ReadGameFile("Content/Layouts/GlobalMapSectors.json"));
    for (int i = 0; i < map.groups.Size(); ++i) {
        const std::string group = ToName(map.groups[i].groupType), path = Format("groups/{0}", i);
        RequireFiles(kFilesOfGroup, group, [&](const auto& what) { mistakes.AddIn<MapStaticData>(path, what); });
        if (!HasItem(placesOnMap, group, &JsonPlace::text))
            mistakes.AddIn<MapStaticData>(path,
                                          Format("{0} needs a place in Content/Layouts/GlobalMapSectors.json", group));
    }
}

void CheckTowers(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    const Language english = ReadLanguage("en");
    for (const TowerConfig& tower : config.towerConfig) {
        const Text id = tower.towerId.AsText();
        if (!data.Find<TowerEnvironmentStaticData>(id))
            mistakes.Add("TowerConfig", id,
                         "the tower needs a row in Data/TowerEnvironmentStaticData.json, with rooms and music");
        const std::string name = GetTowerNameLocalizedKey(tower.towerId).String();
        if (!english.translations.Contains(Text(name)))
            mistakes.Add("TowerConfig", id, Format("the tower needs a name in Content/Texts, with the key {0}", name));
        RequireFiles(kFilesOfRooms, tower.roomsSource,
                     [&](const auto& what) { mistakes.Add("TowerConfig", id, what); });
    }
}

void CheckSpeakers(StaticDataFiles& data, Mistakes& mistakes) {
    for (const auto& [name, speaker] : data.All<CharacterStaticData>())
        RequireFiles(kFilesOfSpeaker, speaker.character, [&](const auto& what) {
            mistakes.AddIn<CharacterStaticData>(name.String() + "/character", what);
        });
}

// Lessons can show their speakers moved: {"say": "lesson_thanks", "speaker": "Hamster", "face": "moved"}.
void CheckMovedSpeakers(StaticDataFiles& data, Mistakes& mistakes) {
    for (const ContentFile& lesson : FilesIn("Tutorials")) {
        const std::vector<JsonPlace> places = ReadJsonPlaces(ReadGameFile(lesson.Path()));
        CheckPlaces(lesson.Path(), places, mistakes.all, [&](const JsonPlace& place) {
            if (place.name != "face" || place.text != "moved") return;
            const std::string step = place.path.substr(0, place.path.size() - place.name.size());
            const auto speaker = std::ranges::find(places, step + "speaker", &JsonPlace::path);
            const auto* const look =
                data.Find<CharacterStaticData>(speaker == places.end() ? "Bernard" : speaker->text);
            if (look)
                RequireFiles(kFilesOfMovedSpeaker, look->character,
                             [](const auto& what) { throw std::invalid_argument(what); });
        });
    }
}

// The game shows each price and reward with the picture of its currency.
void CheckCurrencies(const GameConfigBase& tables, StaticDataFiles& data, Mistakes& mistakes) {
    std::set<CurrenciesType> shown{CurrenciesType::None};
    for (const auto& [name, look] : data.All<StandaloneCurrencyStaticData>())
        if (look.isShown) shown.insert(look.type);
    VisitRows(tables, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        WalkRecords(entry.record(), row, [&](const FoundRecord& found) {
            const auto* const reward = dynamic_cast<const CurrencyReward*>(found.polymorphic);
            const auto* const price = dynamic_cast<const CurrencyMetaResource*>(found.polymorphic);
            const CurrenciesType type = reward ? reward->type : price ? price->type : CurrenciesType::None;
            const bool isFree = price && type == CurrenciesType::Free; // the button says so in words
            if (!shown.contains(type) && !isFree)
                mistakes.Add(entry.name, Text(key),
                             Format("{0} needs a row with isShown in Data/StandaloneCurrencyStaticData.json", type), {},
                             ToName(type));
            if (const auto* const money = dynamic_cast<const LiveOpsIapPriceConfig*>(found.polymorphic))
                mistakes.Add(entry.name, Text(key), "players can't pay this price with money, only with a currency", {},
                             money->productId.View());
        });
    });
}

// "TournamentFeatureUnlockReward" is shown by the row of that name.
void CheckUnlocks(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    VisitRows(config, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        WalkRecords(entry.record(), row, [&](const FoundRecord& found) {
            if (found.table.name.ends_with("FeatureUnlockReward") &&
                !data.Find<UnlockStaticData>(Text(found.table.name)))
                mistakes.Add(entry.name, Text(key),
                             Format("the reward needs a row {0} in Data/UnlockStaticData.json", found.table.name));
        });
    });
}

// Players could never unlock a feature that no level of the trophy road brings.
void CheckFeaturesOnTrophyRoad(const SharedGameConfig& config, Mistakes& mistakes) {
    constexpr std::array kFeatures{"Artifacts",  "BossFight",  "IdleIncome", "ProcessingPlant",
                                   "SeasonPass", "Tournament", "Tower"};
    std::set<std::string> brought;
    for (const TrophyRoadLevelConfig& level : config.trophyRoadLevels)
        WalkRecords(TableOf<TrophyRoadLevelConfig>(), &level,
                    [&](const FoundRecord& found) { brought.insert(found.table.name); });
    for (const std::string feature : kFeatures)
        if (!brought.contains(feature + "FeatureUnlockReward"))
            mistakes.Note("TrophyRoadLevels", "",
                          Format("no level of the trophy road has the reward 1 Feature/{0}, so new players never get "
                                 "this feature",
                                 feature));
}

void CheckNamesOfOffers(const SharedGameConfig& config, Mistakes& mistakes) {
    const Language english = ReadLanguage("en");
    for (const ShopOfferInfo& offer : config.offers)
        if (!english.translations.Contains(offer.displayName))
            mistakes.Add("Offers", offer.offerId.AsText(), Format("there is no text {0}", offer.displayName),
                         "DisplayName");
}

// Checks all kinds of tasks that a table may contain.
void CheckTextsOfTasks(Mistakes& mistakes) {
    const Language english = ReadLanguage("en");
    const auto require = [&](const std::string& name) {
        const std::string key = ToLower("feature_task_" + name);
        if (!english.translations.Contains(Text(key)))
            mistakes.all.push_back(Format("Content/Texts/Tasks.csv: there is no text {0}", key));
    };
    for (const TaskType task : ValuesOf<TaskType>()) require(ToName(task));
    for (int i = 0; i < kTaskModifierKinds; ++i) {
        const TaskModifierRule& rule = RuleOf(static_cast<TaskModifierKind>(i));
        for (const EnumNames::Entry& entry : rule.names().entries)
            if (!rule.hasAny || entry.value != 0) require(Format("{0}_{1}", rule.keyword, entry.name));
    }
}

std::string NameOfLook(const Text& asset) { // "EventBundleStaticData/conveyor"
    return asset.String().substr(asset.View().find('/') + 1);
}

// Checks the members of an event's look that its screens show.
void CheckLook(const Text& asset, StaticDataFiles& data, bool isConveyor, Mistakes& mistakes) {
    const std::string name = NameOfLook(asset);
    const auto* const look = data.Find<EventBundleStaticData>(Text(name));
    if (!look) return; // reported with the row of the event
    const auto require = [&](const auto& part, const char* member) {
        if (part.IsEmpty())
            mistakes.AddIn<EventBundleStaticData>(name, Format("the event needs a value for {0}", member));
    };
    require(look->scenery, "scenery");
    require(look->icon, "icon");
    if (!isConveyor) return require(look->landmark, "landmark");
    require(look->generalCard, "generalCard");
    require(look->featuredCard, "featuredCard");
}

void CheckLooksOfEvents(const ServerGameConfig& events, StaticDataFiles& data, Mistakes& mistakes) {
    const auto requireLook = [&](const char* table, const auto& event, const Text& look, const char* column) {
        if (look.IsEmpty())
            mistakes.Add(table, event.templateId.AsText(), "players don't see an event without a look", column);
    };
    const auto check = [&](const char* table, const auto& templates) {
        for (const auto& event : templates) {
            requireLook(table, event, event.content->bundleAssetKey, "BundleAssetKey");
            CheckLook(event.content->bundleAssetKey, data, false, mistakes);
        }
    };
    check("SeasonPassTemplates", events.seasonPassTemplates);
    check("TLEChestsTemplates", events.tleChestsTemplates);
    check("DayByDayTemplates", events.dayByDayTemplates);
    check("BossFightTemplates", events.bossFightTemplates);
    for (const auto& season : events.seasonPassTemplates) {
        const std::string name = NameOfLook(season.content->bundleAssetKey);
        const auto* const look = data.Find<EventBundleStaticData>(Text(name));
        if (look && look->wagon.IsNull())
            mistakes.NoteIn<EventBundleStaticData>(name,
                                                   "no wagon, so the train shows the landmark, which is too large");
        if (look && look->chapterSceneries.Size() < season.content->chapters.Size())
            mistakes.NoteIn<EventBundleStaticData>(name, "there are fewer chapterSceneries than chapters");
        for (const auto& [language, words] : season.content->eventName.localizations)
            if (constexpr int kMaxNameLength = 20; CountLetters(words.View()) > kMaxNameLength)
                mistakes.Note("SeasonPassTemplates", season.templateId.AsText(),
                              Format("'{0}' is too long to be read in the workshop", words), "EventName");
    }
    for (const auto& chain : events.rollingOffersTemplates) {
        requireLook("RollingOffersTemplates", chain, chain.content->staticDataAssetKey, "StaticDataAssetKey");
        CheckLook(chain.content->staticDataAssetKey, data, true, mistakes);
    }
}

// Players buy tickets in a pop-up, which shows only offers with NotEnoughResource.
void CheckTicketsOfBosses(const SharedGameConfig& config, const ServerGameConfig& events, Mistakes& mistakes) {
    std::vector<std::string> bosses;
    for (const auto& boss : events.bossFightTemplates) bosses.push_back(boss.content->eventMatchingKey.String());
    const auto findTickets = [&](const char* table, const Text& row, const List<Poly<PlayerReward>>& rewards) {
        std::set<std::string> keys;
        for (const Poly<PlayerReward>& reward : rewards)
            if (const auto* const tickets = reward.As<BossFightTicketRewardContainer>()) {
                const Text key = tickets->ticketReward->eventMatchingKey.AsText();
                mistakes.RequireKnown(table, row, "boss for the ticket", key, bosses);
                keys.insert(key.String());
            }
        return keys;
    };
    for (const auto& conveyor : events.rollingOffersTemplates)
        for (const auto& offer : conveyor.content->offers)
            findTickets("RollingOffersTemplates", conveyor.templateId.AsText(), offer->rewards);
    std::set<std::string> sold; // to players without tickets
    for (const ShopOfferInfo& offer : config.offers) {
        const std::set<std::string> tickets = findTickets("Offers", offer.offerId.AsText(), offer.rewards);
        const auto* const missing = offer.notEnoughResource.As<BossFightTicketMetaResource>();
        if (tickets.empty() || !missing) continue;
        const std::string key = missing->eventMatchingKey.String();
        if (tickets.contains(key))
            sold.insert(key);
        else
            mistakes.Add("Offers", offer.offerId.AsText(),
                         "the offer contains other tickets, so players without tickets don't see it",
                         "NotEnoughResource");
    }
    for (const auto& boss : events.bossFightTemplates) {
        const std::string key = boss.content->eventMatchingKey.String();
        if (!sold.contains(key))
            mistakes.Add("BossFightTemplates", boss.templateId.AsText(),
                         Format("no offer sells the tickets of this boss, BossFightTicket/{0}: an offer must name them "
                                "in Rewards and in NotEnoughResource",
                                key),
                         "EventMatchingKey");
    }
}

} // namespace

void FindMissingContent(const SharedGameConfig& config, const ServerGameConfig& events, StaticDataFiles& data,
                        Mistakes& mistakes) {
    CheckLooksOfEvents(events, data, mistakes);
    CheckTicketsOfBosses(config, events, mistakes);
    CheckSectors(data, mistakes);
    CheckTowers(config, data, mistakes);
    CheckSpeakers(data, mistakes);
    CheckMovedSpeakers(data, mistakes);
    CheckCurrencies(config, data, mistakes);
    CheckCurrencies(events, data, mistakes);
    CheckUnlocks(config, data, mistakes);
    CheckFeaturesOnTrophyRoad(config, mistakes);
    CheckNamesOfOffers(config, mistakes);
    CheckTextsOfTasks(mistakes);
}

} // namespace vettle
