#include "Tests/SharedCode/TestPlayer.h"

#include <cxxabi.h>

#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

std::string Show(const List<Poly<PlayerReward>>& rewards) {
    std::string shown;
    for (const Poly<PlayerReward>& reward : rewards) {
        const CodedClass& kind = *FamilyOf<PlayerReward>().ClassOf(*reward);
        if (!shown.empty()) shown += ", ";
        shown += kind.table().name;
        for (const MemberInfo& member : kind.table().members)
            shown += " " + TextOf(*member.type, static_cast<const char*>(kind.find(*reward)) + member.offset);
    }
    return shown;
}

TestPlayer::TestPlayer(const std::function<void(SharedGameConfig&)>& configure) {
    auto config = std::make_shared<SharedGameConfig>();
    if (configure) configure(*config);
    ConfigValidationResult problems;
    config->Link(problems);
    EXPECT_EQ(problems.ErrorCount(), 0);
    SetActiveConfig(std::move(config));

    StartClock(Start);
    GameInitializeNewPlayerModel(Start, {.value = 1, .kind = 1}, "Rusty");
    Messages().ConnectTo(this);
    Log().ConnectTo(this);
}

std::string TestPlayer::Bytes(Purpose purpose) const {
    return ToBytes(static_cast<const PlayerModel&>(*this), {.purpose = purpose});
}

ActionOutcome TestPlayer::Run(const Poly<PlayerActionRoot>& action) {
    const vettle::Pass pass{.resolver = &Config()};
    const auto received = FromBytes<Poly<PlayerActionRoot>>(ToBytes(action, pass), pass);

    // Also contains the data that only the server has; checksums ignore it.
    const std::string before = Bytes(Purpose::Persisted);
    const std::size_t messagesBefore = messages.size();
    const ActionOutcome dry = received->Run(*this, false);
    EXPECT_TRUE(Bytes(Purpose::Persisted) == before) << "a dry run has changed the player";
    const ActionOutcome outcome = received->Run(*this, true);
    if (dry != ActionResult::Success) EXPECT_EQ(outcome, dry);
    if (outcome != ActionResult::Success) {
        EXPECT_TRUE(Bytes(Purpose::Persisted) == before) << "a failed action has changed the player";
        EXPECT_EQ(messages.size(), messagesBefore);
    }
    return outcome;
}

void TestPlayer::Pass(std::chrono::milliseconds time) {
    StartClock(Now() + ModelDuration(time));
    MoveEventPhases();
    GameTick();
}

void TestPlayer::Reload(int schemaVersion) {
    const EpochTime now = Now();
    const std::shared_ptr<const SharedConfigBase> config = ActiveConfig();
    const vettle::Pass pass{.purpose = Purpose::Persisted, .resolver = &Config()};
    const auto loaded = FromBytes<PlayerModel>(Bytes(Purpose::Persisted), pass);
    static_cast<PlayerModel&>(*this) = loaded; // copying keeps the listeners
    SetActiveConfig(config);
    StartClock(now);
    for (int version = schemaVersion; version < SupportedSchemaVersions().current; ++version)
        MigrateToNextVersion(version);
    GameOnRestoredFromPersistedState({});
}

void TestPlayer::Receive(std::type_index type, const void* message) {
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           &std::free);
    messages.emplace_back(std::string_view(name.get()).substr(std::string_view("vettle::").size()));
    const auto listener = _listeners.find(type);
    if (listener != _listeners.end()) listener->second.add(message);
}

} // namespace vettle
