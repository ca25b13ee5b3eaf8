#include "Tests/Platform/Model/SmallGame.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;
using namespace testing;
using Phase = LiveOpsEventPhase;

struct GoldChanged {
    int gold;
};

// Records messages. It can answer the first one by running another rule.
struct Listener : MessageReceiver, LogReceiver {
    std::vector<std::string> received;
    std::function<void()> onGold = [] {};

    void Receive(std::type_index type, const void* message) override {
        if (type != typeid(GoldChanged)) return;
        received.push_back(Format("gold {0}", static_cast<const GoldChanged*>(message)->gold));
        std::exchange(onGold, [] {})();
    }
    void Receive(ModelLogLevel, std::string_view text) override { received.emplace_back(text); }
};

struct PlayerModelTest : Test {
    PlayerModelTest() {
        player.Messages().ConnectTo(&listener);
        player.Log().ConnectTo(&listener);
    }
    Listener listener;
    SmallPlayer player;
};

TEST_F(PlayerModelTest, TimeAdvancesWithTicks) {
    player.StartClock(EpochTime(1000));
    for (int i = 0; i < 4; ++i) player.Tick();
    EXPECT_EQ(player.Now(), EpochTime(2333));
}

TEST_F(PlayerModelTest, MessagesAreDeliveredAfterTheRule) {
    player.Publish(GoldChanged{1});
    EXPECT_THAT(listener.received, ElementsAre("gold 1")) << "at once if no reference is held";
    listener.onGold = [&] { // the messages of this rule arrive before those that still wait
        player.Messages().Hold();
        player.Publish(GoldChanged{20});
        player.Messages().Deliver();
    };
    player.Messages().Hold();
    player.Publish(GoldChanged{2});
    player.Publish(GoldChanged{3});
    EXPECT_EQ(listener.received.size(), 1u);
    player.Messages().Deliver();
    EXPECT_THAT(listener.received, ElementsAre("gold 1", "gold 2", "gold 20", "gold 3"));
}

TEST_F(PlayerModelTest, CopyHasNoListeners) {
    SmallPlayer copy = player;
    copy.Publish(GoldChanged{1});
    copy.Log().Warning("nobody hears this");
    EXPECT_THAT(listener.received, IsEmpty());
}

TEST_F(PlayerModelTest, LogTextsAllowNamedAndNumberedPlaceholders) {
    player.Log().Warning("{OfferId} of {GroupId} is gone", "gems", "daily");
    player.Log().Debug("{1} before {0}", 1, 2);
    EXPECT_THAT(listener.received, ElementsAre("gems of daily is gone", "2 before 1"));
}

struct RecordedEvent : PlayerLiveOpsEventModel {
    std::vector<std::string>* received = nullptr;
    void OnPhaseChanged(PlayerModelBase&, Phase old, Phases skipped, Phase now) override {
        EXPECT_EQ(phase, now) << "the event is in its new phase already";
        received->push_back(Format("{0}, {1} skipped, {2}", old, skipped.size(), now));
    }
    void OnParamsUpdated(PlayerModelBase&, const LiveOpsEventInfo& old, const LiveOpsEventInfo& now) override {
        received->push_back(Format("edited in {0}, now {1}", old.phase, now.phase));
    }
};

LiveOpsEventInfo Event(std::initializer_list<std::pair<Phase, EpochTime>> starts) {
    LiveOpsEventScheduleInfo schedule;
    schedule.phaseStartTimes = starts;
    return {{1, 1}, schedule, {}, Phase::None};
}

TEST_F(PlayerModelTest, EventsChangeTheirPhaseOnSchedule) {
    const LiveOpsEventInfo week = Event({{Phase::Preview, EpochTime(1000)},
                                         {Phase::NormalActive, EpochTime(2000)},
                                         {Phase::EndingSoon, EpochTime(3000)},
                                         {Phase::Concluded, EpochTime(4000)}});
    RecordedEvent event;
    event.received = &listener.received;
    player.AddEvent(week, event);
    player.Pass(2s);
    player.Tick();
    player.Tick();
    EXPECT_THAT(listener.received, ElementsAre("NotStartedYet, 1 skipped, NormalActive"));

    listener.received.clear();
    player.UpdateEvent(Event({{Phase::NormalActive, EpochTime(0)}, {Phase::Concluded, EpochTime(2500)}}));
    player.Pass(10s);
    player.Tick();
    EXPECT_THAT(listener.received,
                ElementsAre("NormalActive, 0 skipped, Concluded", "edited in NormalActive, now Concluded"));
}

TEST_F(PlayerModelTest, EventWithoutAScheduleIsActiveAtOnce) {
    RecordedEvent event;
    event.received = &listener.received;
    player.AddEvent({{2, 2}, {}, {}, Phase::None}, event);
    EXPECT_THAT(listener.received, ElementsAre("NotStartedYet, 0 skipped, NormalActive"));
}

} // namespace vettle
