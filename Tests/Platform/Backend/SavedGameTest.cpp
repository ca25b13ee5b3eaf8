#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Values/PcgRandom.h"
#include "Tests/Platform/Backend/TinyGame.h"

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

namespace vettle {

using namespace std::chrono_literals;
using namespace testing;

struct SavedGameTest : SessionTest {
    std::map<std::string, std::string>& Saves() { return files.all.all; }
    std::vector<std::string> NamesWith(std::string_view part) {
        std::vector<std::string> names;
        for (const auto& [name, bytes] : Saves())
            if (name.find(part) != name.npos) names.push_back(name);
        return names;
    }
    void ChangeSave(const std::function<void(SavedGame&)>& change) {
        const std::string name = NamesWith(".save")[0];
        PlayerFile file(files, name.substr(0, name.find('.')));
        SavedGame saved = file.Load().front();
        change(saved);
        const PlayerFile::Target target = file.Next();
        files.Write(target.file, ToFileBytes(saved, target.sequence));
    }
};

TEST_F(SavedGameTest, KilledGameLosesOnlyTheLastSeconds) {
    files.isSlow = true;
    PcgRandom random(7);
    int minGold = 100;
    for (int life = 0; life < 100; ++life) {
        Open();
        ASSERT_GE(Player().gold, minGold) << "in life " << life;
        std::deque<int> recentGold(205, Player().gold); // during the last 20.5 seconds: the time of two slow writes
        for (int frames = random.NextInt(400); frames > 0; --frames) {
            Earn(random.NextInt(10));
            Pass(100ms);
            recentGold.push_back(Player().gold);
            recentGold.pop_front();
        }
        minGold = recentGold.front();
        Kill();
    }
}

TEST_F(SavedGameTest, SlowDiskDoesNotStopTheGame) {
    files.isSlow = true;
    Open();
    session->Save();
    const auto saved = Saves();
    files.isBusy = true;
    for (int frame = 0; frame < 50; ++frame) {
        Earn(1);
        Pass(100ms);
    }
    EXPECT_TRUE(Saves() == saved) << "the game has waited for a file";
    files.isBusy = false;
    Open();
    EXPECT_EQ(Player().gold, 150);
}

TEST_F(SavedGameTest, HalfChangedPlayerIsNeverSaved) {
    Open();
    Earn(10);
    session->Save();
    TinyPlayer::schema = {3, 3}; // so the server half can't restore the saved player
    Earn(50, Trick::ThrowsOnTheServer);
    Pass(2s);
    Close();
    TinyPlayer::schema = {4, 4};
    Open();
    EXPECT_EQ(Player().gold, 110);
}

TEST_F(SavedGameTest, ChangesAreSavedWithTheNextUpdate) {
    struct Case {
        const char* name;
        std::function<void()> act;
        int gold;
    };
    for (const Case& c :
         {Case{"an action", [this] { Earn(10); }, 110},
          Case{"a purchase", [this] { session->Purchase(Poly<BackendPurchaseContent>(GoldBar()), {}); }, 1100},
          Case{"an answer of the server", [this] { session->Send(Poly<BackendMessage>(GiftRequest())); }, 200}}) {
        SCOPED_TRACE(c.name);
        files.all.all.clear();
        Open();
        Pass(500ms);
        c.act();
        session->Update();
        Kill();
        Open();
        EXPECT_EQ(Player().gold, c.gold);
        Close();
    }
}

TEST_F(SavedGameTest, SavesEvery30SecondsWithoutChanges) {
    Open();
    Pass(1s);
    const auto saved = Saves();
    Pass(25s);
    EXPECT_EQ(Saves(), saved);
    Pass(5s);
    EXPECT_NE(Saves(), saved);
}

// Like the test above, but with a real disk and a process that is killed at any point of its work.
TEST_F(SavedGameTest, ProcessKilledDuringASaveKeepsThePlayer) {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / Format("vettle-kill-{0}", getpid());
    DiskFiles disk(folder);
    const auto open = [&] {
        session = std::make_unique<Session>(game, disk, clock, "device");
        session->Connect();
        session->Update();
    };
    PcgRandom random(3);
    int saved = 100;
    for (int life = 0; life < 40; ++life) {
        int pipe[2]; // the child process reports the gold that is saved
        ASSERT_EQ(::pipe(pipe), 0);
        const pid_t child = fork();
        if (child == 0) {
            open();
            while (true) {
                const int gold = Earn(1);
                session->Save();
                (void)write(pipe[1], &gold, sizeof(gold));
            }
        }
        close(pipe[1]);
        int gold = 0;
        // Waits for at least one save, then kills the process at a random moment.
        while (read(pipe[0], &gold, sizeof(gold)) == sizeof(gold)) {
            saved = std::max(saved, gold);
            std::this_thread::sleep_for(std::chrono::microseconds(random.NextInt(3000)));
            kill(child, SIGKILL);
        }
        waitpid(child, nullptr, 0);
        close(pipe[0]);
        open();
        ASSERT_GE(Player().gold, saved) << "in life " << life;
        ASSERT_LE(Player().gold, saved + 1);
        session.reset();
    }
    std::filesystem::remove_all(folder);
}

TEST_F(SavedGameTest, UsesThePreviousFileIfTheLatestIsDamaged) {
    Open();
    Earn(10);
    session->Save();
    Earn(10);
    Close();
    const std::vector<std::string> saves = NamesWith(".save");
    ASSERT_EQ(saves.size(), 2u);
    for (const std::string& damaged : saves) {
        SCOPED_TRACE(damaged);
        const auto whole = Saves();
        Saves()[damaged].resize(whole.at(damaged).size() / 2);
        Open();
        EXPECT_GE(Player().gold, 110);
        Kill();
        Saves() = whole;
    }
}

TEST_F(SavedGameTest, FindsThePlayerDespiteADamagedIndex) {
    Open();
    Earn(10);
    Close();
    const auto whole = Saves();
    for (std::size_t place = 0; place < whole.at("accounts.index").size(); ++place) {
        Saves().at("accounts.index")[place] ^= 1;
        Open();
        ASSERT_EQ(Player().gold, 110) << "after a change at " << place;
        Kill();
        Saves() = whole;
    }
}

// Whatever a changed bit in the header of the latest file means, the previous file must be used.
TEST_F(SavedGameTest, UsesThePreviousFileIfTheHeaderIsDamaged) {
    Open();
    Earn(10);
    session->Save();
    Earn(10);
    Close();
    const auto whole = Saves();
    const std::vector<std::string> saves = NamesWith(".save");
    ASSERT_EQ(saves.size(), 2u);
    for (const std::string& damaged : saves)
        for (std::size_t bit = 0; bit < 48 * 8; ++bit) {
            Saves()[damaged][bit / 8] ^= static_cast<char>(1 << bit % 8);
            Open();
            ASSERT_GE(Player().gold, 110) << damaged << ", bit " << bit;
            Kill();
            Saves() = whole;
        }
}

TEST_F(SavedGameTest, FindsThePlayerWithoutAnIndex) {
    Open();
    Earn(10);
    Close();
    for (const std::string& name : NamesWith("accounts")) Saves().erase(name);
    files.isUnreadable = true; // for example, copied from another user
    EXPECT_FALSE(Open().IsConnected());
    Close();
    files.isUnreadable = false;
    Open();
    EXPECT_EQ(Player().gold, 110);
    Close();
    Open();
    EXPECT_EQ(Player().gold, 110);
}

TEST_F(SavedGameTest, UnreadableFileDoesNotPreventReadingTheOthers) {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / Format("vettle-folder-{0}", getpid());
    Open();
    session->Save();
    Earn(10);
    Close();
    for (const std::string& blocked : {NamesWith(".save")[0], NamesWith(".save")[1], std::string("accounts.index")}) {
        SCOPED_TRACE(blocked);
        std::filesystem::remove_all(folder);
        DiskFiles disk(folder);
        for (const auto& [name, bytes] : Saves())
            if (name != blocked) disk.Write(name, bytes);
        std::filesystem::create_directory(folder / blocked);
        session = std::make_unique<Session>(game, disk, clock, "device");
        session->Connect();
        session->Update();
        EXPECT_GE(Player().gold, 100);
        Earn(1);
        session->Save();
        Close();
    }
    std::filesystem::remove_all(folder);
}

TEST_F(SavedGameTest, KeepsACopyOfADamagedPlayerAndCreatesANewOne) {
    Open();
    Earn(10);
    Close();
    for (const auto& name : NamesWith(".save")) Saves()[name][40] ^= 1;
    Open();
    EXPECT_EQ(Player().gold, 100);
    EXPECT_FALSE(NamesWith(".aside").empty());
}

// The configuration may no longer have rows that the division refers to.
TEST_F(SavedGameTest, LoadsThePlayerWithoutAnUnreadableDivision) {
    Open();
    Earn(10);
    Close();
    ChangeSave([](SavedGame& saved) { saved.division = {std::string("\x7F")}; });
    Open();
    EXPECT_EQ(Player().gold, 110);
}

// Builds before 0e8d6d23 saved the transaction together with the action that was still to grant it.
TEST_F(SavedGameTest, PendingPurchaseOfAnEarlierBuildIsGrantedOnce) {
    const Poly<BackendPurchaseContent> content{GoldBar()};
    for (const bool canBeGranted : {true, false}) {
        SCOPED_TRACE(canBeGranted ? "with the next start" : "when the store asks again");
        Saves().clear();
        Open();
        Close();
        ChangeSave([&](SavedGame& saved) {
            const auto pass = game.PassFor(Purpose::Persisted, nullptr);
            auto player = FromBytes<Poly<PlayerModelBase>>(saved.player.View(), pass);
            ApplyPurchaseAction purchase;
            purchase.transactionId = "payment";
            if (canBeGranted) purchase.content = content;
            player->pendingSynchronizedServerActions->actions.Add(Poly<PlayerActionRoot>(purchase));
            saved.player = {ToBytes(player, pass)};
            saved.purchases.Add("payment");
        });
        Open();
        EXPECT_EQ(Player().gold, canBeGranted ? 1100 : 100);
        session->Purchase(content, {}, {}, "payment");
        Pass(1s);
        EXPECT_EQ(Player().gold, 1100);
        Close();
    }
}

TEST_F(SavedGameTest, KeepsAPlayerThatOnlyAnotherBuildCanRead) {
    struct Case {
        const char* name;
        std::function<void()> change, repair;
        const char* answer;
    };
    const std::function<void()> nothing = [] {};
    SavedGame unknown;
    unknown.schemaVersion = 4;
    unknown.player = {std::string("\x7F")}; // of a class that this build does not have
    std::map<std::string, std::string> whole;
    for (const Case& c :
         {Case{"of a later version", [&] { TinyPlayer::schema = {3, 3}; }, [&] { TinyPlayer::schema = {4, 4}; },
               "failed: A later version of the game saved this player."},
          Case{"of an unknown class", [&] { Saves().at(NamesWith(".save")[0]) = ToFileBytes(unknown, 1000); },
               [&] { Saves() = whole; }, "failed: "}}) {
        SCOPED_TRACE(c.name);
        Close();
        Saves().clear();
        Open();
        Earn(10);
        Close();
        whole = Saves();
        c.change();
        const auto changed = Saves();
        events.clear();
        Open();
        EXPECT_THAT(events, ElementsAre(StartsWith(c.answer)));
        session->failedToStart.Add(
            [](const ConnectionLost& why) { EXPECT_EQ(why.reason, ConnectionLostReason::ClientVersionTooOld); });
        session->Connect();
        session->Update();
        Close();
        EXPECT_EQ(Saves(), changed);
        c.repair();
        Open();
        EXPECT_EQ(Player().gold, 110);
    }
}

TEST_F(SavedGameTest, FailedMigrationLeavesTheFileUnchanged) {
    TinyPlayer::migrate = [](TinyPlayer&) { throw std::runtime_error("no"); };
    Open();
    Close();
    TinyPlayer::schema = {4, 5};
    events.clear();
    Open();
    EXPECT_THAT(events, ElementsAre("failed: Migration of TinyPlayer from version 4 to 5 failed: no"));
    TinyPlayer::migrate = [](TinyPlayer& player) { player.gold *= 2; };
    session->Connect();
    session->Update();
    EXPECT_EQ(Player().gold, 200);
    Open();
    EXPECT_EQ(Player().gold, 200) << "it runs once";
}

TEST_F(SavedGameTest, RetriesSavingAfterAFullDisk) {
    Open();
    Close();
    Open();
    files.all.isFull = true;
    for (int i = 0; i < 15; ++i) {
        Earn(1);
        Pass(100ms);
    }
    files.all.isFull = false;
    Pass(1500ms);
    Kill();
    Open();
    EXPECT_EQ(Player().gold, 115);
}

TEST_F(SavedGameTest, EndsTheSessionIfSavingKeepsFailing) {
    Open();
    Earn(10);
    session->Save();
    events.clear();
    files.all.isFull = true;
    Earn(5);
    Pass(10s);
    EXPECT_THAT(events, ElementsAre("lost: This device can't save the game. Is it full?"));
    session->Connect();
    session->Update();
    EXPECT_THAT(events.back(), StartsWith("failed: "));
    files.all.isFull = false;
    session->Connect();
    session->Update();
    EXPECT_EQ(Player().gold, 115) << "the game has not ended, so nothing is lost";
    EXPECT_EQ(Player().stats->totalLogins, 2) << "the refused start is no login";
}

TEST_F(SavedGameTest, NextSessionKeepsUnsavedProgressAfterAFullDisk) {
    const std::function<void()> nothing = [] {};
    struct Case {
        const char* name;
        std::function<void()> whileFull, afterLoss;
        int gold;
    };
    for (const Case& c : {Case{"nothing else happens", nothing, nothing, 115},
                          Case{"another process has played on", nothing,
                               [this] {
                                   Session other(game, files, clock, "device");
                                   other.Connect();
                                   other.Update();
                                   (void)other.ExecuteAction(Poly<PlayerActionRoot>(EarnAction(1000)));
                               },
                               1110},
                          Case{"the player's deletion is due", [this] { session->ScheduleDeletion(true); },
                               [this] { clock.now += 24h * 8; }, 100},
                          Case{"the server's copy can't be written any more",
                               [this] {
                                   Pass(100ms);
                                   game.findKeptRows = [](const PlayerModelBase&,
                                                          const DivisionModelBase*) -> List<KeptRow> {
                                       throw std::runtime_error("no");
                                   };
                                   Earn(1000);
                               },
                               [this] { game.findKeptRows = nullptr; }, 115}}) {
        SCOPED_TRACE(c.name);
        Close();
        Saves().clear();
        Open();
        Earn(10);
        session->Save();
        files.all.isFull = true;
        Earn(5);
        c.whileFull();
        Pass(200ms);
        session->faults.Set("loss:ConnectionLost*1");
        Pass(200ms);
        ASSERT_FALSE(session->IsConnected());
        files.all.isFull = false;
        clock.now += 1min;
        c.afterLoss();
        session->Connect();
        session->Update();
        EXPECT_EQ(Player().gold, c.gold);
    }
}

// Energy and chests depend on the server's time.
TEST_F(SavedGameTest, TimeAdvancesIfTheClockIsSetBack) {
    Open();
    Pass(10s);
    EpochTime before = Player().Now();
    const auto pass = [&](std::chrono::milliseconds time) {
        Pass(time);
        EXPECT_GE(Player().Now() - before, ModelDuration(time - 1s));
        EXPECT_LE(Player().Now() - before, ModelDuration(time + 1s));
        before = Player().Now();
    };
    clock.now -= 20min;
    pass(10s);
    clock.now -= 24h * 365;
    pass(10s);
    Close();
    clock.now += 1h;
    Open();
    EXPECT_GE(Player().Now() - before, ModelDuration(59min)) << "while the game was closed";
    before = Player().Now();
    clock.now += 24h * 365 + 20min; // the player corrects the clock
    Open();
    EXPECT_LE(Player().Now() - before, ModelDuration(1s));
    before = Player().Now();
    pass(10s);
}

// Players set clocks by hand, so a corrected clock is never exact.
TEST_F(SavedGameTest, CorrectingTheClockDoesNotSkipTime) {
    using std::chrono::minutes;
    for (const minutes wrong : {20min, minutes(24h * 300), minutes(24h * 365 * 56)}) {
        for (const std::chrono::seconds late : {0s, 1s, 90s}) {
            SCOPED_TRACE(Format("{0} minutes, {1} seconds", wrong.count(), late.count()));
            Open();
            const UtcTime before = clock.now;
            clock.now -= wrong;
            Pass(10s);
            Close();
            clock.now = before + 10s - late;
            Open();
            EXPECT_LE(Player().Now() - EpochTime(std::chrono::floor<std::chrono::milliseconds>(clock.now)),
                      ModelDuration(late + 1s));
            Close();
            clock.now += 24h;
            Open();
            EXPECT_LE(Player().Now() - EpochTime(std::chrono::floor<std::chrono::milliseconds>(clock.now)),
                      ModelDuration(1s))
                << "and after a night";
        }
    }
}

TEST_F(SavedGameTest, CorrectingTheClockInStepsDoesNotSkipTime) {
    Open();
    const UtcTime truth = clock.now;
    for (const int daysBack : {300, 200, 90, 0}) {
        clock.now = truth - 24h * daysBack;
        Open();
        EXPECT_LE(Player().Now() - EpochTime(std::chrono::floor<std::chrono::milliseconds>(truth)), ModelDuration(1s));
    }
}

// If the clock was once set a year ahead, the game's time stays ahead. Later absences must still be counted in full.
TEST_F(SavedGameTest, LongAbsenceCountsAfterAWeekWithoutClockChanges) {
    struct Case {
        int daysOfPlay, daysAway, daysCounted;
    };
    for (const Case& c : {Case{0, 13, 13}, Case{0, 15, 0}, Case{6, 15, 0}, Case{7, 15, 15}, Case{7, 30, 30}}) {
        SCOPED_TRACE(Format("{0} days away after {1} days", c.daysAway, c.daysOfPlay));
        Open();
        clock.now += 24h * 365;
        Open();
        for (const int daysBack : {300, 65}) { // the player corrects the clock in two steps
            clock.now -= 24h * daysBack;
            Open();
        }
        for (int day = 0; day < c.daysOfPlay; ++day) {
            clock.now += 24h + 20s;
            Open();
            clock.now -= 20s; // phones make such small corrections automatically
            Open();
        }
        for (int time = 0; time < 2; ++time) { // a second absence must be counted like the first
            const EpochTime before = Player().Now();
            clock.now += 24h * c.daysAway;
            Open();
            const ModelDuration counted = Player().Now() - before;
            EXPECT_GE(counted, ModelDuration(24h * c.daysCounted));
            EXPECT_LE(counted, ModelDuration(24h * c.daysCounted + 1s));
        }
        Close();
        Saves().clear();
    }
}

TEST_F(SavedGameTest, MigrationsCanWriteLogMessages) {
    Loop loop;
    const CapturedLog log;
    TinyPlayer::migrate = [](TinyPlayer& player) { player.Log().Warning("gold was polished"); };
    Open();
    Close();
    TinyPlayer::schema = {4, 5};
    Open();
    EXPECT_TRUE(log.Has("gold was polished"));
    EXPECT_EQ(log.Count(LogLevel::Warning), 1);
}

TEST_F(SavedGameTest, PlayerIsDeletedAtTheFirstStartAfterTheDelay) {
    Open();
    const EntityId id = Player().id;
    session->deletionDelay = ModelDuration(24h);
    session->ScheduleDeletion(true);
    EXPECT_EQ(Player().deletionStatus, BackendDeletionStatus::None) << "not inside the call";
    session->deletionChanged.Add([&] { events.push_back(ToName(Player().deletionStatus)); });
    Pass(100ms);
    EXPECT_EQ(events.back(), "ScheduledByUser");
    Open();
    EXPECT_EQ(Player().id, id);
    clock.now += 25h;
    Open();
    EXPECT_NE(Player().id, id);
    Close();
    EXPECT_THAT(NamesWith(Format("{0}", id.value)), IsEmpty());
}

TEST_F(SavedGameTest, CancelledDeletionIsSavedImmediately) {
    Open();
    const EntityId id = Player().id;
    session->ScheduleDeletion(true);
    Pass(2s);
    session->ScheduleDeletion(false);
    session->Update();
    Kill();
    clock.now += 24h * 8;
    Open();
    EXPECT_EQ(Player().id, id);
}

TEST_F(SavedGameTest, StatesOfServerFeaturesAreSaved) {
    Open();
    session->Send(Poly<BackendMessage>(GiftRequest()));
    Pass(200ms);
    Close();
    static int counted = 0;
    struct CountingShop : GiftShop {
        ~CountingShop() override { counted = gifts; }
    };
    game.makeFeatures = [](const LoadedConfig&) {
        std::vector<std::unique_ptr<ServerFeature>> features;
        features.push_back(std::make_unique<CountingShop>());
        return features;
    };
    Open();
    Close();
    EXPECT_EQ(counted, 1);
}

} // namespace vettle
