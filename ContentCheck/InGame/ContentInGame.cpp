#include "ContentCheck/InGame/ContentInGame.h"

#include "App/GameHost.h"
#include "ContentCheck/ContentCheck.h"
#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/ContentWords.h"
#include "ContentCheck/InGame/Owner.h"
#include "ContentCheck/InGame/UnseenRows.h"
#include "ContentCheck/Mistakes.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/UI/LayoutCheck.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Engine/UI/VideoPlayer.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Letters.h"
#include "Reserve/WidgetsInReserve.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Server/OperationsPlan.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

// Finds the view that the layout arranges. The layout has the name of the view's class or of its template.
std::optional<NodeKind> FindView(const std::string& layout, Catalogue& catalogue) {
    std::vector<NodeKind> kinds = NodeKind::All();
    std::ranges::copy(WidgetsInReserve(), std::back_inserter(kinds));
    const auto own = std::ranges::find(kinds, layout, &NodeKind::name);
    if (own != kinds.end()) return *own;
    if (!catalogue.Has(layout, typeid(Node))) return std::nullopt;
    const auto reference = catalogue.LoadNow<Node>(layout);
    return dynamic_cast<const NodeTemplate&>(*reference.Load()->asset).Kind();
}

// Logs files that can't be loaded.
void LoadAll(Catalogue& catalogue) {
    const std::vector<std::string> keys = catalogue.Keys();
    for (const ContentFile& file : FilesIn("Data")) {
        if (file.name == "EnemyStaticData") continue; // each enemy is an asset of its own; the levels have loaded them
        if (std::ranges::binary_search(keys, file.name))
            catalogue.LoadNow<LoadedAsset>(file.name);
        else
            LogError(file.Path() + ": the game reads no file of this name");
    }
    for (const std::string& key : keys) // includes lessons whose file is missing
        if (key.starts_with("Tutorials/")) catalogue.LoadNow<LoadedAsset>(key);
    const auto sounds = nlohmann::json::parse(ReadGameFolder("Content/Sounds"));
    for (const char* kind : {"sounds", "music"})
        for (const auto& [name, score] : sounds.at(kind).items()) catalogue.LoadNow<LoadedAsset>("Sounds/" + name);
}

// Compares a minimum with its maximum, such as "DamageMinPercent" and "DamageMaxPercent" of one record.
void CheckRanges(const std::vector<JsonPlace>& places,
                 const std::function<void(const JsonPlace&, const std::string&)>& report) {
    std::map<std::string, double> numbers;
    for (const JsonPlace& place : places)
        if (place.name.find("Max") != place.name.npos && !place.text.empty() && IsDigit(place.text[0]))
            numbers[place.path] = std::strtod(place.text.c_str(), nullptr);
    for (const JsonPlace& place : places) {
        const std::size_t at = place.path.rfind("Min");
        if (at == place.path.npos || place.path.find('/', at) != place.path.npos) continue;
        const auto maximum = numbers.find(std::string(place.path).replace(at, 3, "Max"));
        if (maximum != numbers.end() && std::strtod(place.text.c_str(), nullptr) > maximum->second)
            report(place, Format("{0} is more than the maximum {1}", place.text, maximum->second));
    }
}

std::vector<std::string> MovementsOfRobots() {
    std::vector<std::string> names;
    for (const ContentFile& file : FilesIn("Animations"))
        for (const JsonPlace& place : ReadJsonPlaces(ReadGameFile(file.Path())))
            if (place.name == "name" && place.path.starts_with("skeletons/")) names.push_back(place.text);
    return names;
}

