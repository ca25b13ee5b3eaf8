#include "Services/Session/GameBackend.h"
#include "Platform/Device/Device.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/PlatformActions.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Player/PlayerModel.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;

LoadedConfig CreateMinimalConfig() {
    auto config = std::make_shared<SharedGameConfig>();
    config->globalOptions->initialCurrencies.Add(InitialCurrency{CurrenciesType::Vettle, 500});
    ConfigValidationResult problems;
    config->Link(problems);
    return {.shared = std::move(config), .server = {}, .baselineHash = {}, .patchesHash = {}, .experiments = {}};
}

struct GameBackendTest : Test {
    GameBackendTest() { device.system.isDebugBuild = true; }

    GameBackend& Open(const char* temporaryLanguage = nullptr) {
        backend.reset();
        backend.emplace(device, &CreateMinimalConfig);
        EXPECT_TRUE(backend->Initialize());
        if (temporaryLanguage) backend->SetTemporaryLanguage(LanguageId(temporaryLanguage));
        backend->Connection().comparesEveryFrame = true;
        backend->Connection().lost.Add([](const ConnectionLost& why) { ADD_FAILURE() << why.text; });
        backend->Connection().failedToStart.Add([](const ConnectionLost& why) { ADD_FAILURE() << why.text; });
        backend->Connection().Connect();
        Pass(100ms);
        return *backend;
    }
    void Pass(std::chrono::milliseconds time) {
        for (; time > 0ms; time -= 50ms) loop.Frame(50ms);
    }
    int Vettle() { return backend->Player().Currencies().GetAmount(CurrenciesType::Vettle); }

    Loop loop;
    TestDevice device{UtcTime(std::chrono::sys_days(std::chrono::year(2024) / 3 / 1))};
    std::optional<GameBackend> backend;
};

TEST_F(GameBackendTest, SavesAndRestoresThePlayerWithoutARealServer) {
    GameBackend nobody(device, &CreateMinimalConfig);
    EXPECT_EQ(nobody.PlayerUnchecked(), nullptr);
    EXPECT_THROW(nobody.Player(), NoPlayerModelException);
    EXPECT_EQ(nobody.ConnectionHealth(), ConnectionHealthType::NotConnected);

    Open();
    EXPECT_EQ(Vettle(), 500);
    const std::string name = backend->Player().playerName.String();
    EXPECT_GE(name.size(), 3u);
    EXPECT_EQ(backend->ExecuteAction(UpdateCurrencyAction(CurrenciesType::Vettle, 30, false, 0)),
              ActionResult::Success);
    EXPECT_EQ(backend->ConnectionHealth(), ConnectionHealthType::Healthy);
    Pass(3s);
    Open();
    EXPECT_EQ(Vettle(), 530);
    EXPECT_EQ(backend->Player().playerName, name);
}

TEST_F(GameBackendTest, SetsTheLanguageBeforeThereIsAPlayer) {
    device.system.language = "de";
    Open();
    EXPECT_EQ(backend->ActiveLanguage()->languageId, "de");
    EXPECT_EQ(backend->Player().language, "de");
    EXPECT_FALSE(backend->Initialize()) << "already initialized";

    int changes = 0;
    backend->onActiveLanguageChanged.Add([&] { ++changes; });
    backend->SetCurrentLanguage("en");
    EXPECT_EQ(backend->ActiveLanguage()->languageId, "de") << "takes effect in a later frame";
    Pass(100ms);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(backend->Player().language, "en");
    Open();
    EXPECT_EQ(backend->ActiveLanguage()->languageId, "en");

    Open("de");
    EXPECT_EQ(backend->ActiveLanguage()->languageId, "de");
    EXPECT_EQ(backend->Player().language, "en") << "the player's choice stays";
    Open();
    EXPECT_EQ(backend->ActiveLanguage()->languageId, "en");

    device.preferences.DeleteAll();
    device.system.language = "tlh";
    Open();
    EXPECT_EQ(backend->ActiveLanguage()->languageId, "en") << "there is no translation to this language";
}

} // namespace
} // namespace vettle
