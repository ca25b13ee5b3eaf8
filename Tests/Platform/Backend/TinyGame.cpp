#include "Tests/Platform/Backend/TinyGame.h"

#include "Platform/Model/PlatformClasses.h"
#include "Platform/Records/Record.h"

namespace vettle {

using namespace std::chrono_literals;

static TinyPlayer& AsTiny(PlayerModelBase& player) { return dynamic_cast<TinyPlayer&>(player); }
static bool IsOnServer(const PlayerModelBase& player) { return !player.loginHistory.IsEmpty(); }

ActionOutcome EarnAction::Run(PlayerModelBase& player, bool commit) const {
    if (AsTiny(player).gold + amount < 0) return PlatformResult::OfferNotPurchasable;
    if (!commit) return PlatformResult::Success;
    if (trick != Trick::ChangesTheServerOnly || IsOnServer(player)) AsTiny(player).gold += amount;
    player.Publish(GoldMessage{AsTiny(player).gold});
    if (trick == Trick::Throws || (trick == Trick::ThrowsOnTheServer && IsOnServer(player)))
        throw std::runtime_error("half done");
    return trick == Trick::FailsAfterTheChange ? PlatformResult::UnknownError : PlatformResult::Success;
}

ActionOutcome GiftAction::Run(PlayerModelBase& player, bool commit) const {
    if (commit) AsTiny(player).gold *= 2;
    return PlatformResult::Success;
}

bool GiftShop::Receive(const BackendMessage& request, ServerContext& context) {
    if (!dynamic_cast<const GiftRequest*>(&request)) return false;
    ++gifts;
    context.Issue(Poly<PlayerActionRoot>(GiftAction()));
    return true;
}

ActionOutcome ScoreAction::Execute(DivisionModelBase& division, bool commit) const {
    if (commit) ++dynamic_cast<TinyDivision&>(division).score;
    return PlatformResult::Success;
}

void TinyDivision::Describe(Record<TinyDivision>& record) {
    record.Base<DivisionModelBase>().Code(3);
    record.Member(1, "Score", &TinyDivision::score);
}
void ScoreAction::Describe(Record<ScoreAction>& record) { record.Base<BackendDivisionAction>().Code(520); }
void TinyPlayer::Describe(Record<TinyPlayer>& record) {
    record.Base<PlayerModelBase>().Code(1);
    record.Member(12, "Stats", &TinyPlayer::stats).Flags(NoChecksum);
    record.Member(42, "OfferGroups", &TinyPlayer::groups);
    record.Member(100, "Id", &TinyPlayer::id);
    record.Member(101, "Name", &TinyPlayer::name);
    record.Member(102, "Gold", &TinyPlayer::gold);
    record.Member(103, "Ticks", &TinyPlayer::ticks);
    record.Member(104, "Restores", &TinyPlayer::restores);
}
void EarnAction::Describe(Record<EarnAction>& record) {
    record.Code(1);
    record.Member(1, "Amount", &EarnAction::amount);
    record.Member(2, "Trick", &EarnAction::trick);
}
void GiftAction::Describe(Record<GiftAction>& record) { record.Code(2); }
void GiftRequest::Describe(Record<GiftRequest>& record) { record.Code(1); }
void GoldBar::Describe(Record<GoldBar>& record) { record.Code(1); }

std::span<const ClassesOfFeature> AllCodedClasses() {
    static constexpr CodedClass classes[]{Coded<TinyPlayer>(),  Coded<EarnAction>(),   Coded<GiftAction>(),
                                          Coded<GiftRequest>(), Coded<TinyDivision>(), Coded<ScoreAction>(),
                                          Coded<GoldBar>()};
    static const ClassesOfFeature all[]{PlatformClasses(), classes};
    return all;
}

SessionTest::SessionTest() {
    game.makePlayer = [] { return Poly<PlayerModelBase>(TinyPlayer()); };
    game.createPlayerName = [](std::uint64_t) { return std::string("Tiny"); };
    TinyPlayer::schema = {4, 4};
    game.logicVersion = 16;
    game.loadConfig = [] { return LoadedConfig{std::make_shared<TinyConfig>(), {}, {}, {}, {}}; };
    game.makeFeatures = [](const LoadedConfig&) {
        std::vector<std::unique_ptr<ServerFeature>> features;
        features.push_back(std::make_unique<GiftShop>());
        return features;
    };
}

Session& SessionTest::Open() {
    Close();
    session = std::make_unique<Session>(game, files, clock, "device");
    session->comparesEveryFrame = true;
    session->started.Add([this] { events.emplace_back("started"); });
    session->lost.Add([this](const ConnectionLost& why) { events.push_back("lost: " + why.text); });
    session->failedToStart.Add([this](const ConnectionLost& why) { events.push_back("failed: " + why.text); });
    session->Connect();
    session->Update();
    return *session;
}

void SessionTest::Kill() {
    std::map<std::string, std::string> left;
    {
        const std::scoped_lock lock(files.mutex);
        left = files.all.all;
    }
    session.reset();
    files.all.all = left;
}

void SessionTest::Pass(std::chrono::milliseconds time) {
    for (; time > 0ms; time -= 100ms) {
        clock.now += 100ms;
        session->Update();
    }
}

int SessionTest::Earn(int amount, Trick trick) {
    (void)session->ExecuteAction(Poly<PlayerActionRoot>(EarnAction(amount, trick)));
    return Player().gold;
}

} // namespace vettle