// Checks the numbers of each row, and the names of its assets and pictures.
void CheckRows(const GameConfigBase& config, const ContentWords& words, const std::vector<std::string>& known,
               Mistakes& mistakes) {
    std::vector<std::string> movements = MovementsOfRobots();
    movements.emplace_back("Idle"); // every robot has this movement
    const auto check = [&](const JsonPlace& place) {
        const auto isIn = [&](const char* name) { return place.path.find(name) != place.path.npos; };
        CheckNumber(place);
        if (!place.isText || place.text.empty()) return;
        if (isIn("EntryIcon")) words.CheckPicture(place.text);
        if (place.path == "Animation") Require(place.text, movements, "movement in Content/Animations");
        if (isIn("AssetKey") || isIn("AddressableKey") || isIn("AddressablePath"))
            RequireAmong(place.text, known, "asset");
    };
    VisitRows(config, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        const std::vector<JsonPlace> places = ReadJsonPlaces(WriteJson(entry.record(), row));
        CheckRanges(places, [&](const JsonPlace& place, const std::string& what) {
            mistakes.Add(entry.name, Text(key), what, place.path, place.text);
        });
        for (const JsonPlace& place : places) {
            try {
                check(place);
            } catch (const std::exception& problem) {
                mistakes.Add(entry.name, Text(key), problem.what(), place.path, place.text);
            }
        }
    });
}

bool IsScenery(const ContentFile& file, std::string_view name) {
    if (name == "place") return true; // the place of a fund or a dialogue
    return file.name == "EventBundleStaticData" &&
           (name == "scenery" || name == "landmark" || name == "wagon" || name == "chapterSceneries");
}

// True for paths such as "sounds/ClickBack/0/name", "strike/executeSound/0/name", "sectors/0/music/name" and
// "groups/2/nightMusic/name".
bool IsSound(std::string_view path) {
    return path.starts_with("sounds/") || path.find("Sound") != path.npos || path.find("usic") != path.npos ||
           path.ends_with("/ambience/name") || path.ends_with("/execute/name");
}

// True for texts such as "Effect/HitMetal", "PopUp/Damage", "Battleground/Arena" and "Events/Wheel".
bool IsTemplateName(const JsonPlace& place) {
    return place.text.find('/') != place.text.npos && place.text.find(' ') == place.text.npos && place.name != "file" &&
           place.name != "idleAnimation";
}

// Checks the templates, films, sounds and places that Content/Data names.
void CheckTemplates(const std::vector<std::string>& known, std::vector<std::string>& problems) {
    const std::vector<std::string> movements = MovementsOfRobots();
    std::vector<std::string> places;
    for (const ContentFile& file : FilesIn("Sceneries")) places.push_back(file.name);
    for (const ContentFile& file : FilesIn("Data"))
        CheckPlaces(file.Path(), problems, [&](const JsonPlace& place) {
            if (!place.isText || place.text.empty()) return;
            if (place.name == "file") (void)GameFile(place.text);
            if (place.name == "card" || place.name.ends_with("Reference")) RequireAmong(place.text, known, "template");
            if (place.name == "clip") Require(place.text, known, "film");
            if (place.name == "sound" || (place.name == "name" && IsSound(place.path)))
                Require("Sounds/" + place.text, known, "sound");
            if (place.name == "animationName") Require(place.text, movements, "movement in Content/Animations");
            if (IsScenery(file, place.name)) Require(place.text, places, "scenery");
            if (file.name == "TrophyRoadScrollItemData" && place.name == "background")
                Require("Landmarks/" + place.text, places, "scenery");
            if (IsTemplateName(place) && !HasItem(places, place.text)) RequireAmong(place.text, known, "template");
        });
}

// Adds the names on the path, without list indexes.
void AddNames(const std::string& path, std::set<std::string>& names) {
    std::istringstream parts(path);
    for (std::string name; std::getline(parts, name, '/');)
        if (!name.empty() && !IsDigit(name[0])) names.insert(name);
}

void RequireParts(const std::string& path, const std::vector<std::string>& known) {
    std::set<std::string> names;
    AddNames(path, names);
    for (const std::string& name : names) RequireAmong(name, known, "part");
}

