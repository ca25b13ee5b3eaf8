#include "SharedCode/Server/OperationsPlan.h"

#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"

#include <gmock/gmock.h>

namespace vettle {

TEST(OperationsPlan, ReportsAllErrorsOfItsTables) {
    const auto folder = std::filesystem::temp_directory_path() / Format("vettle-plan-{0}", ::getpid());
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "Events.csv") << "TemplateId\nnobodys_event\n";
    std::ofstream(folder / "Mails.csv") << "MailId,Day\n1,6\n2,7\n";
    try {
        (void)ReadOperationsPlan(SourceFetcherProvider(folder), SharedGameConfig(), ServerGameConfig());
        FAIL() << "the plan was accepted";
    } catch (const std::runtime_error& error) {
        EXPECT_THAT(error.what(), testing::AllOf(testing::HasSubstr("nobodys_event: there is no such template"),
                                                 testing::HasSubstr("2, Day: days go from 0 to 6"),
                                                 testing::Not(testing::HasSubstr("1, Day"))));
    }
    std::filesystem::remove_all(folder);
}

} // namespace vettle
