#include "Services/Session/ServicesBootstrapper.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Tests/Services/TestResources.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Named : Service {
    Named(std::string name, std::string& journal) : name(std::move(name)), journal(journal) {}
    ~Named() { Write("~"); }
    void Write(const char* what) const { journal += what + name + ' '; }

    const std::string name;
    std::string& journal;
};
struct Map : Named, IResourceUser {
    using Named::Named;
    void Retain(IAssetResourceContainer&) override { Write("+"); }
    void Release() override {
        Write("-");
        throw std::runtime_error("the map is torn");
    }
};
struct Windows : Map, IResettable {
    using Map::Map;
    void ResetState() override { Write("0"); }
};
struct Squad : Named {
    Squad(std::string& journal) : Named("squad", journal) { Wait(); }
    Task<> Wait() {
        const std::shared_ptr<void> guard(this, [](Squad* squad) { squad->Write("waited "); });
        co_await Loop::Current().NextFrame();
    }
};

TEST(ServicesBootstrapper, CallsServicesInOrderAndContinuesAfterErrors) {
    Loop loop;
    const CapturedLog log;
    NoResources resources;
    std::string journal;
    {
        ServicesBootstrapper services(resources);
        services.Create<Map>("map", journal);
        services.Create<Squad>(journal);
        services.Create<Windows>("windows", journal);
        services.RetainResources();
        services.ReleaseResources();
        services.ResetServices();
        EXPECT_EQ(std::exchange(journal, {}), "+map +windows -map -windows 0windows ");
        EXPECT_EQ(log.Count(LogLevel::Exception), 2);
    }
    EXPECT_EQ(journal, "waited squad ~windows ~squad ~map "); // tasks end while all services still exist
}

} // namespace
} // namespace vettle
