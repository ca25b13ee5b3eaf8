// What designers have written in Content/Config: one wrong row would stop a new player.
#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"

#include <gmock/gmock.h>

namespace vettle {

TEST(StarterContent, HasNoProblems) {
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider("Content/Config"), problems);
    EXPECT_EQ(ErrorsIn(problems), "");

    ConfigValidationResult afterwards;
    const GameConfigs loaded = ImportGameConfigs(ExportGameConfigs(configs), afterwards);
    EXPECT_EQ(ErrorsIn(afterwards), "");
    EXPECT_EQ(ExportGameConfigs(loaded).Hash(), ExportGameConfigs(configs).Hash());
}

} // namespace vettle
