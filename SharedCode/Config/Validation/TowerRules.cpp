#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {
namespace {

// A wave as it appears in the battle. Large units take several positions.
class WaveCheck {
public:
    WaveCheck(const SharedGameConfig& config, std::string room, int wave)
        : _config(config), _room(std::move(room)), _wave(wave) {}

    void Run(const List<Owned<TowerEnemy>>& enemies) {
        for (int slot = 0; slot < enemies.Size(); ++slot) {
            if (!enemies[slot]) continue;
            const NPCCharacteristics& npc = FindNpc(enemies[slot]->templateValue, slot);
            if (NamesOf(npc.size).Find(static_cast<int>(npc.size)) == nullptr)
                Fail(_room +
                     Format("NPC '{0}' has invalid Size {1}. Allowed: 1..3 ", npc.templateId,
                            static_cast<int>(npc.size)) +
                     PlaceOf(slot));
            _sizes.push_back(npc.size);
            _slots.push_back(slot);
        }
        if (!_sizes.empty()) CheckSizes();
    }

private:
    std::string PlaceOf(int slot) const { return Format("at Waves[{0}].Enemies[{1}].", _wave, slot); }
    // The text can contain the wave, as {0} counted from 1 and as {1} counted from 0.
    void Require(bool holds, std::string_view text) const {
        if (!holds) Fail(_room + Format(text, _wave + 1, _wave));
    }

    const NPCCharacteristics& FindNpc(const ConfigRef<NPCCharacteristics>& reference, int slot) const {
        if (reference.Key().IsEmpty())
            Fail(_room + Format("Wave {0} has empty NPC reference ", _wave + 1) + PlaceOf(slot));
        const NPCCharacteristics* npc = reference.Get();
        if (!npc) npc = _config.npcs.Find(NPCTemplateId(reference.Key()));
        if (!npc)
            Fail(_room + Format("Wave {0} has unknown NPC template '{1}' ", _wave + 1, reference.Key()) +
                 PlaceOf(slot));
        return *npc;
    }

    void CheckSizes() const {
        using enum NpcUnitSize;
        const int last = static_cast<int>(_slots.size()) - 1;
        Require(_slots.back() - _slots.front() == last, "Wave {0} has empty slot between units at Waves[{1}].Enemies.");
        const auto general = std::ranges::count(_sizes, General);
        const auto large = std::ranges::count(_sizes, Large);
        if (HasItem(_sizes, Boss))
            return Require(_sizes.size() == 1, "Wave {0} contains Boss(3) plus other units at Waves[{1}].Enemies.");
        if (large == 0)
            return Require(general < 4, "Wave {0} contains more than 3 General(1) units at Waves[{1}].Enemies.");
        Require(large == 1, "Wave {0} contains multiple Large(2) units at Waves[{1}].Enemies.");
        Require(general < 2, "Wave {0} contains multiple General(1) units with a Large(2) at Waves[{1}].Enemies.");
        Require(_sizes.back() == Large, "Wave {0} has invalid order for General(1)+Large(2). Allowed order is "
                                        "General(1) first, then Large(2), at Waves[{1}].Enemies.");
    }

    const SharedGameConfig& _config;
    std::string _room; // the start of each message
    int _wave;
    std::vector<NpcUnitSize> _sizes; // of the units, without the empty slots
    std::vector<int> _slots;
};

void CheckRewards(const List<Poly<PlayerReward>>& rewards, const char* field, int room, std::string_view sheet) {
    const auto refuseTickets = [&](const CurrencyReward* currency, const std::string& path) {
        if (currency && currency->type == CurrenciesType::TournamentTicket)
            Fail(Format("Tower room {0} in {1}: {2} contains Currency/{3}. ", room, sheet, path, currency->type) +
                 "TournamentCup rewards are not allowed for Tower.");
    };
    for (int i = 0; i < rewards.Size(); ++i) {
        if (!rewards[i]) Fail("Tower room {0} in {1} contains null reward", room, sheet);
        const std::string path = Format("{0}[{1}]", field, i);
        if (IsBlueprint(*rewards[i]))
            Fail(Format("Tower room {0} in {1}: {2} contains {3}. ", room, sheet, path, GetKindName(*rewards[i])) +
                 "Blueprint rewards are not allowed for Tower.");
        refuseTickets(rewards[i].As<CurrencyReward>(), path);
        const auto* once = rewards[i].As<OneTimeReward>();
        if (once && once->reward) refuseTickets(&*once->reward, path + ".Reward");
    }
}

void CheckRoom(const SharedGameConfig& config, std::string_view sheet, const ITowerRoomConfig& room, int expectedId) {
    const int id = room.RoomIdValue();
    if (!NamesOf(room.type).Find(static_cast<int>(room.type)))
        Fail("Tower room {0} in {1} has invalid type {2}", id, sheet, room.type);
    if (id != expectedId)
        Fail(Format("Tower room ids in {0} must be sequential starting at 1. ", sheet) +
             Format("Expected RoomId {0}, got {1}", expectedId, id));
    if (room.power <= 0) Fail("Tower room with id {0} in {1} must be greater than 0", id, sheet);
    for (int i = 0; i < room.waves.Size(); ++i)
        if (room.waves[i])
            WaveCheck(config, Format("Tower room {0} in {1}: ", id, sheet), i).Run(room.waves[i]->enemies);
    CheckRewards(room.victoryRewards, "VictoryRewards", id, sheet);
    CheckRewards(room.defeatRewards, "DefeatRewards", id, sheet);
}

void CheckUnlock(const SharedGameConfig& config, const TowerConfig& tower) {
    if (!tower.unlockByTower) return;
    const TowerId& other = tower.unlockByTower->towerId;
    if (other.IsEmpty()) Fail("TowerConfig: '{0}' UnlockByTower tower id must be set.", tower.towerId);
    if (other == tower.towerId) Fail("TowerConfig: '{0}' UnlockByTower cannot reference itself.", tower.towerId);
    if (!config.towerConfig.ContainsKey(other))
        Fail("TowerConfig: '{0}' UnlockByTower tower '{1}' is missing in TowerConfig.", tower.towerId, other);
    if (tower.unlockByTower->level < 1) Fail("TowerConfig: '{0}' UnlockByTower level must be > 0.", tower.towerId);
}

} // namespace

void ValidateTowerRooms(const SharedGameConfig& config, std::string_view sheet,
                        std::vector<const ITowerRoomConfig*> rooms) {
    std::ranges::stable_sort(rooms, {}, &ITowerRoomConfig::RoomIdValue);
    int expectedId = 1;
    for (const ITowerRoomConfig* room : rooms) {
        try {
            CheckRoom(config, sheet, *room, expectedId++);
        } catch (const std::exception& error) {
            throw BrokenRule(std::to_string(room->RoomIdValue()), error.what());
        }
    }
}

void ValidateTowerConfig(const SharedGameConfig& config) {
    CheckEach(config.towerConfig, [&](const TowerConfig& tower) {
        if (tower.towerId.IsEmpty()) Fail("TowerConfig: TowerId must be set.");
        if (config.TryGetTowerRoomsCount(tower.roomsSource).value_or(0) == 0)
            Fail("TowerConfig: '{0}' references '{1}', but related room library is missing or empty.", tower.towerId,
                 tower.roomsSource);
        CheckUnlock(config, tower);
    });
}

} // namespace vettle