// A timeline can't move a part that no view has.
void CheckPartsOfAnimations(std::vector<std::string>& problems) {
    std::set<std::string> names = LayoutCheck::GetPartNames();
    for (const ContentFile& file : FilesIn("Layouts"))
        for (const JsonPlace& place : ReadJsonPlaces(ReadGameFile(file.Path()))) AddNames(place.path, names);
    const std::vector<std::string> known(names.begin(), names.end());
    for (const ContentFile& file : FilesIn("Animations"))
        CheckPlaces(file.Path(), problems, [&](const JsonPlace& place) {
            const bool isRow = place.path.starts_with("timelines/") || place.path.find("/moves/") != place.path.npos;
            if (place.isText && isRow && place.path.ends_with("/2")) RequireParts(place.text, known);
        });
}

// A new player could not go on if a lesson waits for a target that no screen has.
void CheckTargetsOfLessons(const SharedGameConfig& config, std::vector<std::string>& problems) {
    std::set<std::string> names = LayoutCheck::GetPartNames();
    names.insert({"GameHubEntryCardItem", "blueprint", "EnemyRobot_0", "EnemyRobot_1", "EnemyRobot_2", "PlayerRobot_0",
                  "PlayerRobot_1", "PlayerRobot_2"}); // created by code
    for (const ContentFile& sector : FilesIn("Layouts/MapEpisode")) names.insert(sector.name);
    for (const AbilityConfig& ability : config.abilitiesConfig) names.insert(ability.abilityId.String());
    const std::vector<std::string> known(names.begin(), names.end());
    for (const ContentFile& file : FilesIn("Tutorials"))
        CheckPlaces(file.Path(), problems, [&](const JsonPlace& place) {
            if (place.name != "tap" && place.name != "of" && place.name != "targetObjectName") return;
            RequireParts(place.text, known);
            if (!LayoutCheck::HasElement(place.text)) throw std::invalid_argument("the list has fewer elements");
        });
}

// Leaves out classes that the code arranges: tooltips, and views with a layout for each of their kinds.
void FindMissingLayouts(std::vector<std::string>& notes) {
    constexpr std::array kArranged{"ArtifactSetBonusLevelView",
                                   "Battleground",
                                   "BossFightArenaEffectHint",
                                   "EnemyFigure",
                                   "ItemsSortingRow",
                                   "OfferPopUp",
                                   "PreloadedUITooltip",
                                   "RankUpAbility",
                                   "RewardChanceList",
                                   "RobotElementsTooltip",
                                   "ScrollView",
                                   "TextPopUp",
                                   "TowerRoom",
                                   "UIAbilityTooltip",
                                   "UIPowerSynergyTooltip"};
    for (const std::string& view : LayoutCheck::FindViewsWithoutLayout())
        if (!HasItem(kArranged, view))
            notes.push_back(Format(
                "Content/Layouts/{0}.json is missing, so the parts of the view stand one after the other", view));
}

void CheckFilms(Catalogue& catalogue, std::vector<std::string>& problems) {
    for (const std::string& key : catalogue.Keys()) {
        if (!key.starts_with("Videos/")) continue;
        const AssetReference<VideoClip> clip = catalogue.LoadNow<VideoClip>(key);
        if (clip && clip->film && AnimationLibrary::Current().FindTimeline(clip->film->timeline)->empty())
            problems.push_back(Format("Content/Animations/Story.json: no timeline {0} for the film of this name",
                                      clip->film->timeline));
    }
}

// Logs an ability of the wrong kind.
void FormatPassiveAbilities(const SharedGameConfig& config, Catalogue& catalogue) {
    for (const PassiveAbilityConfig& ability : config.passiveAbilitiesConfig)
        if (const auto look =
                catalogue.LoadNow<PassiveAbilityStaticData>(ability.staticDataAddressableKey->value.String());
            look && ability.definition)
            look->FormatDescription("", *ability.definition, 1);
}

