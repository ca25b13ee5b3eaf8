// The properties of players by which the configuration defines segments of players.
#pragma once

#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

// Properties that are whole numbers and need no parameters. The values are their type codes. `kRules` defines the rest.
enum class PlainPlayerProperty {
    PlayerLevel = 4,
    MapSector = 5,
    AccountCreationDays = 8,
    AccountActiveDays = 9,
    DaysSinceLastLogin = 10,
    NewbieEventState = 12
};

template <PlainPlayerProperty property> struct PlainPlayerPropertyId final : TypedPlayerPropertyId<int> {
    std::string DisplayName() const override;
    int GetTypedValueForPlayer(const PlayerModelBase& player) const override;
    static void Describe(Record<PlainPlayerPropertyId>& record);
};
using PlayerPropertyPlayerLevel = PlainPlayerPropertyId<PlainPlayerProperty::PlayerLevel>;
using PlayerPropertyMapSector = PlainPlayerPropertyId<PlainPlayerProperty::MapSector>;
using PlayerPropertyAccountCreationDays = PlainPlayerPropertyId<PlainPlayerProperty::AccountCreationDays>;
using PlayerPropertyAccountActiveDays = PlainPlayerPropertyId<PlainPlayerProperty::AccountActiveDays>;
using PlayerPropertyDaysSinceLastLogin = PlainPlayerPropertyId<PlainPlayerProperty::DaysSinceLastLogin>;
using PlayerPropertyNewbieEventState = PlainPlayerPropertyId<PlainPlayerProperty::NewbieEventState>;

struct PlayerPropertyAccountCreatedAt final : TypedPlayerPropertyId<EpochTime> {
    std::string DisplayName() const override { return "Account creation time"; }
    EpochTime GetTypedValueForPlayer(const PlayerModelBase& player) const override;
    static void Describe(Record<PlayerPropertyAccountCreatedAt>& record);
};

struct PlayerPropertyAmountSpentIAP final : TypedPlayerPropertyId<Fix64> {
    std::string DisplayName() const override { return "Total money IAP spent"; }
    Fix64 GetTypedValueForPlayer(const PlayerModelBase& player) const override;
    static void Describe(Record<PlayerPropertyAmountSpentIAP>& record);
};

struct PlayerPropertyCurrency final : TypedPlayerPropertyId<int> {
    CurrenciesType currencyType{};

    PlayerPropertyCurrency() = default;
    explicit PlayerPropertyCurrency(CurrenciesType type) : currencyType(type) {}

    std::string DisplayName() const override { return "Player currency amount"; }
    int GetTypedValueForPlayer(const PlayerModelBase& player) const override;
    static void Describe(Record<PlayerPropertyCurrency>& record);
};

struct PlayerPropertyMapSectorMaxLevelAtDifficulty final : TypedPlayerPropertyId<int> {
    MapSectorType sectorType{};
    LevelDifficulty difficulty{};

    PlayerPropertyMapSectorMaxLevelAtDifficulty() = default;
    PlayerPropertyMapSectorMaxLevelAtDifficulty(MapSectorType sector, LevelDifficulty difficulty)
        : sectorType(sector), difficulty(difficulty) {}

    std::string DisplayName() const override { return "Player map sector level difficulty progress"; }
    int GetTypedValueForPlayer(const PlayerModelBase& player) const override; // -1 without progress
    static void Describe(Record<PlayerPropertyMapSectorMaxLevelAtDifficulty>& record);
};

struct PlayerPropertyModuleLevel final : TypedPlayerPropertyId<int> {
    ModuleTemplateId moduleId;

    PlayerPropertyModuleLevel() = default;
    explicit PlayerPropertyModuleLevel(ModuleTemplateId moduleId) : moduleId(std::move(moduleId)) {}

    std::string DisplayName() const override;
    int GetTypedValueForPlayer(const PlayerModelBase& player) const override; // -1 if the player has no such module
    static void Describe(Record<PlayerPropertyModuleLevel>& record);
};

} // namespace vettle
