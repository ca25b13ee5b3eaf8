#include "Services/Events/TowerRoomChangedEventArgs.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Hud {
    void OnNextWave(const EventArguments& arguments) {
        journal += std::to_string(arguments.Get<int>("Wave")) + (arguments.Has("IsFirstWave") ? "first " : " ");
    }
    std::string journal;
};

TEST(EventService, CallsWhoeverListensToTheType) {
    EventService events;
    Hud hud;
    events.TriggerEvent(EventType::OnNextWave);
    events.On(EventType::OnNextWave).Add<&Hud::OnNextWave>(hud);
    events.On(EventType::OnNextWave).Add<&Hud::OnNextWave>(hud);
    events.TriggerEvent(EventType::OnNextRound, {{"Round", 1}});
    events.TriggerEvent(EventType::OnNextWave, {{"Wave", 1}, {"IsFirstWave", true}});
    events.TriggerEvent(EventType::OnNextWave, {{"Wave", 2}});
    events.On(EventType::OnNextWave).RemoveAll<&Hud::OnNextWave>(hud);
    events.TriggerEvent(EventType::OnNextWave, {{"Wave", 3}});
    EXPECT_EQ(hud.journal, "1first 1first 2 2 ");
}

TEST(EventService, AnArgumentIsFoundByNameAndType) {
    EventArguments arguments{{EventType::OnAutobattleUpdate, true}, {"Index", 3}};
    EXPECT_TRUE(arguments.Get<bool>(EventType::OnAutobattleUpdate));
    EXPECT_EQ(arguments.Find<bool>("Index"), nullptr);
    EXPECT_THROW(arguments.Get<int>("ID"), std::invalid_argument);
    arguments.Set({"Index", 4}); // who raises an event often may keep its arguments
    EXPECT_EQ(arguments.Get<int>("Index"), 4);
}

TEST(TowerRoomChangedEventArgs, TravelAsArguments) {
    for (const TowerRoomChangedEventArgs& room : {TowerRoomChangedEventArgs{"Rock", 2, 7}, {"Rock", 2, 7, 1}})
        EXPECT_EQ(TowerRoomChangedEventArgs::TryFrom(room.ToArguments()), room);
    const TowerId rock = "Rock";
    EXPECT_EQ(TowerRoomChangedEventArgs::TryFrom({{"TowerId", rock}, {"RoomIndex", 2}}),
              (TowerRoomChangedEventArgs{"Rock", 2}));
    EXPECT_FALSE(TowerRoomChangedEventArgs::TryFrom({{"TowerId", rock}, {"RoomId", 7}}));
    EXPECT_FALSE(TowerRoomChangedEventArgs::TryFrom({{"TowerId", 4}, {"RoomIndex", 2}}));
}

} // namespace
} // namespace vettle
