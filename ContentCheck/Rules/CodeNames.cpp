#include "ContentCheck/Rules/CodeNames.h"

#include "ContentCheck/ContentCheck.h"
#include "ContentCheck/Rules/AnimationMistakes.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/SuggestNames.h"
#include "Services/Texts/TextFiles.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using Names = std::set<std::string>;

constexpr std::array kFolders{"Features", "Gameplay", "Services", "UI"};
std::string Read(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return std::string(std::istreambuf_iterator(stream), {});
}

void FindWordsInQuotes(std::string_view source, Names& words) {
    constexpr std::string_view kLetters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_/";
    for (std::size_t start = source.find('"'); start != source.npos; start = source.find('"', start + 1)) {
        const std::size_t end = source.find_first_not_of(kLetters, start + 1);
        if (end != source.npos && source[end] == '"' && end > start + 1)
            words.emplace(source.substr(start + 1, end - start - 1));
    }
}

void FindArguments(std::string_view source, std::string_view function, char end, Names& words) {
    for (std::size_t at = source.find(function); at != source.npos; at = source.find(function, at + 1))
        FindWordsInQuotes(source.substr(at, source.find(end, at) - at), words);
}

// The beginning of a key to which the code adds a word, such as "feature_dlc_text_". That word may be any of `words`,
// which are all words of the same file.
struct KeyBeginning {
    std::string beginning;
    Names words;
};

void FindKeyBeginnings(std::string_view source, std::vector<KeyBeginning>& joined) {
    Names words;
    FindWordsInQuotes(source, words);
    for (const std::string& word : words)
        if (word.ends_with('_')) joined.push_back({word, words});
}

struct WordsOfCode {
    std::vector<KeyBeginning> joined;
    Names all;
    Names timelines; // played by the code
    Names pictures;
    Names texts;
    Names boxes;
    Names colors;
    Names sounds;
    Names cues; // keys of animations for which the code waits
};

WordsOfCode ReadCode() {
    WordsOfCode words;
    const std::filesystem::path root = GameFile("Content").parent_path();
    for (const char* folder : kFolders) {
        if (!std::filesystem::exists(root / folder)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder)) {
            if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
            const std::string source = Read(entry.path());
            FindWordsInQuotes(source, words.all);
            FindArguments(source, "MotionOf(", ';', words.timelines); // a condition may choose between several names
            FindArguments(source, "LeaveFrameForNextPopup(", ')', words.timelines);
            FindArguments(source, "SpriteId(", ')', words.pictures);
            FindArguments(source, "Translate(", ')', words.texts);
            FindArguments(source, "SetBox(", ')', words.boxes);
            FindArguments(source, "GetColor(", ')', words.colors);
            FindArguments(source, "AudioContainer{", ')', words.sounds);
            FindArguments(source, "->On(", ',', words.cues);
            if (source.find("->On(") != source.npos) FindArguments(source, "std::pair(\"Play", ',', words.cues);
            FindKeyBeginnings(source, words.joined);
        }
    }
    return words;
}

// Keys contain a "_". A word that ends with "_" is only the beginning of a key.
bool MayBeKey(std::string_view word) {
    constexpr std::string_view kLetters = "abcdefghijklmnopqrstuvwxyz0123456789_I"; // "I" is for "feature_Idle_income"
    return word.find_first_not_of(kLetters) == word.npos && word.find('_') != word.npos && !word.ends_with('_');
}

bool IsBeginningOfName(const Names& names, const std::string& word) { // the code adds the rest
    const auto next = names.lower_bound(word);
    return next != names.end() && next->starts_with(word);
}

// Returns "store_" for "store_arrived".
std::string FirstWord(const std::string& key) { return key.substr(0, key.find('_') + 1); }

