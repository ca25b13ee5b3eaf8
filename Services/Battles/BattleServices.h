#pragma once

namespace vettle {

class TournamentService;
struct IBossFightService;
struct IGameFactory;
struct ITowerService;

// What a battle scene needs of the features that lead there. Each enters its service when the game has that feature.
struct BattleServices {
    IGameFactory* gameFactory = nullptr;
    TournamentService* tournament = nullptr;
    ITowerService* towers = nullptr;
    IBossFightService* bossFight = nullptr;
};

} // namespace vettle
