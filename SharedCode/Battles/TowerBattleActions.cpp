#include "SharedCode/Battles/TowerBattleActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/Towers/TowerMessages.h"

namespace vettle {

static int LastCompletedRoomIndex(const PlayerModel& player, const TowerId& tower) {
    return player.Towers().TryGetLastCompletedRoomIndex(tower).value_or(TowerSaveData::NoRoom);
}

static int RoomsCountOf(const SharedGameConfig& config, const TowerConfig& tower) {
    return config.TryGetTowerRoomsCount(tower.roomsSource).value_or(0);
}

// Null if the tower costs nothing.
static const MetaResourcePrice* FindPrice(const TowerConfig& tower) {
    const Owned<MetaResourcePrice>& price = tower.challengePrice;
    return price && price->resource && price->amount > 0 ? &*price : nullptr;
}

static std::string ToLowerCase(const TowerId& id) {
    std::string text = id.String();
    std::ranges::transform(text, text.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
    return text;
}

TowerActiveBattle::TowerActiveBattle(const PlayerModel& player, const TowerId& tower, int roomId)
    : towerConfig(player.Config().towerConfig.Find(tower)), roomId(roomId) {
    battleModeConfig = player.Config().battleModesConfig.Find(LevelModes::Tower);
}

bool TowerActiveBattle::IsStartPossible(const PlayerModel& player, const TowerId& towerId, int roomId) {
    const SharedGameConfig& config = player.Config();
    const TowerConfig* tower = config.towerConfig.Find(towerId);
    if (!tower || !config.battleModesConfig.ContainsKey(LevelModes::Tower)) return false;
    if (!config.TryGetTowerRoom(tower->roomsSource, roomId)) return false;
    const int last = LastCompletedRoomIndex(player, towerId);
    if (last >= RoomsCountOf(config, *tower) - 1 || roomId - RoomIdOffset != last + 1) return false;
    const MetaResourcePrice* price = FindPrice(*tower);
    return !price || price->IsEnough(player);
}

bool TowerActiveBattle::IsSkipPossible(const PlayerModel& player, const TowerId& towerId) {
    const TowerConfig* tower = player.Config().towerConfig.Find(towerId);
    if (!tower || !FindSkippableMode(player, LevelModes::Tower)) return false;
    return LastCompletedRoomIndex(player, towerId) + 1 >= tower->completedRoomsToEnableSkip;
}

bool TowerActiveBattle::IsStartPossible(const PlayerModel& player) const {
    return towerConfig && IsStartPossible(player, towerConfig->towerId, roomId);
}

bool TowerActiveBattle::IsSkipPossible(const PlayerModel& player) const {
    return towerConfig && IsSkipPossible(player, towerConfig->towerId);
}

bool TowerActiveBattle::TryConsumeStartPrice(PlayerModel& player) const {
    const MetaResourcePrice* price = FindPrice(*towerConfig);
    if (!price) return true;
    return price->TrySpend(
        player,
        {.source = "battle_enter", .extraInfo = "tower_" + ToLowerCase(towerConfig->towerId), .extraValue = roomId});
}

Fix64 TowerActiveBattle::GetOpponentTeamPower(const SharedGameConfig& config) const {
    const ITowerRoomConfig* room = config.TryGetTowerRoom(towerConfig->roomsSource, roomId);
    return room ? room->power : 0;
}

List<Poly<PlayerReward>> TowerActiveBattle::GrantRewards(PlayerModel& player, bool isVictory) {
    List<Poly<PlayerReward>> consumed = Empty;
    const ITowerRoomConfig* room =
        towerConfig ? player.Config().TryGetTowerRoom(towerConfig->roomsSource, roomId) : nullptr;
    if (!room) {
        player.Log().Error("Impossible to grant rewards to player as room {0} config is missing!", roomId);
        return consumed;
    }
    const RewardSource source{.source = "tower", .extraInfo = ToLowerCase(towerConfig->towerId), .extraValue = roomId};
    for (const Poly<PlayerReward>& reward : isVictory ? room->victoryRewards : room->defeatRewards) {
        if (!reward) continue;
        reward->Consume(player, source);
        consumed.Add(reward);
    }
    return consumed;
}

void TowerActiveBattle::DoFinish(PlayerModel& player, bool isVictory) {
    if (isVictory && towerConfig) player.Towers().SetLastCompletedRoomIndex(towerConfig->towerId, RoomIndex());
}

static ActionOutcome CheckStart(const PlayerModel& player, const List<ModuleTemplateId>& skeletons,
                                const TowerId& tower, int roomId) {
    if (!IsSquadChoiceValid(skeletons)) return ActionResult::InvalidRobotsProvided;
    if (!player.Config().towerConfig.ContainsKey(tower)) return ActionResult::InvalidTowerId;
    if (!TowerActiveBattle::IsStartPossible(player, tower, roomId))
        return ActionResult::StartConditionsValidationFailed;
    return ActionResult::Success;
}

ActionOutcome StartTowerBattleAction::Execute(PlayerModel& player, bool commit) const {
    const ActionOutcome check = CheckStart(player, userRobotsSkeletons, towerId, roomId);
    if (check != ActionResult::Success || !commit) return check;

    TowerActiveBattle battle(player, towerId, roomId);
    if (!battle.TryStart(player, userRobotsSkeletons)) return PlatformResult::UnknownError;
    player.battleData->SetActiveBattle(std::move(battle), player.Log());
    return ActionResult::Success;
}

// The configuration of the tower may have changed since the battle began.
static ActionOutcome ValidateState(const PlayerModel& player, const TowerActiveBattle& battle) {
    const SharedGameConfig& config = player.Config();
    if (!battle.towerConfig) return ActionResult::InvalidTowerState;
    const int rooms = RoomsCountOf(config, *battle.towerConfig);
    if (rooms < 1) return ActionResult::InvalidTowerState;
    const int last = LastCompletedRoomIndex(player, battle.towerConfig->towerId);
    const bool isNextRoom = battle.RoomIndex() >= 0 && battle.RoomIndex() < rooms && battle.RoomIndex() == last + 1;
    if (!isNextRoom || !config.TryGetTowerRoom(battle.towerConfig->roomsSource, battle.roomId))
        return ActionResult::InvalidTowerRoom;
    return ActionResult::Success;
}

ActionOutcome FinishTowerBattleAction::Execute(PlayerModel& player, bool commit) const {
    auto* battle = player.battleData->activeBattle.As<TowerActiveBattle>();
    if (!battle) return ActionResult::ActiveBattleTypesMismatch;
    const ActionOutcome check = ValidateState(player, *battle);
    if (check != ActionResult::Success || !commit) return check;

    const TowerId towerId = battle->towerConfig->towerId;
    const int roomIndex = battle->RoomIndex();
    auto result = battle->TryFinish(player, isVictory);
    player.battleData->DeleteCurrentBattle();
    if (result)
        player.Publish(TowerRoomCompletedMessage{towerId, roomIndex, isVictory, std::move(result->consumedRewards)});
    return ActionResult::Success;
}

ActionOutcome SkipTowerBattleAction::Execute(PlayerModel& player, bool commit) const {
    const ActionOutcome check = CheckStart(player, userRobotsSkeletons, towerId, roomId);
    if (check != ActionResult::Success) return check;
    if (!TowerActiveBattle::IsSkipPossible(player, towerId)) return ActionResult::SkipConditionsValidationFailed;
    if (!commit) return ActionResult::Success;

    TowerActiveBattle battle(player, towerId, roomId);
    auto result = battle.TryResolveBySkip(player, userRobotsSkeletons, player.battleData->NextRoll());
    if (!result) return PlatformResult::UnknownError;
    player.Publish(
        TowerRoomCompletedMessage{towerId, battle.RoomIndex(), result->isVictory, std::move(result->consumedRewards)});
    return ActionResult::Success;
}

void TowerActiveBattle::Describe(Record<TowerActiveBattle>& record) {
    record.Base<ActiveBattleBase>().Code(1);
    record.Member(51, "TowerConfig", &TowerActiveBattle::towerConfig);
    record.Member(52, "RoomId", &TowerActiveBattle::roomId);
}

template <class Action> static void DescribeEntry(Record<Action>& record) {
    record.Member(1, "_userRobotsSkeletons", &Action::userRobotsSkeletons);
    record.Member(2, "_roomId", &Action::roomId);
    record.Member(3, "_towerId", &Action::towerId);
}

void StartTowerBattleAction::Describe(Record<StartTowerBattleAction>& record) {
    record.Code(172);
    DescribeEntry(record);
}

void FinishTowerBattleAction::Describe(Record<FinishTowerBattleAction>& record) {
    record.Code(173);
    record.Member(1, "_isVictory", &FinishTowerBattleAction::isVictory);
}

void SkipTowerBattleAction::Describe(Record<SkipTowerBattleAction>& record) {
    record.Code(175);
    DescribeEntry(record);
}

} // namespace vettle