// Logs mistakes in layouts. Adds those that arrange no view to `unused`.
void CheckLayouts(Engine& engine, std::vector<std::string>& unused) {
    const std::vector<ContentFile> layouts = FilesIn("Layouts");
    std::set<std::string> bases{"Parts"}; // layouts on which others are based; they are checked as parts of those
    for (const ContentFile& file : layouts)
        if (const auto layout = engine.stage.layouts.Get(file.name)) bases.insert(layout->BaseName());
    for (const ContentFile& file : layouts) {
        if (const std::optional<NodeKind> view = FindView(file.name, engine.catalogue)) {
            LayoutCheck::Check(file.name, *view);
            LayoutCheck::CheckOnScreen(file.name, *view);
            LayoutCheck::CheckButtons(file.name, *view);
        } else if (!bases.contains(file.name))
            unused.push_back(file.name);
    }
}

// The game logs what it can't load or show.
void CheckStartedGame(Engine& engine, const GameConfigs& configs, ConfigValidationResult& tables,
                      ContentReport& report) {
    Mistakes mistakes(tables);
    Catalogue& catalogue = engine.catalogue;
    LoadAll(catalogue);
    Look look;
    const ContentWords words(look);
    CheckRows(*configs.shared, words, catalogue.Keys(), mistakes);
    CheckRows(*configs.server, words, catalogue.Keys(), mistakes);
    if (const PlayerModel* const player = engine.loop.services->backend.PlayerUnchecked())
        FindUnseenRows(*configs.shared, *configs.server, *player, catalogue, mistakes);
    report.Add(mistakes);
    for (const ContentFile& file : FilesIn("Sceneries")) std::make_unique<Scenery>()->Show(file.name);
    CheckTemplates(catalogue.Keys(), report.problems);
    CheckFilms(catalogue, report.problems);
    FormatPassiveAbilities(*configs.shared, catalogue);
    CheckTargetsOfLessons(*configs.shared, report.problems);
    CheckPartsOfAnimations(report.problems);
    CheckLayouts(engine, report.unused);
    FindMissingLayouts(report.notes);
}

// Puts the file before a message that only names the table: "Today's terms count for FirstIAPBonus, first_purchase".
std::string AddFileName(const std::string& text) {
    for (const ConfigEntry& entry : SharedGameConfig::AllEntries())
        if (text.find(Format(" {0}, ", entry.name)) != text.npos)
            return Format("Content/Config/{0}.csv: {1}", entry.name, text);
    return text;
}

} // namespace

void CheckInGame(const GameConfigs& configs, const std::shared_ptr<const OperationsPlan>& plan,
                 ConfigValidationResult& tables, ContentReport& report) {
    const LoadedConfig config{.shared = configs.shared,
                              .server = configs.server,
                              .baselineHash = {},
                              .patchesHash = {},
                              .experiments = {},
                              .plan = plan};
    Mistakes losses(tables);
    const bool canStart = plan && FindLosses(config, losses);
    report.Add(losses);
    GameOptions options{.loadConfig = [&] { return config; }};
    std::string remedy;
    if (const std::vector<OwnerSnapshot> owner = ReadOwnerSnapshots(); canStart && !owner.empty()) {
        options.files = owner[0].files;
        options.date = owner[0].time;
        remedy = " (if the change is intended, run vettle-config owner)";
    }
    GameHost host(options);
    Loop& loop = host.engine.loop;
    // warnings are repairs of the owner's saved game, which FindLosses has reported
    loop.log = [&](const LogEntry& entry) {
        if (entry.level >= LogLevel::Error) report.problems.push_back(AddFileName(entry.text) + remedy);
    };
    const auto hasBegun = [&] { return loop.services && loop.services->backend.PlayerUnchecked(); };
    host.RunUntil(hasBegun, std::chrono::seconds(5));
    loop.log = [&](const LogEntry& entry) {
        if (entry.level >= LogLevel::Warning) report.problems.push_back(entry.text);
    };
    CheckStartedGame(host.engine, configs, tables, report);
    loop.log = nullptr;
}

} // namespace vettle