// Returns the first words, such as "store_", with which the code begins many keys of texts and exactly one unknown
// word. That word is most likely a misspelt key.
Names BeginningsOfTexts(const Names& words, const Language& english) {
    constexpr int kMinCount = 5;
    std::map<std::string, std::pair<int, int>> counts; // texts and other words
    for (const std::string& word : words)
        if (MayBeKey(word)) {
            auto& [texts, others] = counts[FirstWord(word)];
            ++(english.translations.Contains(Text(word)) ? texts : others);
        }
    Names beginnings;
    for (const auto& [beginning, count] : counts)
        if (count.first >= kMinCount && count.second == 1) beginnings.insert(beginning);
    return beginnings;
}

void CheckKeys(const WordsOfCode& words, const Language& english, ContentReport& report) {
    Names known;
    for (const auto& [key, text] : english.translations) known.insert(key.String());
    const auto pictures = nlohmann::json::parse(ReadGameFolder("Content/Pictures"));
    for (const auto& [name, row] : pictures.items()) known.insert(name);
    const Names beginnings = BeginningsOfTexts(words.all, english);
    for (const std::string& word : words.all) {
        if (!MayBeKey(word) || known.contains(word)) continue;
        const bool isKey = word.starts_with("common_") || word.starts_with("feature_") ||
                           (words.texts.contains(word) && word[0] != '_');
        const auto isNear = [&](const std::string& key) { return IsMisprint(word, key); };
        const bool isMisprint =
            !IsDigit(word.back()) && !IsBeginningOfName(known, word) && std::ranges::any_of(known, isNear);
        if (isKey || isMisprint || beginnings.contains(FirstWord(word)))
            (isKey || isMisprint ? report.problems : report.notes) // a note if the word is possibly not a name
                .push_back(
                    Format("the game asks for {0}, which is neither in Content/Texts nor in Content/Pictures", word) +
                    SuggestNames(word, {known.begin(), known.end()}));
    }
}

// If a beginning forms keys of texts with all words of its file except one, that word is most likely misspelt.
void CheckKeyBeginnings(const std::vector<KeyBeginning>& joined, const Language& english,
                        std::vector<std::string>& problems) {
    constexpr std::size_t kMinCount = 8;
    const auto isText = [&](const std::string& key) { return english.translations.Contains(Text(key)); };
    for (const auto& [beginning, words] : joined) {
        std::vector<std::string> texts, others;
        for (const std::string& word : words)
            if (MayBeKey(word) && !isText(word))
                (isText(beginning + word) ? texts : others).push_back(beginning + word);
        if (texts.size() >= kMinCount && others.size() == 1)
            problems.push_back(Format("the game asks for {0}, which is not in Content/Texts", others[0]));
    }
}

void CheckBoxes(const Names& asked, std::vector<std::string>& problems) {
    const auto boxes = nlohmann::json::parse(ReadGameFile("Content/Look.json"))["boxes"];
    for (const std::string& name : asked)
        if (!boxes.contains(name))
            problems.push_back(Format("Content/Look.json: no box {0}, which the game uses", name));
}

void CheckColors(const Names& asked, std::vector<std::string>& problems) {
    const auto colors = nlohmann::json::parse(ReadGameFile("Content/Look.json"))["colors"];
    for (const std::string& name : asked) {
        // the code may add "Glow" to a name, as in "waterGlow"
        const auto ends = [&](const auto& color) { return color.key().ends_with(name); };
        if (std::ranges::none_of(colors.items(), ends))
            problems.push_back(Format("Content/Look.json: no color {0}, which the game uses", name));
    }
}

void CheckSounds(const Names& heard, std::vector<std::string>& problems) {
    const auto sounds = nlohmann::json::parse(ReadGameFolder("Content/Sounds"))["sounds"];
    Names known;
    for (const auto& [name, sound] : sounds.items()) known.insert(name);
    for (const std::string& name : heard)
        if (!IsBeginningOfName(known, name))
            problems.push_back(Format("Content/Sounds: the game plays {0}, which is in none of the files", name) +
                               SuggestNames(name, {known.begin(), known.end()}));
}

