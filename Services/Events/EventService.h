#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// What happens on the screen and in battles. What happens to the player comes from the progression event hub.
VETTLE_ENUM(EventType, OnEnergyChange = 0, OnHpChange = 1, OnVictory = 2, OnDefeat = 3, OnRetreat = 4, OnBoxOpen = 5,
            OnStateChange = 6, OnAutobattleUpdate = 7, OnChangeTurn = 9, OnSkillUpdate = 10, OnBattleEffectUpdate = 11,
            OnInitializeHUD = 12, OnRobotLevelUp = 14, OnUpdateWorkshopRobotSorting = 15, OnSelectUnit = 16,
            OnClickedUnit = 17, OnConfirmedUnit = 18, OnStartBattle = 19, OnStartAttack = 20, OnEndAttack = 21,
            OnNextWave = 22, OnNextRound = 23, OnModuleTypeActivated = 24, OnUnitsUpdated = 25, OnSceneLoaded = 26,
            OnMainMapUpdateType = 27, OnBackToLocalMap = 28, OnDifficultyUpdated = 29, OnEnemyKilled = 30,
            OnSkillUsed = 31, OnBossKilled = 32, OnGlobalDifficultyStateChanged = 38, OnGlobalMapReady = 39,
            OnLocalMapReady = 40, BattleMovesCountUpdated = 41, WorkshopBackgroundAnimationLoaded = 42,
            OnGachaChestDrop = 43, OnTLEGachaChestDrop = 44, OnTowerRoomChanged = 45, OnClickedUnitEffectsBar = 46,
            OnClickedUnitRemove = 47);

// Named values: {{"Wave", 2}, {"MaxWave", 5}}. An event that carries a single value may name it by its own type.
class EventArguments {
public:
    struct Argument {
        Argument(const char* key, std::any value) : key(key), value(std::move(value)) {}
        Argument(EventType key, std::any value) : key(ToName(key)), value(std::move(value)) {}

        std::string key;
        std::any value;
    };

    EventArguments() = default;
    EventArguments(std::initializer_list<Argument> arguments) : _arguments(arguments) {}

    void Set(Argument argument); // in place of the one that has the key
    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    // Null when it is absent or something else.
    template <class T> const T* Find(std::string_view key) const { return std::any_cast<T>(Find(key)); }
    template <class T> T Get(std::string_view key) const {
        if (const T* value = Find<T>(key)) return *value;
        ThrowMissing(key);
    }
    template <class T> T Get(EventType key) const { return Get<T>(ToName(key)); }

private:
    const std::any* Find(std::string_view key) const;
    [[noreturn]] static void ThrowMissing(std::string_view key);

    std::vector<Argument> _arguments; // a handful at most
};

// Tells whoever listens to an event of the screen, within the call:
//     Listen<&PveHud::OnNextWave>(Services().events.On(EventType::OnNextWave));
class EventService : public Service {
public:
    using ScreenEvent = Event<const EventArguments&>;

    ScreenEvent& On(EventType type) { return _events[type]; }
    void TriggerEvent(EventType type, const EventArguments& arguments = {}) const;

private:
    std::map<EventType, ScreenEvent> _events;
};

} // namespace vettle
