#include "Services/Events/EventService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Hud {
    void OnNextWave(const EventType::OnNextWave& wave) {
        journal += std::to_string(wave.wave) + (wave.isFirstWave ? "first " : " ");
    }
    std::string journal;
};

TEST(EventService, CallsTheListenersOfTheEvent) {
    EventService events;
    Hud hud;
    events.Raise(EventType::OnNextWave{});
    events.On<EventType::OnNextWave>().Add<&Hud::OnNextWave>(hud);
    events.On<EventType::OnNextWave>().Add<&Hud::OnNextWave>(hud);
    events.Raise(EventType::OnNextRound{3});
    events.Raise(EventType::OnNextWave{.wave = 1, .isFirstWave = true});
    events.Raise(EventType::OnNextWave{.wave = 2});
    events.On<EventType::OnNextWave>().RemoveAll<&Hud::OnNextWave>(hud);
    events.Raise(EventType::OnNextWave{.wave = 3});
    EXPECT_EQ(hud.journal, "1first 1first 2 2 ");
}

} // namespace
} // namespace vettle