void CheckTimelines(const Names& played, std::vector<std::string>& problems) {
    Names known;
    for (const auto& entry : std::filesystem::directory_iterator(GameFile("Content/Animations"))) {
        const auto file = nlohmann::json::parse(Read(entry.path()));
        if (const auto timelines = file.find("timelines"); timelines != file.end())
            for (const auto& [name, rows] : timelines->items()) known.insert(name);
    }
    // also accepts the beginning of a name, such as "Reveal", to which the code adds a rarity
    const auto isKnown = [&](const std::string& name) {
        const auto next = known.lower_bound(name);
        return next != known.end() && next->starts_with(name) &&
               (*next == name || ToLower((*next)[name.size()]) != (*next)[name.size()]);
    };
    for (const std::string& name : played)
        if (!isKnown(name))
            problems.push_back(Format("Content/Animations: the game plays {0}, which is in none of the files", name) +
                               SuggestNames(name, {known.begin(), known.end()}));
}

void CheckCues(const Names& awaited, std::vector<std::string>& problems) {
    Names keys;
    for (const auto& entry : std::filesystem::directory_iterator(GameFile("Content/Animations")))
        for (const JsonPlace& place : ReadJsonPlaces(Read(entry.path())))
            if (place.isText && place.path.find("/keys/") != place.path.npos) keys.insert(place.text);
    for (const std::string& cue : awaited)
        if (!keys.contains(cue))
            problems.push_back(Format("Content/Animations: the game waits for {0}, which is in no keys", cue));
}

void CheckPictures(const Names& shown, std::vector<std::string>& problems) {
    const auto pictures = nlohmann::json::parse(ReadGameFolder("Content/Pictures"));
    for (const std::string& name : shown)
        if (name.find('_') != name.npos && !pictures.contains(name))
            problems.push_back(Format("Content/Pictures: the game shows {0}, which is in none of the files", name));
}

// Templates such as "PopUp/Ability" have the name of their layout.
void CheckTemplates(const Names& words, std::vector<std::string>& problems) {
    const std::filesystem::path layouts = GameFile("Content/Layouts");
    for (const std::string& word : words) {
        const std::size_t slash = word.find('/');
        if (slash == word.npos || slash == 0 || word.ends_with('/')) continue;
        if (std::filesystem::is_directory(layouts / word.substr(0, slash)) &&
            !std::filesystem::exists(layouts / (word + ".json")))
            problems.push_back(Format("Content/Layouts/{0}.json is missing, but the game shows this template", word));
    }
}

// Checks names of rows, such as "EndlessChestStaticData/Season".
void CheckRows(const Names& words, std::vector<std::string>& problems) {
    for (const std::string& word : words) {
        const std::size_t slash = word.find("Data/") + 4;
        if (slash < 5) continue; // no row is named
        const std::string file = "Content/Data/" + word.substr(0, slash) + ".json", row = word.substr(slash + 1);
        if (!row.empty() && LineOf(ReadGameFile(file), row) == 0)
            problems.push_back(Format("{0}: the game asks for {1}, which has no row", file, row));
    }
}

} // namespace

void CheckNamesInCode(const Language& english, ContentReport& report) {
    const WordsOfCode words = ReadCode();
    CheckKeys(words, english, report);
    CheckKeyBeginnings(words.joined, english, report.problems);
    CheckBoxes(words.boxes, report.problems);
    CheckColors(words.colors, report.problems);
    CheckSounds(words.sounds, report.problems);
    CheckTimelines(words.timelines, report.problems);
    CheckCues(words.cues, report.problems);
    std::ranges::move(FindAnimationMistakes(words.all), std::back_inserter(report.problems));
    CheckPictures(words.pictures, report.problems);
    CheckTemplates(words.all, report.problems);
    CheckRows(words.all, report.problems);
}

} // namespace vettle
