#include "App/Cheats.h"

#include "App/Game.h"
#include "Platform/Model/Action.h"
#include "Platform/Records/Families.h"
#include "Platform/Records/Json.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/SuggestNames.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {
namespace {

std::vector<const RecordTable*> AllCheats() {
    std::vector<const RecordTable*> cheats;
    for (const auto& [code, coded] : FamilyOf<ClientActionRoot>().byCode)
        if (const auto action = coded->make(); dynamic_cast<const PlayerActionRoot&>(*action).IsForDevelopment())
            cheats.push_back(&coded->table());
    return cheats;
}

// Turns `Name {"amount": 3}` into `{"$type": "Name", "amount": 3}`.
std::string ToJson(const std::string& cheat) {
    const std::size_t space = std::min(cheat.find(' '), cheat.size());
    const std::string name = cheat.substr(0, space);
    std::vector<std::string> names;
    for (const RecordTable* known : AllCheats()) names.emplace_back(known->name);
    if (!HasItem(names, name)) throw std::invalid_argument("there is no cheat " + name + SuggestNames(name, names));
    const std::size_t members = cheat.find('{', space);
    const std::string rest = members == cheat.npos ? "}" : cheat.substr(members + 1);
    const bool isEmpty = rest.find_first_not_of(' ') == rest.find('}');
    return "{\"$type\": \"" + name + (isEmpty ? "\"" : "\", ") + rest;
}

} // namespace

void AwaitSession(Game& game) {
    constexpr int kMaxFrames = 600;
    for (int frame = 0; !game.backend.PlayerUnchecked(); ++frame) {
        if (frame == kMaxFrames) throw std::runtime_error("no session has begun for the cheat");
        game.engine.Frame(std::chrono::milliseconds(16));
    }
}

void RunCheat(Game& game, const std::string& cheat) {
    const std::string json = ToJson(cheat);
    AwaitSession(game);
    const auto action = FromJson<Poly<PlayerActionRoot>>(json, &game.backend.Player().Config());
    if (const ActionOutcome outcome = game.backend.ExecuteAction(action); outcome != PlatformResult::Success)
        throw std::runtime_error(Format("{0} answers {1}", cheat, outcome.Name()));
}

std::vector<std::string> ListCheats() {
    std::vector<std::string> lines;
    for (const RecordTable* cheat : AllCheats()) {
        std::string& line = lines.emplace_back(cheat->name);
        for (const MemberInfo& member : cheat->members) line += Format(" {0}", member.name);
    }
    return lines;
}

} // namespace vettle
